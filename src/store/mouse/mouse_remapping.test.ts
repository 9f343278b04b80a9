/*
 * Checks how the mouse page turns choices into remapping records and edits that wait for the
 * mouse, and how edited recoil steps are kept until they are saved. Most tests choose a button in
 * `state_鼠标改键`, call `设置改键` or `恢复改键`, and compare the records in the first configuration of the
 * device. The recoil tests work through the gun list instead and play the mouse's answers with
 * `takeGuns`. Refusals show up as toasts, collected in one array for the whole module.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import type { KeyConfig } from '../../devices';
import { DongleRecord, MouseRecord, toastRequests } from '../../driver_link';
import { MouseButton } from '../../keys';
import { createAppStore } from '../app_store';
import type { AppStore } from '../app_store_shape';
import { WJ } from '../device_state/wj';

const { Left, Right, Back, Middle } = MouseButton;

const toasts: string[] = [];
toastRequests.subscribe(({ message }) => toasts.push(message));

let store: AppStore;
let device: WJ;

/**
 * Puts a mouse with one empty configuration and two guns of one step each into the store. A test
 * that adds another device chooses the current one itself, through `setCurrentDeviceIdAddr`.
 */
function attach(devAddr = 'port1'): WJ {
  const deviceType = new MouseRecord({ id: 9998, type: 'mouse', devAddr, connect: 'usb', layer: 4 });
  const mouse = new WJ({ isOnline: true, deviceType });
  mouse.KB改键设置.所有改键信息 = [{ profile: 0, sonProfile: 0, configs: [] }];
  mouse.鼠标设置.枪械信息 = [0, 1].map((index) => ({ index, values: [{ delay: 5, x: 0, y: -5 }] }));
  store.deviceDic[`9998_${devAddr}`] = mouse;
  return mouse;
}

const configs = () => device.KB改键设置.所有改键信息[0]!.configs;
/**
 * `original` is the button that is pressed, `key` the click that it gives.
 */
const click = (original: MouseButton, key: MouseButton): KeyConfig => ({
  type: 'ConfigMouse',
  original,
  index: 0,
  key,
});
const off = (original: MouseButton): KeyConfig => ({ type: 'forbidden', original, index: 0 });

beforeEach(() => {
  // Emptied in place, since the subscription above keeps pushing into this same array.
  toasts.length = 0;
  store = createAppStore();
  device = attach();
});

test('rapid fire and recoil control become records of the chosen button, and edits for the mouse', () => {
  const { state_鼠标改键: state } = store;
  // In the rapid-fire values the second number stands for what is fired, 4 for `KeyA` and 241 for
  // the right button; the last two are the chosen interval and count.
  const cases: [Parameters<typeof state.设置改键>[0], () => void, object][] = [
    [
      '火力键',
      () => (state.火力键 = { 选中的按键: 'KeyA', 选中的鼠标按键: null, 间隔: 30, 次数: 10 }),
      { type: 'ConfigFunction', key: '火力', value: [11, 4, 30, 10] },
    ],
    [
      '火力键',
      () => (state.火力键 = { 选中的按键: null, 选中的鼠标按键: Right, 间隔: 30, 次数: 5 }),
      { type: 'ConfigFunction', key: '火力', value: [11, 241, 30, 5] },
    ],
    [
      '压枪键',
      () => Object.assign(state.压枪键, { 压枪键索引: 1, 类型: '持续' }),
      { type: 'ConfigControlRecoil', method: 'switch_keep', gunIndex: 1, bulletCount: 0, bulletValue: [] },
    ],
  ];
  for (const [kind, choose, record] of cases) {
    choose();
    // Has to be chosen anew in each round, because a successful change sets it back to null.
    state.当前选择的鼠标按键 = Back;
    state.设置改键(kind);
    // A single record remains after each round: the new one takes the place of the one that the
    // button had.
    expect(configs()).toEqual([{ ...record, original: Back, index: 0 }]);
    expect(device.按键修改动作).toEqual({ type: '改键', keys: [Back] });
    expect(state.当前选择的鼠标按键).toBeNull();
  }
});

