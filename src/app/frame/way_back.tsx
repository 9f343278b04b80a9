import { useLanguageStrings } from '../../JSON';
import { appStore } from '../../store';
import { useFrameRefresh } from '../../ui_kit';
import { newestHealthyDevice, switchTo } from './upkeep';

/** Leads from a device that has to be recovered to one that works. */
export function WayBack() {
  useFrameRefresh();
  const { getString } = useLanguageStrings();
  const healthy = newestHealthyDevice();
  if (!healthy) return null;
  return (
    <button type="button" className="green-button way-back" onClick={() => switchTo(healthy)}>
      {/* The arrow stays where it points to, whichever way the text runs. */}←{' '}
      <bdi>
        {getString('上一页')} ({appStore.nameOfDevice(healthy.deviceType)})
      </bdi>
    </button>
  );
}
