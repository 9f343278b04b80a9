/*
 * Lists edits together with the keys and magnetic values that they may touch, so that the rest of
 * a keyboard can be checked to have stayed as it was. The steps of two owners give keyboards
 * contrasting contents for these edits to work on. Importing this module replaces reading and
 * saving in the item store by an array in memory. The last step of the other owner saves
 * configurations there and notes their ids, which the entries in configurations use, so that owner
 * has to be set up first.
 */
import { vi } from 'vitest';
import type { KeyState } from '../../../tests/support/driver_service';
import { asSoonAs } from '../../../tests/support/soon';
import { CheckSumType, DriverClient, type ImageLikeItem, ItemStore } from '../../driver_link';
import { appStore, encodeConfigRecord } from '../../store';
import { beginNextPass } from '../next_pass';
import type { DeviceOnDesk } from './device_on_desk';
import { travel } from './edits';
import {
  bindCombination,
  bindDynamicKeystroke,
  bindHoldTap,
  bindMacro,
  bindToggle,
  disable,
  onFnLayer,
  pair,
  pick,
  restore,
} from './user';

/** A kind of value that a keyboard keeps for each magnetic switch. */
export type MagneticValue = keyof KeyState['magnetic'];

/** How each of two owners has set up his keyboard. */
export interface Owners {
  worn: readonly Step[];
  other: readonly Step[];
}

/**
 * The result may be a promise, so it has to be awaited before the next step. Steps that ignore
 * their argument work on the current device of the store.
 */
export type Step = (device: DeviceOnDesk) => unknown;

export interface KindOfEdit {
  /**
   * What stands before a colon groups the entries: of 'a remap: KeyA' to 'a remap: KeyG',
   * oneOfEach keeps the last. It compares neighbours, so a group has to stand together.
   */
  name: string;
  edit: Step;
  /** Nothing else may change but the keys that the keyboard has paired with them. Without it, all keys are meant. */
  keys?: readonly string[];
  /** Of their magnetic values; all without it. */
  values?: readonly MagneticValue[];
  /** Nobody finishes it behind the back of its user. */
  endsWhenCutOff?: true;
}

const one = (name: string, edit: () => void, ...keys: string[]): KindOfEdit => ({ name, edit, keys });
/** The last one of those that differ in their keys alone. */
export const oneOfEach = (edits: readonly KindOfEdit[]): KindOfEdit[] =>
  edits.filter(({ name }, place) => name.split(':')[0] !== edits[place + 1]?.name.split(':')[0]);

const each = (name: string, edit: (key: string) => void, ...keys: string[]): KindOfEdit[] =>
  keys.map((key) => one(`${name}: ${key}`, () => edit(key), key));

const onFn = (key: string, edit: () => void) =>
  onFnLayer(() => {
    pick(key);
    edit();
  });

/** Waits until the first one has begun to reach the device. */
const underWay = (first: () => void, second: () => void) => async (device: DeviceOnDesk) => {
  // Earlier writes are still in the record, so the wait needs their number: with 12 before, the
  // first edit is under way once there are 13.
  const { length } = await device.writes();
  first();
  beginNextPass();
  await asSoonAs(async () => (await device.writes()).length > length);
  second();
};

/** On every board. */
export const functions: readonly KindOfEdit[] = [
  ...each('a remap', (key) => bindCombination(key, 'KeyB'), 'KeyA', 'KeyM', 'KeyZ', 'KeyG'),
  ...each('a macro', (key) => bindMacro(key, 20), 'KeyR', 'KeyM', 'KeyG'),
  ...each('a disabled key', disable, 'KeyA', 'KeyC', 'KeyS', 'KeyZ', 'KeyG'),
  ...each('a restored key', restore, 'KeyA', 'KeyD', 'KeyM', 'KeyR', 'KeyS', 'KeyT', 'KeyZ', 'KeyG'),
  one('several restored keys', () => restore('KeyA', 'KeyM', 'KeyR'), 'KeyA', 'KeyM', 'KeyR'),
  ...[['KeyA', 'KeyC', 'KeyG', 'KeyM', 'KeyQ', 'KeyR', 'KeyS', 'KeyX']].map((keys) =>
    one('many restored keys', () => restore(...keys), ...keys),
  ),
  ...each('hold or tap', (key) => bindHoldTap(key, 'KeyN', 'KeyO'), 'KeyM', 'KeyR', 'KeyZ'),
  one('a pair of ordinary keys', () => pair('KeyR', 'KeyT'), 'KeyR', 'KeyT'),
  one('a pair of keys that had other partners', () => pair('KeyG', 'KeyA'), 'KeyG', 'KeyA'),
  one('a pair of keys that had functions', () => pair('KeyM', 'KeyZ'), 'KeyM', 'KeyZ'),
  one('a pair that is parted: G and J', () => appStore.resetSnapKey('KeyG', 'KeyJ'), 'KeyG', 'KeyJ'),
  one('a pair that is parted: G and H', () => appStore.resetSnapKey('KeyG', 'KeyH'), 'KeyG', 'KeyH'),
  {
    name: 'two edits at once',
    edit() {
      disable('KeyA');
      bindCombination('KeyZ', 'KeyB');
    },
    keys: ['KeyA', 'KeyZ'],
  },
  {
    name: 'an edit while another is under way',
    edit: underWay(
      () => bindCombination('KeyZ', 'KeyB'),
      () => restore('KeyS'),
    ),
    keys: ['KeyS', 'KeyZ'],
  },
  one('an Fn key', () => onFnLayer(() => bindCombination('KeyU', 'KeyB')), 'KeyU'),
  one('an Fn key with a macro', () => onFnLayer(() => bindMacro('KeyO', 20)), 'KeyO'),
  one('an Fn key without a function', () => onFn('KeyU', () => appStore.Fn层设置_清空功能()), 'KeyU'),
  one('a restored Fn key', () => onFn('KeyU', () => appStore.恢复按键_Fn层设置页()), 'KeyU'),
];

