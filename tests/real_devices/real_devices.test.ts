/*
 * Drives the page's own code against one machine that all tests share, from plugging a device in
 * to an upgrade of its firmware. The order of the tests matters: the first runs the commands that
 * give access, and what they change in the machine remains for those after it. The desk is cleared
 * after each test, while the machine runs on until the desk stops.
 */
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { commandsForBootLoader, deviceListEvents, unservedDevices } from '../../src/driver_link';
import { createFirmwareImage } from '../../src/driver_service/simulated/boot_loader/firmware_image';
import { Desk, soon } from '../../src/sync/testing/desk';
import { DeviceOnDesk } from '../../src/sync/testing/device_on_desk';
import { bindCombination } from '../../src/sync/testing/user';
import { type Machine, startMachine } from './machine';

/** The page's whole road to devices that are plugged into a real kernel. */
let machine: Machine;
let desk: Desk;
/** The paths of all devices that were announced to the page. */
const arrivals: unknown[] = [];

beforeAll(async () => {
  machine = await startMachine();
  // Subscribed before the desk starts, so that no arrival is missed.
  deviceListEvents.subscribe(({ type, deviceType }) => type === 'add' && arrivals.push(deviceType.devAddr));
  desk = Desk.start({ service: machine });
});
afterEach(() => desk.clear());
afterAll(() => desk.stop());

// All later tests live with this right alone.
test('a keyboard is served once its user has run the commands that he is told', async () => {
  const keyboard = new DeviceOnDesk(machine, await machine.control.plug());
  const commands = await soon(() => {
    // A missing entry and an empty list of commands count alike, since joining the latter gives an
    // empty text.
    const told = unservedDevices.get(`0_${keyboard.path}`)?.commands?.join('\n');
    return told || Promise.reject(new Error('he is told nothing'));
  });
  await machine.shell(commands);
  await keyboard.isReady();
  await keyboard.edit(() => bindCombination('KeyQ', 'KeyA'));
  expect((await keyboard.holds('KeyQ')).cells[0]).toEqual([0, 4, 0, 0]);
});

test('a keyboard that is pulled out leaves its place empty, and gets later what was changed meanwhile', async () => {
  const keyboard = await desk.plug();
  // Emptied in place, because the subscriber pushes into this very array. The first arrival is
  // dropped, so the check below sees the second alone.
  arrivals.length = 0;
  bindCombination('KeyQ', 'KeyA');
  await keyboard.pullOut();
  await soon(() => expect(keyboard.wj.isOnline).toBe(false));
  await keyboard.plugIn();
  await keyboard.isAtRest();
  expect(arrivals).toEqual([keyboard.path]);
  expect((await keyboard.holds('KeyQ')).cells[0]).toEqual([0, 4, 0, 0]);
});

test('a keyboard whose firmware takes seconds to start is served as soon as it answers', async () => {
  const keyboard = await desk.plug();
  // Until then it gives zeros.
  await machine.control.fail({ how: 'unheard', command: [143], times: 12 }, keyboard.path);
  await machine.control.restart({}, keyboard.path);
  // Without this wait the next line could be content with the state from before the restart.
  await soon(() => expect(keyboard.wj.isOnline).toBe(false));
  await keyboard.isReady();
});

// Only a keyboard has to number its reports: it has keys besides.
test.each([
  ['keyboard', 2116],
  ['mouse', 2132],
])('a %s is served over Bluetooth', async (_, id) => {
  const { wj } = await desk.plug({ id, connect: 'bt' });
  expect(wj.deviceType).toMatchObject({ id, connect: 'bt' });
});

test('who may use a keyboard alone gets the right to its boot loader before an upgrade', async () => {
  const id = 1698;
  const keyboard = await desk.plug({ id });
  // Narrows the right from the first test: the first KERNELS match in each line now wants :3151:
  // in the name. The list of commands below must therefore not be empty.
  await machine.shell(`sed -i 's/KERNELS=="[^"]*"/KERNELS=="*:3151:*"/' /etc/udev/rules.d/70-*.rules`);
  const commands = await commandsForBootLoader(keyboard.wj.deviceType);
  expect(commands).not.toEqual([]);
  await machine.shell(commands.join('\n'));

  const { 设备升级: upgrade } = keyboard.wj;
  const file = createFirmwareImage({ modelId: id, version: 0x206 }, { offset: 0x10000, length: 64 * 20 });
  Object.assign(upgrade, { 需要升级的列表: [{ method: 'usb', file }], 升级事件: 'start_开始调用' });
  // This waits for the end of the upgrade; the error text and the new version then tell whether it
  // went well.
  await soon(() => expect(upgrade.升级事件).toBe('none_调用结束'));
  expect(upgrade.state.errMsg).toBe('');
  await keyboard.isReady();
  expect(keyboard.wj.deviceType.version).toMatchObject({ usb: 0x206 });
});
