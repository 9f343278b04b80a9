import { makerIds } from './known_devices';

/**
 * What a Linux user does who may not open a device. The commands stand on lines of their own, so that the page can
 * offer them for copying. One rule opens the devices of all makers to the person at the screen, since a boot loader
 * may have another maker's id than its device. Its file comes before the one that hands such rights out.
 */
export function missingRight(vendorId: number, productId: number): string {
  const device = [vendorId, productId].map((id) => id.toString(16).padStart(4, '0')).join(':');
  const makers = makerIds.map((id) => `*:${id.toString(16).toUpperCase().padStart(4, '0')}:*`).join('|');
  return [
    `You may not use the device ${device}. These commands give you the right:`,
    `echo 'SUBSYSTEM=="hidraw", KERNELS=="${makers}", TAG+="uaccess"' | sudo tee /etc/udev/rules.d/70-device-configurator.rules`,
    'sudo udevadm control --reload',
    'sudo udevadm trigger --subsystem-match=hidraw',
  ].join('\n');
}
