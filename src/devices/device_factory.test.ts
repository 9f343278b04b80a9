/*
 * Checks which class a record ends up with and which finders were loaded on the way. The real
 * keyboard and audio loaders are replaced once for the whole run, and each replacement notes its
 * name in a shared list. The last case follows a boot loader record through to the answers of the
 * device object.
 */
import { beforeAll, expect, test, vi } from 'vitest';
import { DeviceRecord } from '../driver_link';
import { createDeviceObject, finderLoaders } from './device_factory';
import type { DeviceFinder } from './device_object';
import { CommonKbVq5088 } from './main_keyboard/common_kb_vq5088';

/**
 * A class of its own, so that comparing constructors tells a finder's device from a CommonKbVq5088
 * made for a help record.
 */
class Found extends CommonKbVq5088 {}

const asked: string[] = [];
const finder = (name: string, known: string) => async (): Promise<DeviceFinder> => {
  // Noted by the loader and not by the finder it returns, so the list shows what was loaded.
  asked.push(name);
  return async (record) => (record.name === known ? new Found(record) : undefined);
};

beforeAll(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
  // The factory looks up the loader at each call, so changing the shared object is enough. Mouse
  // and dongle entries keep their real loaders.
  Object.assign(finderLoaders, {
    findVq5088Device: finder('first', 'a'),
    findKbVq5081Device: finder('second', 'b'),
    findYC3121Device: finder('third', 'c'),
    // Stands for a module that cannot be fetched: the factory must turn the rejection into
    // undefined.
    findAudioevice: async () => {
      throw new Error('the module does not load');
    },
  });
});

test.each([
  { record: { type: 'keyboard', name: 'a' }, made: Found, loaded: ['first'] },
  { record: { type: 'keyboard', name: 'b' }, made: Found, loaded: ['first', 'second'] },
  { record: { type: 'keyboard', name: 'unknown' }, made: undefined, loaded: ['first', 'second', 'third'] },
  {
    record: { type: 'keyboard', name: 'helpVq5088', displayName: 'help' },
    made: CommonKbVq5088,
    loaded: [],
  },
  // A device in upgrade mode must not be served as an ordinary one.
  { record: { type: 'keyboard', name: 'a', displayName: 'help' }, made: undefined, loaded: [] },
  { record: { type: 'audio', name: 'a' }, made: undefined, loaded: [] },
] as const)('$record', async ({ record, made, loaded }) => {
  // Emptied in place, since the loaders hold on to this very array.
  asked.length = 0;
  const device = await createDeviceObject(new DeviceRecord({ ...record, devAddr: 'path', connect: 'usb' }));
  expect(device?.constructor).toBe(made);
  expect(asked).toEqual(loaded);
});

test('a boot loader answers for itself, and is asked nothing', async () => {
  const record = { type: 'keyboard', name: 'helpYc3123', displayName: 'help' } as const;
  const device = (await createDeviceObject(
    new DeviceRecord({ ...record, devAddr: 'path', connect: 'usb' }),
  ))!;
  const answers = [device.getDeviceIsBoot(), device.getUSBVersion(), device.getRFVersion()];
  expect(await Promise.all(answers)).toEqual([true, 0, 0]);
});
