import { LocalStorageUtil, reportFault, sleep } from '../../common';
import type { AttachedDevice } from '../../devices';
import { DriverClient, DriverLauncher, keepDevicesWhile } from '../../driver_link';
import { appStore, deviceRequests, type WJ } from '../../store';
import { FailedTries } from '../failed_tries';
import { stopHostLight } from '../host_light';
import { keyCacheName } from '../key_cache/key_config_cache';
import { serveRequest } from '../serve_request';
import type { SyncTask } from '../sync_task';
import { whileWirelessLoopRests } from '../wireless_loop';
import { prepareUpgrade, type Upgrade } from './prepare_upgrade';
import { writeImages } from './write_images';

const timeToComeBack = 3000;
const failure = '固件升级失败,请插拔重试';

/** Writes new firmware to a device, or to the boot loader that an upgrade has left behind, and has it found anew. */
export class FirmwareUpgradeSyncer implements SyncTask {
  readonly servesBootMode = true;
  private readonly failedStarts = new FailedTries();

  constructor(
    readonly dev: AttachedDevice,
    readonly wj: WJ,
  ) {}

  async writeToAppState(): Promise<void> {}

  async writeToDevice(): Promise<void> {
    const { wj, dev } = this;
    if (wj.设备升级.升级事件 !== 'start_开始调用') return;
    const isLightOff = dev.deviceType.isBoot || (await this.stopLight());
    await serveRequest(wj, deviceRequests.升级事件, async () => {
      const isDone = isLightOff && (await this.upgrade().catch(fail));
      wj.设备升级.state.errMsg = isDone ? '' : failure;
      wj.设备升级.需要升级的列表 = [];
      appStore.isShowFirmwareUpgradePage = false;
      return isDone;
    });
  }

  /** False when it will never stop. */
  private async stopLight(): Promise<boolean> {
    try {
      await stopHostLight(this.wj);
      this.failedStarts.forget();
      return true;
    } catch (fault) {
      if (this.failedStarts.countFailure(this, this.wj) === 'try again') throw fault;
      return false;
    }
  }

  /** As long as nothing is wrong with the images and the link, the device is not touched. */
  private async upgrade(): Promise<boolean> {
    this.wj.设备升级.state.progress = 0;
    if (!(await DriverLauncher.getIsUseIOTSDK())) return false;
    const upgrade = await prepareUpgrade(this.dev, this.wj.设备升级);
    if (!upgrade) return false;
    const write = () => keepDevicesWhile(() => this.write(upgrade));
    return this.dev.type === 'dongle' ? whileWirelessLoopRests(write) : write();
  }

  /** Whatever happens, the devices are followed again afterwards. */
  private async write(upgrade: Upgrade): Promise<boolean> {
    const { id, devAddr } = this.dev.deviceType;
    const { state } = this.wj.设备升级;
    let isDone = false;
    DriverClient.HIDAttachSwich(false);
    try {
      LocalStorageUtil.removeLocalStorage(keyCacheName(upgrade.modelId));
      isDone = await writeImages(upgrade, (fraction) => {
        state.progress = fraction;
      }).catch(fail);
      return isDone;
    } finally {
      upgrade.end();
      // One that still needs its firmware stays: another device would take its place, and get the next image.
      if (isDone || !upgrade.isRecovery) DriverClient.removeDevice(id, String(devAddr));
      await sleep(timeToComeBack);
      DriverClient.HIDAttachSwich(true);
      void DriverClient.findSupportDev();
    }
  }
}

function fail(fault: unknown): false {
  reportFault(fault);
  return false;
}
