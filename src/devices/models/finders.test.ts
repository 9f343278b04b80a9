/*
 * Follows a device record through createDeviceObject and checks the object that comes out. The
 * cases cover the data shared within a model, names that must lead to nothing, and devices in
 * upgrade mode.
 */
import { describe, expect, it } from 'vitest';
import { bootHelpRows, type CatalogueRow, simulatedKeyboardId } from '../../catalogue';
import { type DeviceRecord, KeyboardRecord, lookupDeviceRecord } from '../../driver_link';
import { createDeviceObject } from '../device_factory';
import type { KeyboardDevice } from '../device_object';

/**
 * The address and the connection come last, so the seed cannot replace them.
 */
const keyboard = (seed: Partial<CatalogueRow>) =>
  new KeyboardRecord({ ...seed, devAddr: 'path', connect: 'usb' });
const create = async (record: DeviceRecord) =>
  (await createDeviceObject(record)) as KeyboardDevice | undefined;

describe('the device object of a keyboard', () => {
  it('has the factory layers of its model, shared by all keyboards of the model', async () => {
    const record = lookupDeviceRecord(simulatedKeyboardId, 0x3151, 0x5030, 'usb', 'path')!;
    // Both are requested at once, so the second can come while the class is still loading.
    const [first, second] = await Promise.all([create(record), create(record)]);
    expect(first!.deviceType).toBe(record);
    expect(first).not.toBe(second);
    expect(first!.defaultMatrix).toBe(second!.defaultMatrix);
    // Slot 23 covers bytes 92 to 95.
    expect(first!.defaultMatrix.slice(23 * 4, 24 * 4)).toEqual([0, 0, 226, 0]);
  });

  it('is missing for a name that no model has, letter case included', async () => {
    // A plain object used as a table would find "toString" on its prototype.
    for (const name of ['VQ5088_LUMO85_8K_1K', 'toString', '', undefined])
      expect(await create(keyboard({ name }))).toBeUndefined();
  });

  it('answers for a keyboard in upgrade mode without asking it', async () => {
    const row = bootHelpRows.find(({ name }) => name === 'helpVq6609')!;
    const device = await create(keyboard(row));
    expect(await device!.getDeviceIsBoot()).toBe(true);
    expect([await device!.getUSBVersion(), await device!.getRFVersion()]).toEqual([0, 0]);
    // The other fields of the boot row stay; the changed name alone leaves it without an object.
    expect(await create(keyboard({ ...row, name: 'vq5088_lumo85_8k_1k' }))).toBeUndefined();
  });
});
