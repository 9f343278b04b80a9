import { afterAll, afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { KeyboardState } from '../../tests/support/driver_service';
import { getSupportDevById } from '../catalogue';
import type { KeyConfig } from '../devices';
import { identify, MouseButton } from '../keys';
import { appStore, type KeyEditType } from '../store';
import { Desk } from './testing/desk';
import type { DeviceOnDesk } from './testing/device_on_desk';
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
} from './testing/user';

vi.mock('../common/sleep', () => import('./testing/fast_sleep'));

const desk = Desk.start({ layers: 3 });
let keyboard: DeviceOnDesk;
let factory: KeyboardState;

beforeEach(async () => {
  keyboard = await desk.plugKnown();
  factory = await keyboard.state();
});
afterEach(() => desk.clear());
afterAll(() => desk.stop());

const cell = async (key: string) => (await keyboard.holds(key)).cells[0];
const cells = async (key: string) => (await keyboard.holds(key)).cells;
const magnetic = async (key: string) => (await keyboard.holds(key)).magnetic;
/** Makes one of all that was set since the last edit had arrived. */
function asConfiguration(): void {
  const { wj } = keyboard;
  const wishes = wj.waitingKeyEdits.flatMap((edit) => edit.wishes);
  wj.waitingKeyEdits = [{ type: '配置修改', keys: [], wishes }];
}
const own = (key: string) => factory.layers[0]![0]![factory.keyNames.indexOf(key)];

test('keys take every kind of function and give it back', async () => {
  await keyboard.edit(() => bindCombination('KeyA', 'ControlLeft', 'KeyC'));
  await keyboard.edit(() => disable('Space'));
  await keyboard.edit(() => {
    pick('KeyD');
    appStore.改键_选中的鼠标按键 = MouseButton.Right;
    appStore.设置改键('鼠标按键');
  });
  await keyboard.edit(() => {
    pick('F1');
    appStore.改键_选中的特殊按键 = '计算器';
    appStore.设置改键('功能键');
  });
  expect([await cell('KeyA'), await cell('Space'), await cell('KeyD'), await cell('F1')]).toEqual([
    [0, 224, 6, 0],
    [0, 0, 0, 0],
    [1, 0, 241, 0],
    [3, 0, 146, 1],
  ]);
  await keyboard.expectAgreement();

  for (const key of ['KeyA', 'Space', 'KeyD', 'F1']) await keyboard.edit(() => restore(key));
  expect((await keyboard.state()).layers).toEqual(factory.layers);
  expect(keyboard.wj.KB改键设置.所有改键信息).toEqual([{ profile: 0, sonProfile: 0, configs: [] }]);
  await keyboard.expectAgreement();
  expect(desk.toasts).toEqual([]);
});

