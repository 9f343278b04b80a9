import { sleep } from '../../common';
import {
  type AttachedDevice,
  comesBack,
  type FirmwareMethod,
  listedPaths,
  type ProgressCallback,
} from '../../devices';
import type { Upgrade } from './prepare_upgrade';

const pauseBetweenImages = 3000;
/** The rest comes when the device is back. */
const shareOfWriting = 0.99;

/** There is no way to a part without an entry. No real keyboard has ever taken an image for its light chip from here. */
const operations = {
  usb: 'upgrade',
  rf: 'rfUpgrade',
  oled: 'oledUpgrade',
  flash: 'flashUpgrade',
  mled: undefined,
  nordic: undefined,
} as const satisfies Record<FirmwareMethod, keyof AttachedDevice | undefined>;

/** Writes one image after another, up to the first one that fails. The device has them when it runs again. */
export async function writeImages(upgrade: Upgrade, progress: ProgressCallback): Promise<boolean> {
  const { writer, files, isRecovery } = upgrade;
  const listedBefore = listedPaths();
  for (const [index, { method, file }] of files.entries()) {
    if (index > 0) await sleep(pauseBetweenImages);
    const operation = operations[method];
    if (!operation) return false;
    const share = isRecovery && method === 'usb' ? 1 : shareOfWriting;
    const tell = (fraction: number) => progress(((index + fraction) / files.length) * share);
    if (!(await writer[operation](file, tell, listedBefore))) return false;
  }
  return comesBack(writer.deviceType, listedBefore);
}
