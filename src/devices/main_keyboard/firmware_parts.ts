/*
 * Lists where the firmware parts of several kinds of keyboard lie and under which USB ids their
 * boot loaders appear. `mainFirmwareParts` is the base. The other tables copy it and put a whole
 * new `usb` over it, so they must state the offset again, while a change to another part of the
 * base reaches them too, unless they replace that part.
 */
import { commonWirelessPart, nordicPart, screenFlash, screenPart } from '../firmware_upgrade/common_parts';
import { numberBytes } from '../firmware_upgrade/images';
import type { FirmwareParts } from '../firmware_upgrade/upgradable_device';
import { commonTransfer, type TransferForm } from '../firmware_upgrade/usb_part';

const bootLoaders = (...ids: [vid: number, pid: number][]) => ids.map(([vid, pid]) => ({ vid, pid }));

export const mainFirmwareParts = {
  usb: {
    offset: 0x5000,
    BOOT_INFOS: bootLoaders(
      [0x3151, 0x502a],
      [0x3151, 0x4036],
      [0x2b7d, 0x012e],
      [0x2b7d, 0x0130],
      [0x3151, 0x504d],
    ),
  },
  rf: commonWirelessPart,
  oled: screenPart,
  flash: screenFlash,
} satisfies FirmwareParts;

/**
 * `mostPages` is the largest count that fits the four bytes for the pages in `yc3123Transfer`.
 */
export const yc3123FirmwareParts: FirmwareParts = {
  ...mainFirmwareParts,
  usb: { offset: 0x10000, mostPages: 0xffffffff, BOOT_INFOS: bootLoaders([0x3151, 0x5001]) },
};

/** Its packets are longer, and say nothing of the length. */
export const yc3123Transfer: TransferForm = {
  ...commonTransfer,
  start: ({ pages }) => [0xba, 0xc0, 0, 0, 0, 0, 0, 0, ...numberBytes(pages.length, 4)],
  finish: ({ pages, sum }) => [
    0xba,
    0xc2,
    ...numberBytes(0, 6),
    ...numberBytes(pages.length, 4),
    ...numberBytes(sum, 4),
  ],
  successByte: 2,
};

export const pan1086FirmwareParts: FirmwareParts = {
  ...mainFirmwareParts,
  usb: { offset: 0x10000, BOOT_INFOS: bootLoaders([0x3151, 0x5024], [0x3151, 0x502a]) },
  rf: nordicPart,
};

/** Its boot loader comes under any ids. */
export const v300FirmwareParts: FirmwareParts = { ...mainFirmwareParts, usb: { offset: 0x10000 } };

export const vq6602FirmwareParts: FirmwareParts = {
  ...mainFirmwareParts,
  usb: { offset: 0x5000, BOOT_INFOS: bootLoaders([0x3151, 0x5057]) },
};
