import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { PlainButton } from '../../ui_kit';

const green = '#1f8f4e';
const amber = '#9a6700';

/** Switches between the driver service and the browser's own access to devices. */
export function DevicePathCard() {
  const strings = getStrings();
  const { isUseIotSDK } = appStore;
  const colour = isUseIotSDK ? amber : green;
  return (
    <>
      <h2>{strings.iot驱动设置}</h2>
      <section className="more-card">
        <div className="more-row">
          <p>{strings.iot驱动设置说明文本}</p>
          <PlainButton
            text={isUseIotSDK ? strings.关闭iot驱动 : strings.启用iot驱动}
            disabled={!appStore.canSwitchDevicePath}
            defaultTextColor={colour}
            hoverTextColor="#fff"
            hoverBackgroundColor={colour}
            onClick={() => void appStore.switchDevicePath(!isUseIotSDK)}
          />
        </div>
      </section>
    </>
  );
}