describe('an edit that says nothing but its type and keys means what the pages show', () => {
  const toB = { type: 'combo', original: 4, index: 0, skey: 0, key: 5, key2: 0 } as const;
  const remapA = () => keyboard.wj.KB改键设置.所有改键信息[0]!.configs.push(toB);
  const remapFnA = () => keyboard.wj.KB改键设置.所有Fn改键信息[0]!.configs.push(toB);
  function shortenA(): void {
    const record = keyboard.wj.磁轴.所有按键.find(({ 按键 }) => 按键 === 'KeyA')!;
    Object.assign(record.行程设置, { 行程按下: 1 });
  }
  const pairA = () => keyboard.wj.磁轴.snapKeys.push({ key1: 'KeyA', key2: 'KeyD' });
  const bind = () => bindCombination('KeyA', 'KeyB');
  const bindPaired = () => {
    pair('KeyA', 'KeyD');
    bind();
  };
  const partA = () => {
    keyboard.wj.磁轴.snapKeys = [];
  };
  const replaceSwitchOfA = () => {
    keyboard.wj.磁轴.所有按键.find(({ 按键 }) => 按键 === 'KeyA')!.轴体 = appStore.supportedSwitchTypes[2]!;
  };
  const nothing = () => {};
  const fnCell = async () => (await keyboard.holds('KeyA')).fnCells.win[0];
  const ofA = () => cell('KeyA');

  test.each<
    [type: KeyEditType, keys: string[], before: () => void, change: () => void, held: () => unknown, object]
  >([
    ['改键', ['KeyA'], nothing, remapA, ofA, [0, 0, 5, 0]],
    ['配置修改', [], () => disable('KeyC'), remapA, ofA, [0, 0, 5, 0]],
    // Its record still stands there.
    ['恢复按键', ['KeyA'], bind, nothing, ofA, [0, 0, 4, 0]],
    ['fn键', ['KeyA'], nothing, remapFnA, fnCell, [0, 0, 5, 0]],
    ['fn配置修改', [], nothing, remapFnA, fnCell, [0, 0, 5, 0]],
    ['恢复fn键', ['KeyA'], () => onFnLayer(bind), nothing, fnCell, [0, 0, 0, 0]],
    ['磁轴修改', ['KeyA'], nothing, shortenA, () => magnetic('KeyA'), { travel: 100 }],
    ['磁轴修改', ['KeyA'], nothing, replaceSwitchOfA, () => magnetic('KeyA'), { switchType: 2 }],
    ['snap', ['KeyA', 'KeyD'], nothing, pairA, () => magnetic('KeyA'), { mode: 7 }],
    // The travel record of the key still stands there.
    [
      '改键',
      ['KeyA'],
      () => bindHoldTap('KeyA', 'KeyN', 'KeyO'),
      remapA,
      () => magnetic('KeyA'),
      { mode: 0 },
    ],
    ['恢复按键', ['KeyA', 'KeyD'], bindPaired, partA, () => magnetic('KeyA'), { mode: 0 }],
    ['恢复按键', ['KeyA', 'KeyD'], bindPaired, partA, ofA, [0, 5, 0, 0]],
  ])('%s', async (type, keys, before, change, held, expected) => {
    await keyboard.edit(before);
    await keyboard.edit(() => {
      change();
      keyboard.wj.按键修改动作 = { type, keys };
      expect(keyboard.wj.按键修改动作).toEqual({ type, keys });
    });
    expect(await held()).toMatchObject(expected);
    expect(desk.toasts).toEqual([]);
    await keyboard.expectAgreement();
  });
});

describe('macros', () => {
  test('each has a slot of its own, which the key keeps', async () => {
    for (const key of ['KeyA', 'KeyB', 'KeyA']) await keyboard.edit(() => bindMacro(key));
    expect([await cell('KeyA'), await cell('KeyB')]).toEqual([
      [9, 0, 0, 0],
      [9, 0, 1, 0],
    ]);
    expect((await keyboard.state()).macros[1]!.slice(0, 6)).toEqual([1, 0, 4, 0x85, 4, 5]);
    await keyboard.expectAgreement();
  });

  test('one that does not fit is refused, and the key keeps what it had', async () => {
    await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
    await keyboard.edit(() => bindMacro('KeyA', 64));
    expect(desk.toasts).toEqual(['宏过长与当前设备不匹配']);
    expect(await cell('KeyA')).toEqual([0, 5, 0, 0]);
    expect(keyboard.shownKeys().remaps[0]!.configs).toMatchObject([{ type: 'combo', skey: 5 }]);
  });

  test('the last slot is the end, on key and Fn layers', async () => {
    const names = factory.keyNames.filter((name) => /^(Key|Digit|F\d|Arrow|Bracket)/.test(name)).slice(0, 50);
    const { configs } = keyboard.wj.KB改键设置.所有改键信息[0]!;
    await keyboard.edit(() => {
      for (const name of names) bindMacro(name);
      expect(configs).toHaveLength(50);
      asConfiguration();
    });
    expect(Object.keys((await keyboard.state()).macros)).toHaveLength(50);
    expect(desk.toasts).toEqual([]);

    await keyboard.edit(() => bindMacro('Space'));
    await keyboard.edit(() => onFnLayer(() => bindMacro('Space')));
    expect(desk.toasts).toEqual(['写入失败', '写入失败']);
    expect(await cell('Space')).toEqual(own('Space'));
    expect(keyboard.shownKeys().remaps[0]!.configs).toHaveLength(50);
    await keyboard.expectAgreement();
  });
});

