/*
 * Offers edits as triples of a name, a step and the step that takes it back, so that a test can
 * run them without knowing what they do. The steps work on the store's current device, and those
 * for keys on the keys picked last, so picking comes first. Some ways back do not lead to the
 * factory state but to another setting that the edit starts from.
 */
import { deepEqual } from '../../common';
import type { KeyConfig } from '../../devices';
import { MouseButton } from '../../keys';
import { appStore, type WJ } from '../../store';
import {
  bindCombination,
  bindDynamicKeystroke,
  bindHoldTap,
  bindMacro,
  disable,
  onFnLayer,
  pair,
  pick,
  restore,
  typing,
} from './user';

/** Something that a user does on the pages of the current device, and how he takes it back. */
export type Edit = readonly [name: string, edit: () => void, undo: () => void];

export const travel = (mm: number, ...keys: string[]) => {
  pick(...keys);
  appStore.设置按下(mm);
};
/**
 * Exchanges the two steps, so the original edit has to be made before this one has anything to
 * take back.
 */
export const takenBack = ([name, edit, undo]: Edit): Edit => [`${name}, taken back,`, undo, edit];

const manyKeys = ['KeyQ', 'KeyW', 'KeyE', 'KeyR', 'KeyT', 'KeyZ', 'KeyU', 'KeyI'];

export const keyEdits: readonly Edit[] = [
  ['a remap', () => bindCombination('KeyA', 'KeyB'), () => restore('KeyA')],
  ['a macro', () => bindMacro('KeyA', 30), () => restore('KeyA')],
  [
    'an Fn key',
    () => onFnLayer(() => bindCombination('F1', 'KeyB')),
    () =>
      onFnLayer(() => {
        pick('F1');
        appStore.恢复按键_Fn层设置页();
      }),
  ],
  ['a pair', () => pair('KeyA', 'KeyD'), () => appStore.resetSnapKey('KeyA', 'KeyD')],
];

/** The steps are in the slot before the key is told how to play them. */
export const macroPlayedAnew: Edit = [
  'a macro that is played in another way, beside another key',
  () => {
    disable('KeyC');
    bindMacro('KeyA', 5, 'touch_repeat');
  },
  () => {
    // The way back leaves a macro on KeyA too, bound with 3 where the edit uses 5 and
    // 'touch_repeat'. So after one round, both directions replace one macro with another.
    restore('KeyC');
    bindMacro('KeyA', 3);
  },
];

/** On boards without magnetic switches the other half of the pair is written as well. */
export const halfPair: Edit = [
  'half of a pair that is restored with another key',
  () => restore('KeyD', 'KeyC'),
  () => {
    // This makes the pair that the edit takes half of, so it has to run before the edit. Disabling
    // KeyC gives the edit something to restore there.
    pair('KeyA', 'KeyD');
    disable('KeyC');
  },
];

export const anotherKey: Edit = ['another key', () => disable('KeyC'), () => restore('KeyC')];

export const magneticEdits: readonly Edit[] = [
  [
    'an advanced key',
    () => bindDynamicKeystroke('KeyA', 'KeyW', 'KeyX', 'KeyY', 'KeyZ'),
    () => restore('KeyA'),
  ],
  ['a travel', () => travel(1, 'KeyA'), () => travel(2, 'KeyA')],
  ['many travels', () => travel(1, ...manyKeys), () => travel(2, ...manyKeys)],
  [
    'two edits at once',
    () => {
      travel(1, 'KeyD');
      disable('KeyA');
    },
    () => {
      travel(2, 'KeyD');
      restore('KeyA');
    },
  ],
];

const switchRapidTrigger = (isOn: boolean) => () => {
  pick('KeyD');
  appStore.设置RT(isOn);
};
export const rapidTrigger: Edit = ['rapid trigger', switchRapidTrigger(true), switchRapidTrigger(false)];

/** What else a pair changes of its keys comes after it. */
export const richPairs: readonly Edit[] = [
  [
    'a pair whose keys get rapid trigger',
    () => {
      pair('KeyA', 'KeyD');
      pick('KeyA', 'KeyD');
      appStore.设置rt按下(0.5);
    },
    () => {
      appStore.resetSnapKey('KeyA', 'KeyD');
      pick('KeyA', 'KeyD');
      appStore.设置RT(false);
    },
  ],
  [
    'a pair of a key that was an advanced one',
    () => pair('KeyA', 'KeyD'),
    () => {
      // The pair is parted before KeyA gets its travel and its hold or tap. This is the advanced
      // key that the edit expects to find.
      appStore.resetSnapKey('KeyA', 'KeyD');
      travel(1.5, 'KeyA');
      bindHoldTap('KeyA', 'KeyN', 'KeyO');
    },
  ],
];

