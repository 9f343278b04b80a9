/**
 * What a Linux user does who may not open a device. The commands stand on lines of their own, so that the page can
 * offer them for copying. The rule opens the devices of this maker alone, to the person at the screen, and its file
 * comes before the one that hands such rights out.
 */
export function missingRight(vendorId: number, productId: number): string {
  const [vid, pid] = [vendorId, productId].map((id) => id.toString(16).padStart(4, '0'));
  const rule = `SUBSYSTEM=="hidraw", KERNELS=="*:${vid!.toUpperCase()}:*", TAG+="uaccess"`;
  return [
    `You may not use the device ${vid}:${pid}. These commands give you the right:`,
    `echo '${rule}' | sudo tee /etc/udev/rules.d/70-hid-${vid}.rules`,
    'sudo udevadm control --reload',
    'sudo udevadm trigger --subsystem-match=hidraw',
  ].join('\n');
}
