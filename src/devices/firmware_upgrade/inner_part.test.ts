import { afterEach, expect, test, vi } from 'vitest';
import { DriverClient, driver, KeyboardRecord } from '../../driver_link';
import { toReport } from '../../driver_service/checksum';
import type { Chip } from '../../driver_service/simulated/boot_loader/chips';
import { createFirmwareImage } from '../../driver_service/simulated/boot_loader/firmware_image';
import { takeUpgrades } from '../../driver_service/simulated/boot_loader/take_upgrades';
import { CommonKbVq5088 } from '../main_keyboard/common_kb_vq5088';
import { CommonKbPan1086 } from '../main_keyboard/sub_bases';
import { CommonKbYc500 } from '../older_keyboard/common_kb_yc500';

vi.mock('../../common/sleep', () => ({ sleep: async () => {} }));
afterEach(() => {
  vi.restoreAllMocks();
  DriverClient.devlistList = [];
});

/** A chip that may be silent when it is asked for its state. */
function attachChip(chip: Omit<Chip, 'bootLoader'>, silentCommand = 0) {
  const restart = vi.fn();
  const housing = { modelId: 5, usbVersion: 0, radioVersion: 0, notify() {}, restart };
  const firmware = takeUpgrades(
    { receive() {}, answer: () => new Uint8Array(64) },
    housing,
    { bootLoader: { vid: 1, pid: 1 }, ...chip },
    'keyboard',
  );
  const dev = driver.Device.create({ id: 5, path: 'own' });
  DriverClient.devlistList = [{ oneofDev: { oneofKind: 'dev', dev } }];
  vi.spyOn(DriverClient, 'sendRawMsg').mockImplementation(async (bytes, _, checksum) => {
    if (bytes[0] === silentCommand && bytes.length < 8) throw new Error('no answer');
    firmware.receive(toReport(Uint8Array.from(bytes), checksum as number));
    return true;
  });
  vi.spyOn(DriverClient, 'readRawMsg').mockImplementation(async () => firmware.answer());
  return { restart, firmware };
}

test.each([
  { Protocol: CommonKbPan1086, method: 'rfUpgrade', offset: 0x10000, chip: { isNordic: true } },
  { Protocol: CommonKbVq5088, method: 'oledUpgrade', offset: 0x10000 },
  { Protocol: CommonKbVq5088, method: 'oledUpgrade', offset: 0x10000, silent: 176 },
  { Protocol: CommonKbVq5088, method: 'flashUpgrade', offset: 0 },
  { Protocol: CommonKbYc500, method: 'flashUpgrade', offset: 0, chip: { hasUncountedFlash: true } },
  { Protocol: CommonKbYc500, method: 'mledUpgrade', offset: 0x10000 },
  { Protocol: CommonKbYc500, method: 'mledUpgrade', offset: 0x10000, silent: 192, isDone: false },
  { Protocol: CommonKbVq5088, method: 'mledUpgrade', offset: 0x10000, isDone: false },
] as const)(
  '$Protocol.name.$method with silence at $silent',
  async ({ Protocol, method, offset, ...given }) => {
    const { chip, silent, isDone } = { chip: {}, silent: 0, isDone: true, ...given };
    const { restart } = attachChip(chip, silent);
    const device = new Protocol(new KeyboardRecord({ id: 5, devAddr: 'own', connect: 'usb' }));
    const image = createFirmwareImage({ modelId: 5, version: 0x123 }, { offset, length: 64 * 3 - 10 });
    expect(await device[method](image)).toBe(isDone);
    if ('isNordic' in chip) expect(restart).toHaveBeenCalledWith({ radioVersion: 0x123 });
    device.dispose();
  },
);

test.each([
  ['is lost', () => Promise.reject(new Error('The device is not attached.')), true],
  ['is asked of a device that has started anew', async () => new Uint8Array(64), true],
  ['is a refusal', async () => Uint8Array.of(196, 0), false],
] as const)(
  'the last answer of a wireless part that restarts its device %s',
  async (_, lastAnswer, isDone) => {
    const { restart, firmware } = attachChip({ isNordic: true });
    vi.spyOn(DriverClient, 'readRawMsg').mockImplementation(async () =>
      restart.mock.calls.length > 0 ? lastAnswer() : firmware.answer(),
    );
    const device = new CommonKbPan1086(new KeyboardRecord({ id: 5, devAddr: 'own', connect: 'usb' }));
    const image = createFirmwareImage({ modelId: 5, version: 0x123 }, { offset: 0x10000 });
    expect(await device.rfUpgrade(image)).toBe(isDone);
    device.dispose();
  },
);
