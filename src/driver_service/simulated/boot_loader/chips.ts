import { getSupportDevById } from '../../../catalogue';
import { mouseModels } from '../../../devices/models/mice';
import type { UsbIds } from '../device_options';
import { boardOf } from '../keyboard/factory_keys';
import { hasCh585 } from '../receiver/chips';

/** How the chip of a device takes new firmware. */
export interface Chip {
  /** The USB ids of its boot loader. */
  bootLoader: UsbIds;
  /** Its packets count in numbers of four bytes. */
  isWide?: true;
  /** The wireless part takes its firmware by commands of the device. */
  isNordic?: true;
  /** Its screen is not told how many pages of flash data will come. */
  hasUncountedFlash?: true;
  /** There is no wireless part with firmware of its own. */
  hasNoRadio?: true;
}

const chip = (vid: number, pid: number, more: Omit<Chip, 'bootLoader'> = {}): Chip => ({
  bootLoader: { vid, pid },
  ...more,
});

/** By protocol. */
const chips: Record<string, Chip> = {
  CommonKbYc3123: chip(0x3151, 0x5001, { isWide: true }),
  CommonKbPan1086: chip(0x3151, 0x5024, { isNordic: true }),
  CommonKbYc3121V300: chip(0x3151, 0x502a),
  CommonKbVq6602: chip(0x3151, 0x5057),
  CommonKbVq6609: chip(0x3151, 0x504d),
  CommonKbYc500: chip(0x0461, 0x4001, { hasUncountedFlash: true }),
  CommonMSCH585: chip(0x3151, 0x503b),
  CommonMsPan1080: chip(0x3151, 0x4025),
  CommonMs8KPan1080: chip(0x3151, 0x402b),
};
/** Of receivers with a display. */
const receiverChips = { usual: chip(0x3151, 0x402e), ch585: chip(0x3151, 0x503e, { hasNoRadio: true }) };
const usualChip = chip(0x3151, 0x4036);

export async function chipOf(modelId: number): Promise<Chip> {
  if (getSupportDevById(modelId)?.type === 'dongle')
    return receiverChips[hasCh585(modelId) ? 'ch585' : 'usual'];
  const [mouseProtocol] = mouseModels[getSupportDevById(modelId)?.name ?? ''] ?? [];
  const protocol = mouseProtocol ?? (await boardOf(modelId)).base;
  return chips[protocol] ?? usualChip;
}