test('a button is restored with all cells of its kind', () => {
  const { state_鼠标改键: state } = store;
  // Just cell 1 of the right button has a record, yet the edit below names cells 0 and 1, with
  // null for no remapping. The back button's record has to survive.
  configs().push({ ...off(Right), index: 1 }, off(Back));
  state.当前选择的鼠标按键 = Right;
  state.恢复改键();
  expect(configs()).toEqual([off(Back)]);
  const [edit] = device.waitingKeyEdits;
  expect(edit!.wishes.map(({ original, index, remap }) => [original, index, remap])).toEqual([
    [Right, 0, null],
    [Right, 1, null],
  ]);
});

test('rapid fire needs a button and something to fire, whoever leaves the rest out', () => {
  const { state_鼠标改键: state } = store;
  const fire = (button: MouseButton | undefined, choice: object) => {
    // Replaces the whole choice, so a key that is left out is undefined rather than null; both
    // have to count as nothing chosen.
    Object.assign(state, { 当前选择的鼠标按键: button, 火力键: { 间隔: 50, 次数: 50, ...choice } });
    state.设置改键('火力键');
  };
  fire(Back, {});
  fire(undefined, { 选中的按键: 'KeyA' });
  // Neither call may leave a record: the first has nothing to fire, the second no button.
  expect(configs()).toEqual([]);
  fire(Back, { 选中的按键: 'KeyA' });
  expect(configs()).toMatchObject([{ original: Back, value: [11, 4, 50, 50] }]);
});

// A button without a record keeps its own function, so with no records the left button is the only
// one that clicks left. `off(Left)` takes that away, and `click(Back, Left)` then makes the back
// button the one to protect.
describe('one button goes on clicking left', () => {
  test.each([
    { name: 'the left button, alone', records: [], button: Left, isAllowed: false },
    {
      name: 'the left button that got its own function',
      records: [click(Left, Left)],
      button: Left,
      isAllowed: false,
    },
    {
      name: 'the left button, with a second one',
      records: [click(Back, Left)],
      button: Left,
      isAllowed: true,
    },
    {
      name: 'the only one beside a remapped left button',
      records: [off(Left), click(Back, Left)],
      button: Back,
      isAllowed: false,
    },
    {
      name: 'one of two beside a remapped left button',
      records: [off(Left), click(Back, Left), click(Middle, Left)],
      button: Back,
      isAllowed: true,
    },
    { name: 'any other button', records: [off(Left), click(Back, Left)], button: Right, isAllowed: true },
  ])('$name', ({ records, button, isAllowed }) => {
    const { state_鼠标改键: state } = store;
    configs().push(...records);
    state.当前选择的鼠标按键 = button;
    state.设置改键('禁用按键');
    // Looks for the forbidden type, not for any record, since some cases start with a record for
    // this very button.
    expect(configs().some((config) => config.original === button && config.type === 'forbidden')).toBe(
      isAllowed,
    );
    expect(toasts).toEqual(isAllowed ? [] : ['至少保留一个鼠标左键功能再修改']);
    // A refused change must not leave an action behind that would be sent to the mouse.
    expect(device.按键修改动作 !== undefined).toBe(isAllowed);
  });

  test('the left button can always be restored, the one in its place only then', () => {
    const { state_鼠标改键: state } = store;
    configs().push(off(Left), click(Back, Left));
    state.当前选择的鼠标按键 = Back;
    state.恢复改键();
    // Refused at first, as the back button is the only left click while the left one is off.
    expect(configs()).toHaveLength(2);
    // The order matters: once the left button is restored, the back button is free to go.
    for (const button of [Left, Back]) {
      state.当前选择的鼠标按键 = button;
      state.恢复改键();
    }
    expect(configs()).toEqual([]);
    // The refused attempt has left no edit among these.
    expect(device.waitingKeyEdits.map(({ keys }) => keys)).toEqual([[Left], [Back]]);
  });
});