test.each(['win', 'mac'] as const)('Fn keys under %s', async (system) => {
  await keyboard.edit(() => {
    keyboard.wj.KB改键设置.当前Fn系统 = system;
  });
  await keyboard.pass();
  const fnCell = async (key: string) => (await keyboard.holds(key)).fnCells[system][0];
  await keyboard.edit(() => onFnLayer(() => bindCombination('F1', 'ShiftLeft', 'KeyX')));
  await keyboard.edit(() =>
    onFnLayer(() => {
      pick('F2');
      appStore.Fn层设置_清空功能();
    }),
  );
  expect([await fnCell('F1'), await fnCell('F2')]).toEqual([
    [0, 225, 27, 0],
    [0, 0, 0, 0],
  ]);
  const shown = keyboard.shownKeys().fnRemaps;
  for (const key of ['F1', 'F2']) {
    await keyboard.edit(() =>
      onFnLayer(() => {
        pick(key);
        appStore.恢复按键_Fn层设置页();
      }),
    );
  }
  expect((await keyboard.state()).fnLayers).toEqual(factory.fnLayers);
  expect(keyboard.shownKeys().fnRemaps).not.toEqual(shown);
  // The keyboard's own system is Windows, and a whole read shows that one.
  if (system === 'win') await keyboard.expectAgreement();
});

test('a restored Fn key is shown as the keyboard will tell it, also where its factory function has no name', async () => {
  const plain = await desk.plug({ id: 2644 });
  await plain.edit(() => onFnLayer(() => disable('KeyQ')));
  await plain.edit(() =>
    onFnLayer(() => {
      pick('KeyQ');
      appStore.恢复按键_Fn层设置页();
    }),
  );
  expect((await plain.holds('KeyQ')).fnCells.win[0]).toEqual([0, 0, 3, 0]);
  await plain.expectAgreement();
});

test('a knob that is given its own function is shown as untouched', async () => {
  const withKnob = await desk.plug({ id: 3194 });
  await withKnob.edit(() => {
    pick('AudioVolumeUp');
    appStore.改键_选中的特殊按键 = '音量加';
    appStore.设置改键('功能键');
  });
  expect(withKnob.shownKeys().remaps[0]!.configs).toEqual([]);
  await withKnob.expectAgreement();
});

describe('advanced keys', () => {
  test('a dynamic keystroke, hold or tap, and toggles', async () => {
    await keyboard.edit(() => bindDynamicKeystroke('KeyA', 'KeyB', 'KeyC', 'KeyD', 'KeyE'));
    await keyboard.edit(() => bindHoldTap('CapsLock', 'ControlLeft', 'Escape'));
    await keyboard.edit(() => bindToggle('KeyQ', 'KeyW', '长按'));
    await keyboard.edit(() => bindToggle('KeyE', 'KeyR', '连点'));
    expect(await cells('KeyA')).toEqual([5, 6, 7, 8].map((code) => [0, code, 0, 0]));
    expect(await magnetic('KeyA')).toMatchObject({
      mode: 2,
      dynamicTravel: 125,
      triggers: [1, 65, 129, 193],
    });
    expect((await cells('CapsLock')).slice(0, 2)).toEqual([
      [0, 224, 0, 0],
      [0, 41, 0, 0],
    ]);
    expect(await magnetic('CapsLock')).toMatchObject({ mode: 3, holdTime: 15 });
    expect([await cell('KeyQ'), (await magnetic('KeyQ')).mode]).toEqual([[0, 26, 0, 0], 4]);
    expect([await cell('KeyE'), (await magnetic('KeyE')).mode]).toEqual([[0, 21, 0, 0], 5]);
    await keyboard.expectAgreement();

    keyboard.forgetReports();
    await keyboard.edit(() => bindDynamicKeystroke('KeyA', 'KeyB', 'KeyC', 'KeyD', 'KeyE'));
    expect(await keyboard.writes()).toEqual([]);
  });

  test('a remap, or nothing, takes the place of their actions', async () => {
    for (const key of ['KeyA', 'KeyB', 'KeyC']) {
      await keyboard.edit(() => bindDynamicKeystroke(key, 'KeyW', 'KeyX', 'KeyY', 'KeyZ'));
    }
    await keyboard.edit(() => bindCombination('KeyA', 'Digit1'));
    await keyboard.edit(() => restore('KeyB'));
    await keyboard.edit(() => {
      pick('KeyC');
      appStore.设置按下(1.5);
    });
    // A travel setter leaves advanced keys alone, so the binding goes by its own way.
    await keyboard.edit(() => appStore.get高级键设置byKeyCode('KeyC')!.removeKeyBindings());

    expect(await cell('KeyA')).toEqual([0, 30, 0, 0]);
    expect(await magnetic('KeyA')).toMatchObject({ mode: 0, deadZone: 30, topDeadZone: 30 });
    for (const key of ['KeyB', 'KeyC']) {
      expect(await cells(key)).toEqual([own(key), ...Array(3).fill([0, 0, 0, 0])]);
      expect(await magnetic(key)).toMatchObject({ mode: 0, travel: 200, liftTravel: 250 });
    }
    await keyboard.expectAgreement();
  });
});