const pairOtherwise = (按键1: string, 按键2: string) => {
  // The method is given the kind of pair but not the keys, so they have to be in the state before
  // it is called.
  Object.assign(appStore.state_高级键_SnapKey, { 按键1, 按键2 });
  appStore.同步到设备_高级键_SnapKey('MDS');
};
/** On boards without magnetic switches, whose pairs are remaps. */
export const otherPairs: readonly KindOfEdit[] = [
  one('a pair of the other kind', () => pairOtherwise('KeyR', 'KeyT'), 'KeyR', 'KeyT'),
  one('a pair of the other kind in place of another', () => pairOtherwise('KeyG', 'KeyA'), 'KeyG', 'KeyA'),
];

/**
 * Keys with different pasts: the worn owner changed R, T and G, the other one paired G with J and,
 * on magnetic boards, tuned E, W and U. P was bound by neither.
 */
const someKeys = ['KeyE', 'KeyW', 'KeyR', 'KeyT', 'KeyU', 'KeyP', 'KeyG', 'KeyJ'];
/**
 * Makes three entries from one edit that acts on the selection. The last has no keys, which stands
 * for all of them, and it is the one that oneOfEach keeps.
 */
const tune = (name: string, edit: () => void, ...values: MagneticValue[]): KindOfEdit[] =>
  [
    {
      name: `${name}: one key`,
      edit() {
        pick('KeyE');
        edit();
      },
      keys: ['KeyE'],
    },
    {
      name: `${name}: eight keys`,
      edit() {
        pick(...someKeys);
        edit();
      },
      keys: someKeys,
    },
    {
      name: `${name}: all keys`,
      edit() {
        appStore.selectAll();
        edit();
      },
    },
  ].map((kind) => ({ ...kind, values }));
/**
 * The two distances go with the mode because comparableMemory shows them as 'idle' below mode 128:
 * a change from 0 to 128 alters how they compare even if the stored numbers stay.
 */
const ofRapidTrigger = ['mode', 'firePressTravel', 'fireLiftTravel'] as const;

/**
 * Sets the switch in the state of the page as well as the value of the keys. It picks nothing
 * itself, since tune has made the selection.
 */
const switchRapidTrigger = (isOn: boolean) => () => {
  appStore.state_行程设置.switchRapidTrigger(isOn);
  appStore.设置RT(isOn);
};
const setDistances = () => {
  appStore.设置rt按下(0.5);
  appStore.设置rt抬起(0.6);
};

/** On boards with magnetic switches. */
export const advancedKeys: readonly KindOfEdit[] = [
  ...each(
    'a dynamic keystroke',
    (key) => bindDynamicKeystroke(key, 'KeyW', 'KeyX', 'KeyY', 'KeyZ'),
    ...['KeyM', 'KeyQ', 'KeyR', 'KeyX'],
  ),
  ...each('a toggle', (key) => bindToggle(key, 'KeyK', '连点'), 'KeyC', 'KeyR', 'KeyX'),
  {
    name: 'a travel beside a disabled key',
    edit() {
      travel(1.5, 'KeyD');
      disable('KeyA');
    },
    keys: ['KeyA', 'KeyD'],
  },
];
export const travels: readonly KindOfEdit[] = [
  ...tune('a travel', () => appStore.设置按下(1.5), 'travel'),
  ...tune('a lift travel', () => appStore.设置抬起(1.4), 'liftTravel'),
  ...tune('a dead zone', () => appStore.设置死区(0.5), 'deadZone'),
  ...tune('rapid trigger', switchRapidTrigger(true), ...ofRapidTrigger),
  ...tune('no rapid trigger', switchRapidTrigger(false), ...ofRapidTrigger),
  ...tune('distances of rapid trigger', setDistances, ...ofRapidTrigger),
];
export const topDeadZones = tune('a dead zone at the top', () => appStore.设置顶部死区(0.5), 'topDeadZone');
export const switchTypes = tune(
  'a switch type',
  () => {
    // Takes the third type that the device supports, so there have to be at least three.
    appStore.轴体设置_当前选中轴体 = appStore.supportedSwitchTypes[2]!;
    appStore.保存轴体设置();
  },
  'switchType',
);

