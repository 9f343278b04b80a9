import type { CatalogueRow, DeviceKind } from './catalogue_row';

/** Rows for devices in upgrade mode. The name alone selects the help class; mice are served as keyboards. */
export const bootHelpRows: CatalogueRow[] = [
  boot(-105, 0x3151, 0x4036, 'helpVq5088'),
  boot(-104, 0x3151, 0x502a, 'helpVq5088'),
  boot(-106, 0x3151, 0x5024, 'pan108kbrfhelp'),
  boot(-107, 0x3151, 0x503b, 'helpMSCH585'),
  boot(-108, 0x3151, 0x503e, 'helpDgCH585', 'dongle'),
  boot(-109, 0x3151, 0x4025, 'helpMouse'),
  boot(-110, 0x3151, 0x402b, 'helpMouse8K'),
  boot(-111, 0x3151, 0x402e, 'helpDongle', 'dongle'),
  boot(-112, 0x3151, 0x5001, 'helpYc3123'),
  boot(-113, 0x3151, 0x504d, 'helpVq6609'),
  boot(-114, 0x0461, 0x4001, 'XrlHelp'),
];

function boot(id: number, vid: number, pid: number, name: string, type: DeviceKind = 'keyboard') {
  return { id, vid, pid, name, displayName: 'help', type, company: '', isBoot: true };
}