describe('pairs', () => {
  const isPair = async (a: string, b: string) => {
    const [first, second] = [await keyboard.holds(a), await keyboard.holds(b)];
    expect([first.magnetic.mode, second.magnetic.mode]).toEqual([7, 7]);
    expect([first.magnetic.partner, second.magnetic.partner]).toEqual([second.position, first.position]);
  };

  test('two plain keys, bound and parted', async () => {
    keyboard.forgetReports();
    await keyboard.edit(() => pair('KeyA', 'KeyD'));
    expect(await keyboard.writes()).toHaveLength(4);
    await isPair('KeyA', 'KeyD');
    await keyboard.expectAgreement();
    await keyboard.edit(() => appStore.resetSnapKey('KeyD', 'KeyA'));
    expect([(await magnetic('KeyA')).mode, (await magnetic('KeyD')).mode]).toEqual([0, 0]);
    await keyboard.expectAgreement();
  });

  test('a pair takes the place of whatever its keys did, old partners included', async () => {
    await keyboard.edit(() => bindDynamicKeystroke('KeyA', 'KeyW', 'KeyX', 'KeyY', 'KeyZ'));
    await keyboard.edit(() => pair('KeyD', 'KeyF'));
    await keyboard.edit(() => pair('KeyA', 'KeyD'));
    await isPair('KeyA', 'KeyD');
    expect((await magnetic('KeyF')).mode).toBe(0);
    expect(await cells('KeyA')).toEqual([own('KeyA'), ...Array(3).fill([0, 0, 0, 0])]);
    await keyboard.expectAgreement();

    await keyboard.edit(() => bindHoldTap('KeyG', 'KeyW', 'KeyX'));
    await keyboard.edit(() => pair('KeyF', 'KeyG'));
    await isPair('KeyF', 'KeyG');
    await isPair('KeyA', 'KeyD');
    expect(await cell('KeyG')).toEqual(own('KeyG'));
    await keyboard.expectAgreement();
  });

  test.each(['snap', '磁轴修改', '配置修改'] as const)(
    'with a key that the board lacks are not made, by "%s"',
    async (type) => {
      await keyboard.edit(() => {
        const wishes = keyboard.wj.wishesFor(['KeyA'], { partner: identify('Numpad5')! });
        keyboard.wj.postKeyEdit({ type, keys: type === '配置修改' ? [] : ['KeyA', 'KeyB'], wishes });
      });
      expect(desk.toasts).toEqual(['写入失败']);
      expect((await magnetic('KeyA')).mode).toBe(0);
      expect(keyboard.shownKeys().pairs).toEqual([]);
      await keyboard.expectAgreement();
    },
  );

  test('a remapped key keeps its partner, a disabled one sets it free', async () => {
    await keyboard.edit(() => pair('KeyA', 'KeyD'));
    await keyboard.edit(() => bindCombination('KeyA', 'Digit1'));
    await isPair('KeyA', 'KeyD');
    await keyboard.edit(() => disable('KeyD'));
    expect([(await magnetic('KeyA')).mode, (await magnetic('KeyD')).mode]).toEqual([0, 0]);
    expect([await cell('KeyA'), await cell('KeyD')]).toEqual([
      [0, 30, 0, 0],
      [0, 0, 0, 0],
    ]);
    await keyboard.expectAgreement();
  });
});