test('recoil steps are not saved while the receiver of the mouse writes its screen: the next ones would take their place', () => {
  // Receiver and mouse carry the same address, `port1`.
  const deviceType = new DongleRecord({ id: 2352, type: 'dongle', devAddr: 'port1', connect: 'usb' });
  const receiver = new WJ({ isOnline: true, deviceType });
  store.deviceDic['2352_port1'] = receiver;
  // With two devices in the store, the mouse has to be made the current one before its steps are
  // saved.
  store.setCurrentDeviceIdAddr(9998, 'port1');
  const request = () => device.鼠标设置.state_同步枪械信息到设备.事件;
  receiver.屏幕设置.写入事件 = 'ing_调用中';
  store.saveGunSteps(1);
  // The request stays idle and the user is told that writing is going on; the save is not queued,
  // so it is called again below.
  expect([request(), toasts]).toEqual(['none_调用结束', ['写入中']]);
  receiver.屏幕设置.写入事件 = 'none_调用结束';
  store.saveGunSteps(1);
  expect(request()).toBe('start_开始调用');
});

test('unsaved recoil steps stay with their mouse until they are saved or given up', () => {
  const { 压枪键 } = store.state_鼠标改键;
  const held = [{ delay: 5, x: 0, y: -5 }];
  const mine = [{ delay: 9, x: 1, y: 2 }];
  // The gun is chosen first, because the list that is assigned next belongs to the chosen gun.
  压枪键.压枪键索引 = 1;
  压枪键.当前Ui子弹列表 = mine;

  attach('port2');
  store.setCurrentDeviceIdAddr(9998, 'port2');
  expect(压枪键.当前Ui子弹列表).toEqual(held);
  // `isGunUnsaved` asks about the current mouse, which has no edits, whereas `hasUnsavedGuns`
  // still sees those of the first.
  expect([store.isGunUnsaved(1), store.hasUnsavedGuns()]).toEqual([false, true]);

  store.setCurrentDeviceIdAddr(9998, 'port1');
  // Plays a report from the mouse in which gun 1 has the given steps and gun 0 stays as it was.
  const mouseTells = (values: typeof held) =>
    device.鼠标设置.takeGuns([0, 1].map((index) => ({ index, values: index === 1 ? values : held })));
  // A report of the old steps must not wipe out what the user has entered.
  mouseTells(held);
  expect([压枪键.当前Ui子弹列表, store.isGunUnsaved(0), store.isGunUnsaved(1)]).toEqual([mine, false, true]);

  store.saveGunSteps(1);
  expect(device.鼠标设置.state_同步枪械信息到设备).toEqual({ gunIndex: 1, 事件: 'start_开始调用' });
  // Saving is just a request: the steps count as unsaved until the mouse reports them back.
  expect(store.isGunUnsaved(1)).toBe(true);
  mouseTells(mine);
  expect(store.hasUnsavedGuns()).toBe(false);
  // With the edit settled, the list follows the mouse again, even back to the earlier steps.
  mouseTells(held);
  expect([压枪键.当前Ui子弹列表, store.hasUnsavedGuns()]).toEqual([held, false]);

  // An empty list is an edit like any other, not a sign that nothing was entered.
  压枪键.当前Ui子弹列表 = [];
  store.discardGunSteps(1);
  expect([压枪键.当前Ui子弹列表, store.hasUnsavedGuns()]).toEqual([held, false]);

  压枪键.当前Ui子弹列表 = [];
  expect(store.isGunUnsaved(1)).toBe(true);
  // Entering the steps that the mouse holds ends the edit without a save.
  压枪键.当前Ui子弹列表 = held;
  expect(store.isGunUnsaved(1)).toBe(false);

  压枪键.当前Ui子弹列表 = [];
  // A report without guns leaves nothing to compare with, so the empty list must not pass for
  // saved.
  device.鼠标设置.takeGuns([]);
  expect(store.isGunUnsaved(1)).toBe(true);
});
