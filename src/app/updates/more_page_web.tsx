/*
 * Shows the firmware version in a browser and, while the driver service is in use, that service's
 * version too. The firmware row asks mayBegin before it checks anything; without the service that
 * opens the dialog for switching to it.
 */
import { useEffect, useState } from 'react';
import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { PlainButton, useFrameRefresh } from '../../ui_kit';
import { DevicePathCard } from './device_path_card';
import { compareIotVersions } from './driver_service_version';
import { FirmwareRow, MoreRow } from './more_parts';
import { SwitchToIotDialog } from './switch_to_iot_dialog';

/** Versions of firmware and driver service in a browser, and the way to the devices. */
export function Page_更多页_web() {
  useFrameRefresh();
  const [isServiceMissing, setServiceMissing] = useState(false);
  useEffect(() => {
    // A version that the store already holds is kept, so coming back to this page sends no second
    // request.
    if (!appStore.webClientIotVersionFromIotConnector) void appStore.setWebClientIotVersionFromIotConnector();
  }, []);

  const strings = getStrings();
  // Answers FirmwareRow and also opens the dialog when it says no, so it belongs in a click and
  // not in a render.
  function mayBegin() {
    if (!appStore.isUseIotSDK) setServiceMissing(true);
    return appStore.isUseIotSDK;
  }
  return (
    <div className="more-page">
      <h2>{strings.更新}</h2>
      <section className="more-card more-values">
        <FirmwareRow label={`${strings.固件版本}：`} mayBegin={mayBegin} />
        {appStore.isUseIotSDK && (
          <MoreRow label={`${strings.IOT版本}：`} value={appStore.webClientIotVersionDisplayString}>
            <PlainButton text={strings.检查更新} onClick={() => void compareIotVersions()} />
          </MoreRow>
        )}
      </section>
      <DevicePathCard />
      {isServiceMissing && <SwitchToIotDialog onClose={() => setServiceMissing(false)} />}
    </div>
  );
}
