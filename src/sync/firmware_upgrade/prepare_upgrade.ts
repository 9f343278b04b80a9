import { loadModel } from '../../catalogue';
import { type AttachedDevice, createDeviceObject, listedPaths } from '../../devices';
import { begunUpgrades, bootRecordOf, type DevicePlace, DriverClient } from '../../driver_link';
import { appStore, type WJ } from '../../store';

type FirmwareList = WJ['设备升级']['需要升级的列表'];

export interface Upgrade {
  readonly modelId: number;
  /** Writes the images: the attached device itself, or one made for its boot loader. */
  readonly writer: AttachedDevice;
  readonly files: FirmwareList;
  readonly isRecovery: boolean;
  end(): void;
}

/** Nothing when no byte must be sent: an image does not fit, or nobody knows what it is for. */
export async function prepareUpgrade(
  dev: AttachedDevice,
  { 需要升级的列表: list, modelId }: WJ['设备升级'],
): Promise<Upgrade | undefined> {
  const { deviceType: record } = dev;
  const place = placeOf(String(record.devAddr));
  if (list.length === 0 || !place) return undefined;
  const upgrade = record.isBoot
    ? await prepareRecovery(dev, place, list, modelId)
    : { modelId: record.id, writer: dev, files: list, isRecovery: false, end() {} };
  if (!upgrade) return undefined;
  const { writer, files } = upgrade;
  if (files.some(({ method, file }) => writer.canTake?.(method, file) === false)) {
    upgrade.end();
    return undefined;
  }
  if (!record.isBoot) {
    const hasUsbPart = files.some(({ method }) => method === 'usb');
    begunUpgrades.begin({
      ...place,
      id: record.id,
      listedBefore: hasUsbPart ? [...listedPaths()] : undefined,
    });
  }
  return upgrade;
}

/**
 * Boot loaders of several families share their USB ids but not the place where an image begins, so only the class of
 * the very model will do.
 */
async function prepareRecovery(
  { type }: AttachedDevice,
  place: DevicePlace,
  list: FirmwareList,
  chosenModel: number | undefined,
): Promise<Upgrade | undefined> {
  const begun = begunUpgrades.of({ devAddr: place.address });
  const modelId = chosenModel ?? begun?.id ?? appStore.deviceIdToRecovery;
  if (modelId === undefined) return undefined;
  await loadModel(modelId);
  const record = bootRecordOf(modelId, place);
  const writer = record && (await createDeviceObject(record));
  if (!writer || !record) return undefined;
  // Some keyboards have boot loaders with any USB ids, so their images would go to a mouse as well.
  if (writer.type !== type) {
    writer.dispose();
    return undefined;
  }
  // What somebody has typed may be wrong, so it does not replace what the device has told itself.
  if (begun) {
    // The boot loader of a wireless part is no other device.
    const bootLoader = place.address === begun.address ? undefined : place;
    begunUpgrades.begin({ ...begun, bootLoader });
  }
  // The boot loader of the USB part takes one image. The rest can follow when the device is itself again.
  const files = list[0]!.method === 'usb' ? list.slice(0, 1) : list;
  return files.length === 1
    ? { modelId: record.id, writer, files, isRecovery: true, end: () => writer.dispose() }
    : undefined;
}

/** With the USB ids that the device has itself; its record has those of its catalogue row. */
function placeOf(address: string): DevicePlace | undefined {
  for (const { oneofDev } of DriverClient.devlistList) {
    const device =
      oneofDev.oneofKind === 'dev'
        ? oneofDev.dev
        : oneofDev.oneofKind === 'dangleCommonDev'
          ? oneofDev.dangleCommonDev
          : undefined;
    if (device?.path === address) return { vid: device.vid, pid: device.pid, address };
  }
  return undefined;
}