describe('travels', () => {
  const setTravel = (mm: number, ...keys: string[]) =>
    keyboard.edit(() => {
      pick(...keys);
      appStore.设置按下(mm);
    });

  test('of one key and of several, in any order', async () => {
    await setTravel(1.15, 'KeyA', 'KeyB');
    await setTravel(0.57, 'KeyA');
    await setTravel(1.15, 'KeyA', 'KeyB');
    expect([(await magnetic('KeyA')).travel, (await magnetic('KeyB')).travel]).toEqual([115, 115]);
    await setTravel(3.21, 'KeyB');
    expect([(await magnetic('KeyA')).travel, (await magnetic('KeyB')).travel]).toEqual([115, 321]);
    await keyboard.expectAgreement();
  });

  test('a single value is a single command, and none when it stays', async () => {
    keyboard.forgetReports();
    await setTravel(1.5, 'KeyA');
    expect((await keyboard.writes()).map((bytes) => bytes.slice(0, 4))).toEqual([[101, 0, 0, 9]]);
    keyboard.forgetReports();
    await setTravel(1.5, 'KeyA');
    expect(await keyboard.commands()).toEqual([]);
  });

  test('an advanced key keeps those that rest when the whole layer is written', async () => {
    const others = ['KeyQ', 'KeyE', 'KeyR', 'KeyT', 'KeyY', 'KeyU', 'KeyI'];
    await setTravel(0.5, 'KeyW', ...others);
    await keyboard.edit(() => bindHoldTap('KeyW', 'KeyA', 'KeyB'));
    const { liftTravel, deadZone, topDeadZone } = await magnetic('KeyW');
    const travels = { travel: 50, liftTravel, deadZone, topDeadZone };
    await keyboard.readAgain();
    await setTravel(1, ...others);
    expect(await magnetic('KeyW')).toMatchObject({ ...travels, mode: 3 });
    await keyboard.expectAgreement();
  });

  test('a dead zone is offered and shown no deeper than the keyboard can hold it', async () => {
    const older = await desk.plug({ id: 985 });
    const { state_行程设置: state } = appStore;
    expect(state.死区最大值).toBe(3.9);
    pick('KeyA');
    await older.edit(() => appStore.设置死区(4));
    await older.expectAgreement();
  });

  test('rapid trigger, dead zones and switch types', async () => {
    await keyboard.edit(() => {
      pick('KeyA');
      appStore.设置RT(true);
      appStore.设置rt按下(0.25);
      appStore.设置死区(0.4);
      appStore.设置顶部死区(0.2);
      appStore.轴体设置_当前选中轴体 = '磁玉';
      appStore.保存轴体设置();
    });
    expect(await magnetic('KeyA')).toMatchObject({
      mode: 128,
      firePressTravel: 25,
      deadZone: 40,
      topDeadZone: 20,
      switchType: 1,
    });
    await keyboard.expectAgreement();
  });
});

test('several keys are restored with their remaps and advanced functions; the others keep theirs', async () => {
  await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
  await keyboard.edit(() => bindHoldTap('KeyD', 'KeyX', 'KeyY'));
  await keyboard.edit(() => bindCombination('KeyF', 'KeyB'));
  await keyboard.edit(() => restore('KeyA', 'KeyS'));
  expect([await cell('KeyA'), await cell('KeyF')]).toEqual([own('KeyA'), [0, 5, 0, 0]]);
  expect((await magnetic('KeyD')).mode).toBe(3);
  await keyboard.expectAgreement();
});

test('every layer keeps its own, and a known layer is shown without a question', async () => {
  await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
  const turnTo = async (layer: number) => {
    appStore.板载 = layer;
    await keyboard.pass();
    await keyboard.pass();
  };
  await turnTo(2);
  expect((await keyboard.state()).profile).toBe(2);
  expect(keyboard.shownKeys().remaps).toEqual([{ profile: 2, configs: [] }]);
  await keyboard.edit(() => bindDynamicKeystroke('KeyA', 'KeyW', 'KeyX', 'KeyY', 'KeyZ'));
  await keyboard.edit(() => {
    pick('KeyB', 'KeyC');
    appStore.设置按下(1);
  });
  const { layers, magnetic: modes } = await keyboard.state();
  expect(layers[2]![3]![factory.keyNames.indexOf('KeyA')]).toEqual([0, 29, 0, 0]);
  expect(modes[2]!.travel[factory.keyNames.indexOf('KeyC')]).toBe(100);
  expect(modes[0]).toEqual(factory.magnetic[0]);
  await keyboard.expectAgreement();

  await turnTo(0);
  keyboard.forgetReports();
  await turnTo(2);
  expect((await keyboard.commands()).map(([command]) => command)).toEqual([4]);
  await keyboard.expectAgreement();
});