const works: ImageLikeItem[] = [];
const saved = { keys: '', fnKeys: '' };
// Hands out this very array and no copy, so an item pushed or popped below is there or gone at the
// next look.
vi.spyOn(ItemStore, 'getAllItems').mockImplementation(async () => works);
// push returns the new length, which is at least 1, so saving answers true.
vi.spyOn(ItemStore, 'saveItemToDb').mockImplementation(async (item) => works.push(item) > 0);

async function saveConfigurations(): Promise<void> {
  await appStore.handleSaveConfig('keys', false);
  // Noted before the second save, which may put its own id in the same field.
  saved.keys = appStore.localConfigId;
  await appStore.handleSaveConfig('Fn keys', true);
  saved.fnKeys = appStore.localConfigId;
}

/** Those of the other keyboard, and one that names a single key. */
export const configurations: readonly KindOfEdit[] = [
  {
    name: 'a configuration',
    // The id is read when the edit runs; when this table is built, no configuration has been saved
    // yet.
    edit: () => appStore.handleWriteConfig(saved.keys),
    endsWhenCutOff: true,
    // All but the switches, which it does not tell.
    values: [
      ...(['mode', 'travel', 'liftTravel', 'deadZone', 'topDeadZone', 'firePressTravel'] as const),
      ...(['fireLiftTravel', 'dynamicTravel', 'triggers', 'holdTime', 'partner'] as const),
    ],
  },
  { name: 'an Fn configuration', edit: () => appStore.handleWriteConfig(saved.fnKeys) },
  {
    name: 'an Fn configuration of a keyboard with fewer keys',
    async edit() {
      const remap = { type: 'combo', original: 24, index: 0, skey: 0, key: 5, key2: 0 } as const;
      const data = await encodeConfigRecord({ fn: true, value: [remap] });
      // The first saved item lends its other fields, so saveConfigurations must have run. The new
      // id is what the next line asks for, and pop then leaves the list as it was.
      works.push({ ...works[0]!, id: 'small', data });
      await appStore.handleWriteConfig('small');
      works.pop();
    },
    keys: ['KeyU'],
  },
];

/** What a worn keyboard holds in addition: it has a pair of A and D, advanced keys on Z, X and C, and a macro on M. */
const worn: readonly Step[] = [() => restore('KeyR'), () => disable('KeyT'), () => pair('KeyG', 'KeyH')];

/** Another one holds nothing of it, and has something where that one has nothing. */
const other: readonly Step[] = [
  () => bindHoldTap('KeyA', 'KeyN', 'KeyO'),
  () => bindCombination('KeyD', 'KeyB'),
  () => disable('KeyC'),
  () => pair('KeyG', 'KeyJ'),
  () => bindCombination('KeyH', 'KeyL'),
  () => bindMacro('KeyM', 20),
  () => bindCombination('KeyR', 'KeyP'),
  () => pair('KeyS', 'KeyF'),
  () => onFnLayer(() => bindCombination('KeyU', 'KeyB')),
  () => onFnLayer(() => bindMacro('KeyO', 3)),
];
const tuned: readonly Step[] = [
  () => bindDynamicKeystroke('KeyQ', 'KeyW', 'KeyX', 'KeyY', 'KeyZ'),
  () => bindToggle('KeyX', 'KeyK', '连点'),
  () => travel(1.5, 'KeyD', 'KeyU'),
  () => {
    // setDistances works on the selection, so the keys are picked in the same step.
    pick('KeyE', 'KeyW');
    setDistances();
  },
];

export const plainOwners: Owners = { worn, other: [...other, saveConfigurations] };
/**
 * Saving comes last, so that the configurations also hold the advanced keys and distances that
 * tuned has set.
 */
export const magneticOwners: Owners = { worn, other: [...other, ...tuned, saveConfigurations] };

/** Some other program knew more modes and switch types. */
export const setByOthers: Step = async ({ path, holds }) => {
  // Sends a raw report past the store's own methods, with the position asked from the simulated
  // device, so it does not depend on the layout of a model.
  const set = async (key: string, operation: number, value: number) => {
    const { position } = await holds(key);
    // The position is the fourth byte and the value the ninth: 6 for KeyL under operation 7. As
    // 101 is below 128, isWrite counts this report as a change on a keyboard.
    const report = [101, operation, 0, position, 1, 0, 0, 0, value];
    await DriverClient.sendRawMsg(report, path, CheckSumType.Bit7);
  };
  await set('KeyL', 7, 6);
  await set('KeyK', 252, 200);
};
