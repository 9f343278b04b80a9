import { useEffect, useState } from 'react';
import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { PlainButton, useFrameRefresh } from '../../ui_kit';
import { ConfirmDialog } from '../prompts/confirm_dialog';
import { checkIotUpdate } from '../welcome/check_iot_update';
import { DevicePathCard } from './device_path_card';
import { FirmwareRow, MoreRow } from './more_parts';

/** Versions of firmware and driver service in a browser, and the way to the devices. */
export function Page_更多页_web() {
  useFrameRefresh();
  const [isServiceMissing, setServiceMissing] = useState(false);
  useEffect(() => {
    if (!appStore.webClientIotVersionFromIotConnector) void appStore.setWebClientIotVersionFromIotConnector();
  }, []);

  const strings = getStrings();
  // Upgrades go by paths that only the driver service knows.
  function mayBegin() {
    if (!appStore.isUseIotSDK) setServiceMissing(true);
    return appStore.isUseIotSDK;
  }
  const decline = () => setServiceMissing(false);
  return (
    <div className="more-page">
      <h2>{strings.更新}</h2>
      <section className="more-card">
        <FirmwareRow mayBegin={mayBegin} />
        {appStore.isUseIotSDK && (
          <MoreRow label={`${strings.IOT版本}：`} value={appStore.webClientIotVersionDisplayString}>
            <PlainButton text={strings.检查更新} onClick={() => void checkIotUpdate()} />
          </MoreRow>
        )}
      </section>
      <DevicePathCard />
      {isServiceMissing && (
        <ConfirmDialog
          title={strings.切换至IOT驱动}
          content={strings.固件升级功能需要切换到IOT模式是否切换}
          confirmButtonText={strings.切换至IOT驱动}
          cancelButtonText={strings.取消}
          onConfirm={() => void appStore.switchDevicePath(true)}
          onCancel={decline}
          onClose={decline}
        />
      )}
    </div>
  );
}