/** The travel is not for the ordinary key that it becomes. */
export const travelOfAdvancedKey: Edit = [
  'a travel of an advanced key that is remapped then',
  () => {
    // The travel is set while KeyA is still the advanced key that the way back binds; after
    // disable it would be the travel of an ordinary key.
    travel(1, 'KeyA');
    disable('KeyA');
  },
  () => bindHoldTap('KeyA', 'KeyN', 'KeyO'),
];

/** Gives fields of the device's state other values, and later those that stood there. */
function setting<Part extends object>(name: string, partOf: (wj: WJ) => Part, values: Partial<Part>): Edit {
  const fields = Object.keys(values) as (keyof Part)[];
  // Empty until the edit has run once, so taking back an edit that was never made assigns nothing.
  let before = {};
  const change = (to: Partial<Part>) => {
    // Looked up anew at every change, because the current device, or the light type that some
    // callers index by, may be another one by then.
    const part = partOf(appStore.getCurrentDevice());
    const present = structuredClone(Object.fromEntries(fields.map((field) => [field, part[field]])));
    Object.assign(part, structuredClone(to));
    return present;
  };
  return [
    name,
    () => {
      const present = change(values);
      // A second edit in a row finds its own values and must not take them for the old ones: with
      // a debounce of 3, the first run keeps 3 and sets 5, the second finds 5 and leaves the 3 in
      // place.
      if (!deepEqual(present, values)) before = present;
    },
    () => change(before),
  ];
}

const 其他设置 = (wj: WJ) => wj.其他设置;
const 鼠标设置 = (wj: WJ) => wj.鼠标设置;

export const otherLayer = setting('another layer', (wj) => wj.KB改键设置, { 当前按键层: 1 });
export const light = setting('a light', (wj) => wj.light.data[wj.light.lightType]!, {
  亮度_value: 1,
  color_type: '单色',
  color_value: 0x102030,
});
export const sideLight = setting('a side light', (wj) => wj.sideLight.data[wj.sideLight.lightType]!, {
  亮度_value: 1,
});
export const sleepTime = setting('a time until sleep', (wj) => wj.其他设置.sleepTime, { time_bt: 600 });
export const debounce = setting('the debounce', 其他设置, { debounce: 5 });
export const reportRate = setting('the report rate', 其他设置, { reportRate: 500 });
export const protection = setting('the accidental-press protection', (wj) => wj.磁轴, { 防误触模式: true });
export const volume = setting('the volume', (wj) => wj.音频设置, { volume: 300 });

export function remapButton(button: MouseButton, config: object): void {
  appStore.state_鼠标改键.addConfig({ original: button, index: 0, ...config } as KeyConfig);
  // Tells the engine which button to bring to the device; DeviceOnDesk.isEditDone waits until this
  // field is empty again.
  appStore.getCurrentDevice().按键修改动作 = { type: '改键', keys: [button] };
}
const restoreButton = (button: MouseButton) => {
  // The restoring call takes no argument and works on the selected button, so the selection comes
  // first.
  appStore.state_鼠标改键.当前选择的鼠标按键 = button;
  appStore.state_鼠标改键.恢复改键();
};
const { Back, Forward, Middle } = MouseButton;
const combination = { type: 'combo', skey: 224, key: 6, key2: 0 };

export const buttonEdits: readonly Edit[] = [
  ['a button', () => remapButton(Back, combination), () => restoreButton(Back)],
  [
    'two buttons, one with a macro',
    () => {
      remapButton(Back, combination);
      remapButton(Forward, {
        type: 'ConfigMacro',
        macroType: 'repeat_times',
        repeatCount: 1,
        macro: typing(30),
      });
    },
    () => {
      restoreButton(Back);
      restoreButton(Forward);
    },
  ],
];
/**
 * The call yields a step and changes nothing yet, which is why the steps below run it with a
 * second pair of brackets.
 */
const play =
  (times: number, macroType: string, button = Back) =>
  () =>
    remapButton(button, { type: 'ConfigMacro', macroType, repeatCount: 1, macro: typing(times) });
export const buttonPlayedAnew: Edit = [
  'a macro that is played in another way, beside another button',
  () => {
    remapButton(Forward, combination);
    play(5, 'touch_repeat')();
  },
  () => {
    restoreButton(Forward);
    play(3, 'repeat_times')();
  },
];
export const buttonWithoutItsMacro: Edit = [
  'a button that gives up its macro, beside one that gets another',
  () => {
    // Middle gets its macro while Back still has the one that the way back bound with 3. So after
    // one round, a macro goes from one button to the other in both directions.
    play(5, 'repeat_times', Middle)();
    remapButton(Back, combination);
  },
  () => {
    restoreButton(Middle);
    play(3, 'repeat_times')();
  },
];
export const anotherButton: Edit = [
  'another button',
  () => remapButton(Middle, { type: 'forbidden' }),
  () => restoreButton(Middle),
];
export const dpiStage = setting('a DPI stage', (wj) => wj.鼠标设置.dpiList[1]!, { x: 150 });
export const sensor = setting('the sensor', 鼠标设置, { 静默高度挡位: 2, 直线修正: true });
