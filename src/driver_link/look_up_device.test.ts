import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { CatalogueRow } from '../catalogue';

const userAgents = {
  windows: 'Mozilla/5.0 (Windows NT 10.0; Win64; x64)',
  mac: 'Mozilla/5.0 (Macintosh; Intel Mac OS X 10_15_7)',
};

function row(id: number, fields: Partial<CatalogueRow> = {}): CatalogueRow {
  return {
    id,
    vid: 0x3151,
    pid: 0x4444,
    name: 'board',
    displayName: 'Board',
    type: 'keyboard',
    company: 'tessavik',
    ...fields,
  };
}

const effects = (...types: string[]) => ({ isRgb: true, types: types.map((type) => ({ type })) });

const rows = () => [
  row(1, { lightLayout: effects('LightWave', 'LightMusicFollow', 'LightMusicFollow2', 'LightMusicFollow3') }),
  row(2, { company: 'ruvo' }),
  row(3, { displayName: 'Plume68' }),
  row(4, { company: 'Lirma', keyLayout: 'own layout' as never, layer: 3, fnSysLayer: { win: 1, mac: 1 } }),
  row(5, { type: 'mouse', layer: 8 }),
  row(6, { type: 'dongle' }),
  row(7, { type: 'audio' }),
  row(9999, { displayName: '万能驱', other: { isUniversal: true } }),
];

/** The modules as one build loads them: the company and the shell are read once. */
async function load({ company = 'Lirma', desktop = false, agent = '' } = {}) {
  vi.resetModules();
  vi.stubEnv('COMPANY', company);
  vi.stubGlobal('desktopShell', desktop ? { versions: {} } : undefined);
  vi.stubGlobal('navigator', { userAgent: agent });
  vi.doMock('../catalogue', async (importOriginal) => {
    const original = await importOriginal<typeof import('../catalogue')>();
    return { ...original, deviceCatalogue: [...rows(), ...original.bootHelpRows] };
  });
  return import('./look_up_device');
}

beforeEach(() => vi.unstubAllEnvs());
afterEach(() => {
  vi.unstubAllGlobals();
  vi.unstubAllEnvs();
  vi.doUnmock('../catalogue');
});

describe('a build serves', () => {
  test.each([
    { name: 'in a browser every brand without a program of its own', build: {}, ids: [1, 4, 5, 6, 7, 9999] },
    {
      name: 'in the browser of such a brand its models too',
      build: { company: 'ruvo' },
      ids: [1, 2, 4, 5, 6, 7, 9999],
    },
    { name: 'on the desktop its own models', build: { desktop: true }, ids: [4] },
    {
      name: 'on the desktop of such a brand its own models',
      build: { desktop: true, company: 'ruvo' },
      ids: [2],
    },
    {
      name: 'without a brand every model',
      build: { desktop: true, company: '' },
      ids: [1, 4, 5, 6, 7, 9999],
    },
  ])('$name', async ({ build, ids }) => {
    const { lookupDeviceRecord } = await load(build);
    const found = rows().filter(({ id }) => lookupDeviceRecord(id, 1, 1, 'usb', 'path'));
    expect(found.map(({ id }) => id)).toEqual(ids);
  });

  test('devices in upgrade mode in every build', async () => {
    const { lookupDeviceRecord } = await load({ desktop: true });
    expect(lookupDeviceRecord(-1, 0x3151, 0x402a, 'usb', 'path')?.id).toBe(-110);
  });
});

describe('a device in upgrade mode', () => {
  test.each([
    { id: -1, vid: 9, pid: 0x402a, row: -110 },
    { id: -1, vid: 9, pid: 0x402d, row: -111 },
    { id: -1, vid: 9, pid: 0x5007, row: -111 },
    { id: -1, vid: 9, pid: 0x4035, row: undefined },
    { id: -1, vid: 9, pid: 0x5009, row: undefined },
    { id: -1, vid: 9, pid: 0x1234, row: undefined },
    // Ids of the upgrade mode decide, whatever model the device names.
    { id: 1, vid: 0x3151, pid: 0x4001, row: -114 },
    { id: 1, vid: 0x0461, pid: 0x4001, row: undefined },
    { id: 1, vid: 0x0c45, pid: 0x7040, row: undefined },
    { id: 1, vid: 0x3151, pid: 0x4444, row: 1 },
  ])('id $id of $vid:$pid gets row $row', async ({ id, vid, pid, row }) => {
    const { lookupDeviceRecord } = await load();
    expect(lookupDeviceRecord(id, vid, pid, 'usb', 'path')?.id).toBe(row);
  });
});

describe('a record', () => {
  test('carries the ids of its row and the defaults of its kind', async () => {
    const { lookupDeviceRecord } = await load();
    expect(lookupDeviceRecord(1, 8, 9, 'usb', 'path')).toMatchObject({
      id: 1,
      vid: 0x3151,
      pid: 0x4444,
      devAddr: 'path',
      connect: 'usb',
      isBoot: false,
      version: {},
      layer: 1,
      fnSysLayer: { win: 0 },
    });
    expect(lookupDeviceRecord(4, 8, 9, 'usb', 'path')).toMatchObject({
      keyLayout: 'own layout',
      layer: 3,
      fnSysLayer: { win: 1, mac: 1 },
    });
    expect(lookupDeviceRecord(5, 8, 9, 'bt', 'path')).toMatchObject({
      type: 'mouse',
      layer: 8,
      mouseLayout: '',
    });
  });

  test('of a universal model shows its id', async () => {
    const { lookupDeviceRecord } = await load();
    expect(lookupDeviceRecord(9999, 8, 9, 'usb', 'path')?.displayName).toBe('id:9999/万能驱');
  });

  test.each([
    { build: { desktop: true, company: '', agent: userAgents.windows }, kept: 4 },
    { build: { agent: userAgents.windows }, kept: 2 },
    { build: { desktop: true, company: '', agent: userAgents.mac }, kept: 2 },
  ])('offers $kept effects in build $build', async ({ build, kept }) => {
    const { lookupDeviceRecord } = await load(build);
    expect(lookupDeviceRecord(1, 8, 9, 'usb', 'path')?.lightLayout?.types).toHaveLength(kept);
  });

  test.each([
    { connect: 'usb', pid: 0x402a, path: 'anything', rate: 8000 },
    { connect: 'usb', pid: 0x4026, path: 'VID_3151&PID_402D', rate: 1000 },
    { connect: 'usb', pid: 0x4444, path: 'anything', rate: undefined },
    { connect: '24g', pid: 0x4444, path: '\\\\?\\hid#vid_3151&pid_402d&mi_02', rate: 8000 },
    { connect: '24g', pid: 0x4026, path: '/dev/receiver', rate: 1000 },
    { connect: 'bt', pid: 0x402a, path: 'anything', rate: undefined },
  ] as const)('by $connect at $path reports $rate times a second', async ({ connect, pid, path, rate }) => {
    await load();
    const { KeyboardRecord } = await import('./device_records');
    const record = new KeyboardRecord({ ...row(1, { vid: 0x3151, pid }), connect, devAddr: path });
    expect(record.reportRate).toBe(rate);
  });
});