test('an advanced key that is made anew on a layer seen for the first time keeps no old action', async () => {
  const turnTo = async (layer: number) => {
    appStore.板载 = layer;
    await keyboard.isAtRest();
  };
  await turnTo(1);
  await keyboard.edit(() => bindDynamicKeystroke('KeyA', 'KeyW', 'KeyX', 'KeyY', 'KeyZ'));
  // The keyboard still has the last two.
  await keyboard.edit(() => bindHoldTap('KeyA', 'KeyB', 'KeyC'));
  await turnTo(0);
  await keyboard.pullOut();
  await keyboard.forgetVisit();
  await keyboard.plugIn();
  await keyboard.isAtRest();
  await keyboard.isWhollyRead();

  await turnTo(1);
  await keyboard.edit(() => bindDynamicKeystroke('KeyA', 'KeyW', 'KeyX'));
  const { layers } = await keyboard.state();
  const actions = layers[1]!.map((subLayer) => subLayer[factory.keyNames.indexOf('KeyA')]);
  expect(actions).toEqual([26, 27, 0, 0].map((code) => [0, code, 0, 0]));
});

test('a layer still shows the switch types that the keyboard has there after a visit to another layer', async () => {
  await keyboard.edit(() => {
    pick('KeyA');
    appStore.轴体设置_当前选中轴体 = '磁玉';
    appStore.保存轴体设置();
  });
  for (const layer of [1, 0]) {
    appStore.板载 = layer;
    await keyboard.isAtRest();
  }
  await keyboard.expectAgreement();
});

test('a whole configuration is applied, and one with too many macros is not', async () => {
  const { wj } = keyboard;
  await keyboard.edit(() => bindCombination('KeyZ', 'KeyB'));
  // A configuration takes the place of all records before its one edit is posted.
  await keyboard.edit(() => {
    wj.KB改键设置.所有改键信息[0]!.configs = [];
    bindCombination('KeyA', 'KeyB');
    bindMacro('KeyC');
    bindHoldTap('KeyD', 'KeyX', 'KeyY');
    pair('KeyF', 'KeyG');
    asConfiguration();
  });
  expect([await cell('KeyA'), await cell('KeyC'), await cell('KeyZ')]).toEqual([
    [0, 5, 0, 0],
    [9, 0, 0, 0],
    own('KeyZ'),
  ]);
  expect([(await magnetic('KeyD')).mode, (await magnetic('KeyF')).mode]).toEqual([3, 7]);
  expect((await cells('KeyD'))[1]).toEqual([0, 28, 0, 0]);
  await keyboard.expectAgreement();

  const before = keyboard.shownKeys();
  await keyboard.edit(() => {
    for (const name of factory.keyNames.filter(Boolean).slice(0, 60)) bindMacro(name);
    asConfiguration();
  });
  expect(desk.toasts).toEqual(['写入失败']);
  expect(keyboard.shownKeys()).toEqual(before);
});

test('a whole Fn configuration is applied, but for actions that nobody knows', async () => {
  const fnCell = async (key: string) => (await keyboard.holds(key)).fnCells.win[0];
  const before = await fnCell('F3');
  await keyboard.edit(() => {
    onFnLayer(() => {
      bindCombination('F1', 'KeyB');
      bindMacro('F2');
      appStore.addConfig({ type: 'ConfigUnknown', ...identify('F3')!, value: [255, 255, 255, 255] });
    });
    keyboard.wj.dropKeyEdits();
    keyboard.wj.按键修改动作 = { type: 'fn配置修改', keys: [] };
  });
  expect(await fnCell('F3')).toEqual(before);
  expect([await fnCell('F1'), await fnCell('F2')]).toEqual([
    [0, 5, 0, 0],
    [9, 0, 0, 0],
  ]);
  await keyboard.expectAgreement();
});

