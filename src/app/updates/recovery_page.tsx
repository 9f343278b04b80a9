/*
 * Lets the user name the model of a device that is stuck in its boot loader, then downloads the
 * firmware and opens the upgrade page. IdCard collects the id, and fetchFirmware turns it into the
 * list of images that the upgrade page works through. Submitting needs the driver service and goes
 * through updateAlone. The page leaves by itself once the current device is no longer in its boot
 * loader.
 */
import { type FormEvent, useEffect, useState } from 'react';
import { bootModeHidFilters } from '../../catalogue';
import { isRefusal, UpdateApi, versionParts } from '../../cloud';
import { isDesktopShell } from '../../common';
import { begunUpgrades, DriverClient } from '../../driver_link';
import { getStrings } from '../../JSON';
import { tellError } from '../../page_parts';
import { appStore, type WJ } from '../../store';
import { PlainButton, TextField, TextLabel, useFrameRefresh } from '../../ui_kit';
import { SimulatedMark } from '../frame/simulated_mark';
import { WindowButtons } from '../frame/window_buttons';
import { tellFailedRequest } from './failed_request';
import { FirmwareUpgradePage } from './firmware_upgrade_page';
import { SwitchToIotDialog } from './switch_to_iot_dialog';
import { updateAlone } from './update_work';
import './updates.css';

/**
 * Digits, so the highest id that can be typed is 9999. A pasted "12a345" loses its letter first
 * and is then cut to 1234.
 */
const longestId = 4;

/** Gives a device that was left in its boot loader its firmware again. */
export function Page_RecoveryMode() {
  useFrameRefresh();
  const device = appStore.getCurrentDevice();
  const { isBoot } = device.deviceType;
  // Runs at the first render and whenever isBoot changes, so it also closes the page if another
  // device without a boot loader becomes the current one.
  useEffect(() => {
    if (isBoot) return;
    appStore.isShowDeviceRecoveryPage = false;
    // The search would begin anew for a moment although a device is there.
    appStore.isShowWelcomePage = appStore.isNoActualDeviceConnected;
  }, [isBoot]);

  const strings = getStrings();
  return (
    <div className="recovery drag-region">
      {isDesktopShell && (
        <div className="recovery-window-buttons">
          <WindowButtons />
        </div>
      )}
      <div className="recovery-text">
        <SimulatedMark device={device} />
        <TextLabel type="正文内容_黑底白字" text={strings.救援模式提示文本1} wrap />
        <TextLabel type="正文内容_黑底白字" text={strings.救援模式提示文本2} wrap />
      </div>
      {/* What was typed names one device: the next one would get its firmware. */}
      <IdCard key={appStore.getCurrentDeviceIdAddr()} device={device} />
      {appStore.isShowFirmwareUpgradePage && <FirmwareUpgradePage />}
    </div>
  );
}

/** Asks for the model of the device, which cannot tell it any more. */
function IdCard({ device }: { device: WJ }) {
  const [typedId, setTypedId] = useState('');
  const [isServiceMissing, setServiceMissing] = useState(false);
  // The upgrade that left the device there knows it.
  const knownId = device.deviceType.isBoot ? begunUpgrades.of(device.deviceType)?.id : undefined;
  // Fills the field only when the known id changes, so what the user types over it afterwards
  // stays.
  useEffect(() => {
    if (knownId) setTypedId(String(knownId));
  }, [knownId]);

  // Reached with an event from the form and without one from the button. For the form,
  // preventDefault keeps the browser from loading the page anew and losing its state.
  async function submit(event?: FormEvent) {
    event?.preventDefault();
    // Stands before updateAlone, so the dialog opens even while other update work is going on.
    if (!appStore.isUseIotSDK) return setServiceMissing(true);
    await updateAlone(async () => {
      appStore.deviceIdToRecovery = Number(typedId);
      await fetchFirmware(device, Number(typedId));
    });
  }

  const strings = getStrings();
  return (
    <>
      <form className="recovery-card no-drag-region" onSubmit={submit}>
        <TextLabel type="一级标题栏_高亮" text={strings.提示} />
        <hr />
        <label htmlFor="recovery-id">
          <TextLabel type="小标题" text={strings.请输入您的设备id} />
        </label>
        <TextField
          id="recovery-id"
          inputMode="numeric"
          autoComplete="off"
          value={typedId}
          onChange={(text) => setTypedId(text.replace(/\D/g, '').slice(0, longestId))}
        />
        <PlainButton text={strings.确定} w={120} h={32} onClick={() => void submit()} />
      </form>
      {isServiceMissing && <SwitchToIotDialog onClose={() => setServiceMissing(false)} />}
    </>
  );
}

/** Opens the upgrade with the images that the device can take where it is. */
async function fetchFirmware(device: WJ, id: number): Promise<void> {
  // Each failure ends with a message of its own: an id without firmware, a request that failed,
  // images that could not be had, and no image for the part that waits.
  const answer = await UpdateApi.getFwVersion(id);
  if (isRefusal(answer)) return tellError('未找到当前可升级的固件请检查ID');
  if (answer.errCode !== 0 || !answer.data) return tellFailedRequest(answer);
  // A version text without any parts names no firmware, so nothing is downloaded and the missing
  // files are told below.
  const isNamed = versionParts(answer.data.version_str).length > 0;
  const files = isNamed ? await UpdateApi.downloadAllDevUpgradeFile(answer.data) : undefined;
  // The main image is required even if only the wireless one will be installed.
  if (!files?.fw) return tellError('升级失败无法获取升级数据');
  // The download takes time, and the device may have been unplugged or another one chosen
  // meanwhile. It then ends silently, before anything is written to the device's upgrade state.
  if (!device.isOnline || appStore.getCurrentDevice() !== device) return;

  const upgrade = device.设备升级;
  // One image only, for the part that is in its boot loader: fw over USB, or fwRF by the wireless
  // method.
  if (isInUsbBootLoader(device)) upgrade.需要升级的列表 = [{ method: 'usb', file: files.fw }];
  else if (files.fwRF) upgrade.需要升级的列表 = [{ method: 'rf', file: files.fwRF }];
  else return tellError('未找到当前可升级的固件');
  // The list and the model are complete before the flag brings up the page that uses them.
  upgrade.modelId = id;
  appStore.isShowFirmwareUpgradePage = true;
}

/** Otherwise it is the wireless part that waits for its firmware. */
function isInUsbBootLoader({ deviceType }: WJ): boolean {
  const { devAddr } = deviceType;
  // An upgrade begun earlier may have noted the address of its boot loader; if it is this one, the
  // device list need not be searched.
  if (begunUpgrades.of(deviceType)?.bootLoader?.address === devAddr) return true;
  // Otherwise the entry with the same path decides, and its vid and pid must both match the same
  // filter.
  return DriverClient.devlistList.some(({ oneofDev }) => {
    if (oneofDev.oneofKind !== 'dev' || oneofDev.dev.path !== devAddr) return false;
    const { vid, pid } = oneofDev.dev;
    return bootModeHidFilters.some((filter) => filter.vid === vid && filter.pid === pid);
  });
}