describe('without magnetic switches', () => {
  const row = getSupportDevById(2116)!;
  const { magnetism, other } = row;

  beforeEach(async () => {
    await desk.clear();
    Object.assign(row, { magnetism: false, other: { noMagneticSwitch: true } });
    keyboard = await desk.plug();
  });
  afterEach(() => {
    Object.assign(row, { magnetism, other });
  });
  /** The pages make travel records on these boards too, which no keyboard knows. */
  async function expectSameRemaps() {
    const { remaps } = keyboard.shownKeys();
    await keyboard.readAgain();
    expect(keyboard.shownKeys().remaps).toEqual(remaps);
  }

  test('pairs are remaps: a new one frees the old partner first, then comes its second key', async () => {
    await keyboard.edit(() => pair('KeyA', 'KeyB'));
    await keyboard.pass();
    keyboard.forgetReports();
    await keyboard.edit(() => pair('KeyA', 'KeyC'));
    const position = (key: string) => factory.keyNames.indexOf(key);
    expect((await keyboard.writes()).map(([command, , at]) => [command, at])).toEqual([
      [10, position('KeyB')],
      [10, position('KeyC')],
      [10, position('KeyA')],
    ]);
    expect([await cell('KeyA'), await cell('KeyB'), await cell('KeyC')]).toEqual([
      [22, 1, 4, 0],
      own('KeyB'),
      [22, 1, 6, 0],
    ]);
    await expectSameRemaps();
    expect(appStore.高级键_当前绑定项).toMatchObject([{ type: 'SnapKey', originalKeys: ['KeyA', 'KeyC'] }]);
    await keyboard.edit(() => restore('KeyC'));
    expect((await keyboard.state()).layers[0]![0]).toEqual(factory.layers[0]![0]);
    await expectSameRemaps();
  });

  const [a, c] = [identify('KeyA')!, identify('KeyC')!];
  const half = (key: typeof a): KeyConfig => ({
    type: 'ConfigSnap',
    ...key,
    number: 1,
    keyCode: key.original,
  });
  const toB: KeyConfig = { type: 'combo', ...a, skey: 0, key: 5, key2: 0 };
  test.each<[type: KeyEditType, keys: string[], records: KeyConfig[], cellOfA: number[]]>([
    ['改键', ['KeyA', 'KeyC'], [half(a), half(c)], [22, 1, 4, 0]],
    ['改键', ['KeyA'], [toB], [0, 0, 5, 0]],
    ['恢复按键', ['KeyA'], [], [0, 0, 4, 0]],
  ])(
    '"%s" of %j that says nothing more ends the pair that was there',
    async (type, keys, records, cellOfA) => {
      await keyboard.edit(() => pair('KeyA', 'KeyB'));
      await keyboard.edit(() => {
        keyboard.wj.KB改键设置.所有改键信息[0]!.configs = records;
        keyboard.wj.按键修改动作 = { type, keys };
      });
      expect([await cell('KeyA'), await cell('KeyB')]).toEqual([cellOfA, own('KeyB')]);
      await expectSameRemaps();
    },
  );

  test('seven pairs come back as pairs, also those that have the cells of recoil control', async () => {
    const partners = { KeyQ: 'KeyA', KeyW: 'KeyS', KeyE: 'KeyD', KeyR: 'KeyF', KeyT: 'KeyG', KeyY: 'KeyH' };
    for (const [one, other] of Object.entries({ ...partners, KeyU: 'KeyJ' }))
      await keyboard.edit(() => pair(one, other));
    expect([await cell('KeyT'), await cell('KeyU')]).toEqual([
      [22, 4, 23, 0],
      [22, 6, 24, 0],
    ]);
    await expectSameRemaps();
    expect(appStore.高级键_当前绑定项.map(({ type }) => type)).toEqual(Array(7).fill('SnapKey'));
  });

  test('a key keeps its remap when it cannot be paired with one that the board lacks', async () => {
    await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
    await keyboard.edit(() => pair('KeyA', 'Numpad5'));
    expect(desk.toasts).toEqual(['写入失败']);
    expect(await cell('KeyA')).toEqual([0, 5, 0, 0]);
    await expectSameRemaps();
  });

  test('hold or tap is one remap, and several keys go home together', async () => {
    await keyboard.edit(() => bindHoldTap('CapsLock', 'ControlLeft', 'Escape'));
    await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
    expect(await cell('CapsLock')).toEqual([24, 41, 224, 15]);
    await expectSameRemaps();
    await keyboard.edit(() => restore('CapsLock', 'KeyA'));
    expect((await keyboard.state()).layers[0]![0]).toEqual(factory.layers[0]![0]);
    await expectSameRemaps();
  });
});
