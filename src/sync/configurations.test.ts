/*
 * Saves the keys of a layer as a configuration and applies it again, undisturbed and under
 * trouble. `works` is the list that the mocked store reads and fills; `work` replaces it with one
 * handmade record, 'made'. `handleWriteConfig` leaves a configuration waiting, so `apply` also
 * waits until the edit is done and has its outcome told; tests that cut in between call it
 * directly. The keyboard, the pages and the toasts are then compared with what was there before. A
 * refused or interrupted configuration must leave the former keys, while single edits beside it
 * are still finished.
 */
import { afterAll, afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import type { KeyboardState } from '../../tests/support/driver_service';
import { inTurn } from '../common';
import type { KeyboardDevice } from '../devices';
import { CheckSumType, DriverClient, type ImageLikeItem, ItemStore } from '../driver_link';
import { appStore, type ConfigRecord, encodeConfigRecord, tellEndedConfigurations } from '../store';
import { inTrouble, placesIn } from './testing/broken_roads';
import { Desk, soon } from './testing/desk';
import type { DeviceOnDesk } from './testing/device_on_desk';
import { differences } from './testing/differences';
import { travel } from './testing/edits';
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
  typing,
} from './testing/user';

vi.mock('../common/sleep', () => import('./testing/fast_sleep'));

const desk = Desk.start({ layers: 2 });
/**
 * `apply` and `reset` wait for whichever device is here, so a test that plugs in another one has
 * to assign it.
 */
let keyboard: DeviceOnDesk;
let works: ImageLikeItem[];

beforeEach(async () => {
  works = [];
  // The mocks read `works` at each call, so a test may also replace the whole array.
  vi.spyOn(ItemStore, 'getAllItems').mockImplementation(async () => works);
  vi.spyOn(ItemStore, 'saveItemToDb').mockImplementation(async (item) => works.push(item) > 0);
  keyboard = await desk.plugKnown();
});
afterEach(async () => {
  tellEndedConfigurations();
  await desk.clear();
});
afterAll(() => desk.stop());

async function apply(id = appStore.localConfigId): Promise<void> {
  desk.toasts.length = 0;
  await appStore.handleWriteConfig(id);
  await keyboard.isEditDone();
  tellEndedConfigurations();
}
async function save(layer = 0, isFn = false): Promise<void> {
  appStore.layerToShare = layer;
  await appStore.handleSaveConfig('A', isFn);
}
async function reset(): Promise<void> {
  keyboard.wj.恢复默认状态事件 = 'start_开始调用';
  // The program itself puts the event to 'none_调用结束' when the reset has ended; the keyboard may
  // still be busy then, hence the second wait.
  await soon(() => expect(keyboard.wj.恢复默认状态事件).toBe('none_调用结束'));
  await keyboard.isAtRest();
}
/** An advanced key has no use for a lift travel, and no keyboard tells it. */
function inUse(state: KeyboardState): KeyboardState {
  for (const { mode, liftTravel } of state.magnetic) {
    mode.forEach((code, position) => {
      // Dynamic keystrokes have mode 2 and hold or tap mode 3. A paired key has mode 7, so its
      // lift travel stays in the comparison. The state is changed in place.
      if (code >= 2 && code <= 5) liftTravel[position] = 0;
    });
  }
  return state;
}
async function work(record: ConfigRecord): Promise<void> {
  works = [
    {
      id: 'made',
      title: '',
      screen_type: 'config',
      create_at: 1,
      company: '',
      width: 1,
      height: 1,
      data: await encodeConfigRecord(record),
    },
  ];
}

async function giveKeysFunctions(): Promise<void> {
  // Keys with several kinds of function, so that a configuration has to carry them all. KeyD is
  // paired first and gets its travel afterwards, so it has both.
  const steps = [
    () => bindCombination('KeyZ', 'ControlLeft', 'KeyC'),
    () => disable('CapsLock'),
    () => bindMacro('KeyM', 3),
    () => bindMacro('KeyN', 2),
    () => bindDynamicKeystroke('KeyA', 'KeyB', 'KeyC'),
    () => bindHoldTap('KeyS', 'ControlLeft', 'Escape'),
    () => bindToggle('KeyQ', 'KeyW', '长按'),
    () => pair('KeyD', 'KeyF'),
    () => {
      pick('KeyD', 'KeyG');
      appStore.设置按下(1.2);
    },
    () => {
      pick('KeyH');
      appStore.设置rt按下(0.4);
    },
  ];
  for (const step of steps) await keyboard.edit(step);
}

test('a saved layer comes back whole after a reset', async () => {
  await giveKeysFunctions();
  await comesBack();
});

async function comesBack(): Promise<void> {
  const before = await keyboard.memory();
  await save();
  expect(desk.toasts).toEqual(['保存配置成功']);
  await reset();
  // Without this, a reset that did nothing would let the test pass.
  expect(await keyboard.memory()).not.toEqual(before);
  await apply();
  expect(desk.toasts).toEqual(['写入成功']);
  expect(await keyboard.memory()).toEqual(before);
  await keyboard.expectAgreement();
}

test('a report rate that is chosen while a configuration waits stands', async () => {
  const [highest, , other] = appStore.reportRateOptionList;
  await work({ value: [], reportRate: highest! });
  const rates: number[] = [];
  // The first round chooses nothing and gets the highest rate from the configuration. In the
  // second the choice is made after the configuration began to wait, and the later one wins.
  for (const chosen of [undefined, other]) {
    await appStore.handleWriteConfig('made');
    if (chosen) appStore.chooseReportRate(chosen);
    await keyboard.isEditDone();
    await keyboard.isAtRest();
    await keyboard.readAgain();
    rates.push(keyboard.wj.其他设置.reportRate);
  }
  expect(rates).toEqual([highest, other]);
});

test('a key whose macro is still to be recorded keeps no layer from being saved', async () => {
  await keyboard.edit(() => bindMacro('KeyM', 0));
  await keyboard.edit(() => bindMacro('KeyN', 2));
  await comesBack();
});

test('a key that plays a slot which there is not keeps no layer from being applied', async () => {
  const { keyNames } = await keyboard.state();
  // A key write for KeyM. The last three numbers begin its cell, where 9 means a macro and 200 is
  // the slot, more than there are. It is sent past the program, which learns of it by `readAgain`.
  const cell = [10, 0, keyNames.indexOf('KeyM'), 0, 0, 1, 0, 0, 9, 0, 200];
  await DriverClient.sendRawMsg(
    [...cell, ...Array(64 - cell.length).fill(0)],
    keyboard.path,
    CheckSumType.Bit7,
  );
  await keyboard.readAgain();
  await save();
  await apply();
  expect(desk.toasts).toEqual(['写入成功']);
});

test.each([
  ['dynamic keystroke', 0, () => bindDynamicKeystroke('KeyW', 'KeyA', 'KeyB')],
  ['dynamic keystroke', 1, () => bindDynamicKeystroke('KeyW', 'KeyA', 'KeyB')],
  ['hold or tap', 1, () => bindHoldTap('KeyW', 'ControlLeft', 'Escape')],
  ['toggle', 0, () => bindToggle('KeyW', 'KeyA', '连点')],
])(
  'a %s with the factory cell of its key on sub-layer %i still types that key',
  async (_, subLayer, bind) => {
    await keyboard.edit(bind);
    // 26 is the code of W, so this is the cell that KeyW has when nothing is set.
    const itself = { type: 'combo', original: 26, index: 0, skey: 0, key: 26, key2: 0 } as const;
    await (keyboard.served.dev as KeyboardDevice).setKeyConfigSimple(itself, 0, subLayer, true);
    expect((await keyboard.holds('KeyW')).cells[subLayer]).toEqual([0, 0, 26, 0]);
    await keyboard.readAgain();
    await comesBack();
  },
);

test.each([
  ['', false],
  [', also when the way back is refused once', true],
])('another layer is saved with its travels, while the pages stay where they are%s', async (_, isRefused) => {
  // The functions go to layer 1, and the pages are back at layer 0 before that layer is saved.
  appStore.板载 = 1;
  await keyboard.pass();
  await giveKeysFunctions();
  const before = await keyboard.state();
  appStore.板载 = 0;
  await keyboard.pass();
  await keyboard.readAgain();
  await keyboard.isWhollyRead();

  // One report of this command passes, the way to layer 1, and the next one, the way back, is
  // refused.
  if (isRefused) await keyboard.control.fail({ how: 'refused', command: [4], after: 1 }, keyboard.path);
  await save(1);
  await keyboard.isAtRest();
  expect([desk.toasts, appStore.板载, (await keyboard.state()).profile]).toEqual([['保存配置成功'], 0, 0]);
  await apply();
  const { layers, magnetic } = inUse(await keyboard.state());
  // The macros of the other layer keep their slots.
  const withoutSlots = (cells: number[][][]) =>
    cells.map((layer) => layer.map((cell) => (cell[0] === 9 ? cell.slice(0, 2) : cell)));
  // Layer 0 now holds what layer 1 held. Macro cells count by their first two numbers, so [9, 0,
  // 2, 0] equals [9, 0, 5, 0].
  expect(withoutSlots(layers[0]!)).toEqual(withoutSlots(before.layers[1]!));
  expect(magnetic[0]).toEqual(inUse(before).magnetic[1]);
});

test('an Fn layer is saved as the user chose it, and touches nothing else', async () => {
  await keyboard.edit(() => pair('KeyD', 'KeyF'));
  await keyboard.edit(() => onFnLayer(() => bindCombination('F1', 'KeyB')));
  await keyboard.edit(() => onFnLayer(() => bindMacro('F2')));
  const before = await keyboard.state();
  await save(0, true);
  // Both Fn keys lose their functions, so only the configuration can bring them back. The pair on
  // the key layer shows in the last comparison that nothing else was touched.
  await keyboard.edit(() => {
    pick('F1', 'F2');
    onFnLayer(() => appStore.恢复按键_Fn层设置页());
  });
  await apply();
  expect(desk.toasts).toEqual(['写入成功']);
  expect(await keyboard.state()).toEqual(before);
});

describe('a configuration that does not arrive changes nothing', () => {
  const remap = (original: number) =>
    ({ type: 'combo', original, index: 0, skey: 0, key: 5, key2: 0 }) as const;

  // The values start with remap(4), which the keyboard could take. It must not arrive either: the
  // configuration is judged as a whole before the first write, as the empty list of writes shows.
  test.each([
    {
      why: 'has a key that the keyboard lacks',
      value: [remap(4), remap(0x5d)],
      told: '当前设备缺少所需的按键或功能',
    },
    {
      why: 'has a macro that is too long',
      value: [
        remap(4),
        {
          type: 'ConfigMacro',
          original: 6,
          index: 0,
          macroType: 'repeat_times',
          repeatCount: 1,
          macro: typing(100),
        } as const,
      ],
      told: '宏过长与当前设备不匹配',
    },
    {
      why: 'has an unknown function',
      value: [remap(4), { type: 'ConfigFunction', original: 6, index: 0, key: 'x' } as const],
      told: '加载失败',
    },
  ])('when it $why', async ({ value, told }) => {
    await giveKeysFunctions();
    const before = [await keyboard.state(), keyboard.shownKeys()];
    await keyboard.forgetReports();
    await work({ value });
    await apply('made');
    expect(desk.toasts).toEqual([told]);
    expect([await keyboard.state(), keyboard.shownKeys()]).toEqual(before);
    expect(await keyboard.writes()).toEqual([]);
  });

  test('when the keyboard refuses its travels: the former keys come back', async () => {
    await save();
    await giveKeysFunctions();
    const before = [await keyboard.state(), keyboard.shownKeys()];
    // Only the travels are refused, so the keys themselves get through and have to be taken back.
    await keyboard.control.fail({ how: 'refused', command: [101], times: 1000 }, keyboard.path);
    await apply();
    expect(desk.toasts).toEqual(['写入失败']);
    await keyboard.control.heal(keyboard.path);
    expect([await keyboard.state(), keyboard.shownKeys()]).toEqual(before);
  });

  test('when the cable is pulled: it is told, and not finished behind the back of the user', async () => {
    await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
    await save();
    await reset();
    await keyboard.control.fail({ how: 'refused', command: [10], times: 1000 }, keyboard.path);
    desk.toasts.length = 0;
    await appStore.handleWriteConfig(appStore.localConfigId);
    await keyboard.pullOut();
    await soon(() => expect(keyboard.wj.isOnline).toBe(false));
    tellEndedConfigurations();
    expect(desk.toasts).toEqual(['写入失败']);
    await keyboard.control.heal(keyboard.path);
    await keyboard.plugIn();
    await keyboard.isAtRest();
    expect(keyboard.shownKeys().remaps[0]!.configs).toEqual([]);
    await keyboard.expectAgreement();
  });
});

const [keyWrite, macroWrite] = [10, 11];

/** As while a screen is written. Gives what lets them go on. */
const holdPasses = () =>
  new Promise<() => void>((hold) => {
    // When the turn begins, `hold` runs as the executor of the inner promise and so receives its
    // resolver, which becomes the outcome of the outer promise. Awaiting `holdPasses` therefore
    // waits until the passes are really held, and calling what it gives ends that turn. A test
    // that never calls it would leave the passes at this path waiting.
    void inTurn(`passes at ${keyboard.path}`, () => new Promise<void>(hold));
  });

test('one of an Fn layer leaves the keys that it does not name as they were set before, also when both wait', async () => {
  const remap = (original: number) =>
    ({ type: 'combo', original, index: 0, skey: 0, key: 5, key2: 0 }) as const;
  const goOn = await holdPasses();
  onFnLayer(() => bindCombination('KeyA', 'KeyZ'));
  for (const original of [5, 6]) {
    await work({ fn: true, value: [remap(original)] });
    await appStore.handleWriteConfig('made');
  }
  goOn();
  await keyboard.isEditDone();
  const held = await Promise.all(['KeyA', 'KeyB', 'KeyC'].map(keyboard.holds));
  // 29 is Z, set on the page, and 5 is the B of the configurations. A page combination has its key
  // in the second number, a remap with skey 0 in the third.
  expect(held.map(({ fnCells }) => fnCells.win[0])).toEqual([
    [0, 29, 0, 0],
    [0, 0, 5, 0],
    [0, 0, 5, 0],
  ]);
});

test.each(['pulled', 'reloaded'] as const)(
  'one that waits is not finished when its keyboard is %s, but the edits beside it are',
  async (how) => {
    await work({ value: [{ type: 'forbidden', original: 6, index: 0 }] });
    const goOn = await holdPasses();
    disable('KeyA');
    await appStore.handleWriteConfig('made');
    bindCombination('KeyB', 'KeyZ');
    // Not awaited yet: the passes are still held and may go on only when the keyboard counts as
    // gone.
    const hasLeft = how === 'pulled' ? keyboard.pullOut() : keyboard.reloadPage();
    await soon(() => expect(keyboard.wj.isOnline).toBe(false));
    goOn();
    await hasLeft;
    if (how === 'pulled') await keyboard.plugIn();
    await keyboard.isAtRest();
    const held = await Promise.all(['KeyA', 'KeyB', 'KeyC'].map(keyboard.holds));
    // KeyA is disabled and KeyB types Z, as edited before and after the configuration; KeyC keeps
    // its own 6, though the configuration would have disabled it.
    expect(held.map(({ cells }) => cells[0])).toEqual([
      [0, 0, 0, 0],
      [0, 29, 0, 0],
      [0, 0, 6, 0],
    ]);
  },
);

test('one that was refused takes no edit beside it along', async () => {
  // This keyboard has no key 0x5d, so the configuration is refused between an edit before it and
  // one after it.
  const unfit = [{ type: 'combo', original: 0x5d, index: 0, skey: 0, key: 5, key2: 0 }] as const;
  const goOn = await holdPasses();
  for (const fn of [false, true]) {
    const edit = (change: () => void) => (fn ? onFnLayer(change) : change());
    edit(() => bindCombination('KeyA', 'KeyZ'));
    await work({ fn, value: [...unfit] });
    await appStore.handleWriteConfig('made');
    edit(() => bindCombination('KeyB', 'KeyZ'));
  }
  goOn();
  await keyboard.isEditDone();
  const held = await Promise.all(['KeyA', 'KeyB'].map(keyboard.holds));
  const isTyped = held.flatMap(({ cells, fnCells }) => [cells[0], fnCells.win[0]]);
  expect(isTyped).toEqual(Array(4).fill([0, 29, 0, 0]));
});

test('macros in most slots give way to others', async () => {
  // The keys 4 to 33 get a macro each. The second round brings thirty other macros while those of
  // the first still fill their slots, so slots have to be freed on the way.
  for (const times of [1, 2]) {
    const macros = Array.from({ length: 30 }, (_, key) => ({
      ...({ type: 'ConfigMacro', original: 4 + key, index: 0 } as const),
      ...({ macroType: 'repeat_times', repeatCount: 1, macro: typing(times) } as const),
    }));
    await work({ value: macros });
    await apply('made');
    expect(desk.toasts).toEqual(['写入成功']);
    await keyboard.expectAgreement();
  }
});

test('an advanced key that is half done is finished, though a configuration waits behind it', async () => {
  await work({ value: [] });
  // With the travels refused and more than two writes sent, the advanced key is begun but not
  // complete when the cable goes.
  await keyboard.control.fail({ how: 'refused', command: [101], times: 1000 }, keyboard.path);
  bindDynamicKeystroke('KeyA', 'KeyB', 'KeyC');
  await soon(async () => expect((await keyboard.writes()).length).toBeGreaterThan(2));
  await appStore.handleWriteConfig('made');
  await keyboard.pullOut();
  await soon(() => expect(keyboard.wj.isOnline).toBe(false));
  await keyboard.control.heal(keyboard.path);
  await keyboard.plugIn();
  await keyboard.isAtRest();
  const { cells, magnetic } = await keyboard.holds('KeyA');
  // Mode 2 and the B on the first sub-layer are both there; the empty configuration behind them,
  // which would have cleared them, was dropped.
  expect([magnetic.mode, cells[0]]).toEqual([2, [0, 5, 0, 0]]);
});

describe('one that is cut off at any report leaves the keyboard as it was', () => {
  const changeFnKeys = async () => {
    await keyboard.edit(() => onFnLayer(() => bindCombination('F1', 'KeyB')));
    await keyboard.edit(() => onFnLayer(() => bindMacro('F2', 3)));
  };
  /** Which a key of the former layer must never play. */
  const otherMacros = async (isFn: boolean) => {
    for (const [key, times] of [
      ['F3', 5],
      ['F4', 6],
    ] as const) {
      const bind = () => bindMacro(key, times);
      await keyboard.edit(() => (isFn ? onFnLayer(bind) : bind()));
    }
  };

  test.each([
    ['pulled', 'key', giveKeysFunctions],
    ['reloaded', 'key', giveKeysFunctions],
    ['reloaded', 'Fn', changeFnKeys],
  ] as const)('%s, of a %s layer', async (how, layer, change) => {
    // Two configurations come out of this: `other` with the macros of F3 and F4, and `full` with
    // the changed keys, saved after a reset between them.
    await otherMacros(layer === 'Fn');
    await save(0, layer === 'Fn');
    await reset();
    await change();
    await save(0, layer === 'Fn');
    const [other, full] = works.map(({ id }) => id) as [string, string];
    await apply(other);
    await apply(full);
    await keyboard.isAtRest();
    const before = [await keyboard.memory(), keyboard.shownKeys()];
    await keyboard.forgetReports();
    await apply(other);
    // Behind it the slots of former macros are emptied.
    const isOfKeys = (report: number[]) => keyboard.isWrite(report) && report[0] !== macroWrite;
    const commands = await keyboard.commands();
    const reports = commands.slice(0, commands.findLastIndex(isOfKeys) + 1);
    await apply(full);
    await keyboard.isAtRest();
    // Every fourth place is tried, beginning with the second: turns 1, 5, 9 and so on.
    for (const place of placesIn(reports).filter((_, turn) => turn % 4 === 1)) {
      await inTrouble(keyboard, how, [place, reports], () => appStore.handleWriteConfig(other));
      expect([await keyboard.memory(), keyboard.shownKeys()], `at report ${place}`).toEqual(before);
    }
  });

  // The first computer is cut off while it clears the macro of KeyA. A second one, which knows
  // nothing of that, gives KeyZ in layer 1 a macro. Back at the first, the former macro of KeyA
  // has to return without overwriting that of KeyZ.
  test('and no key gets its former macro in a slot that another one has got at another computer', async () => {
    const leave = async () => {
      await keyboard.pullOut();
      await soon(() => expect(keyboard.wj.isOnline).toBe(false));
    };
    await keyboard.edit(() => bindMacro('KeyA', 3));
    const before = await keyboard.memory();
    await work({ value: [] });
    // Taken before the spy is set; read inside the mock it would be the mock itself.
    const { sendMsg } = DriverClient;
    let keyWrites = 0;
    const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
      // The first actions of all keys have arrived by then, and the others have not.
      if (report[0][0] === keyWrite && ++keyWrites === 12) await leave();
      return sendMsg(...report);
    });
    await appStore.handleWriteConfig('made');
    await soon(() => expect(keyboard.wj.isOnline).toBe(false));
    send.mockRestore();
    expect((await keyboard.holds('KeyA')).cells[0]).toEqual([0, 0, 4, 0]);
    const names = Array.from({ length: localStorage.length }, (_, place) => localStorage.key(place)!);
    // What the first computer has noted, put back later when the keyboard returns to it.
    const stored = names.map((name) => [name, localStorage.getItem(name)!] as const);

    await keyboard.forgetVisit();
    await keyboard.plugIn();
    await keyboard.isAtRest();
    appStore.chooseLayer(1);
    await keyboard.isAtRest();
    await keyboard.edit(() => bindMacro('KeyZ', 5));
    appStore.chooseLayer(0);
    await keyboard.isAtRest();
    const since = await keyboard.memory();
    await leave();

    await keyboard.forgetVisit();
    for (const [name, value] of stored) localStorage.setItem(name, value);
    await keyboard.plugIn();
    await keyboard.isAtRest();
    const [{ keyNames }, now] = [await keyboard.state(), await keyboard.memory()];
    const changed = [before, since].map((then) => Object.keys(differences(then, now, keyNames)));
    // Compared with the start only KeyZ is new, so KeyA has its macro back. Compared with the
    // visit to the second computer only KeyA differs, so the macro of KeyZ is whole.
    expect(changed).toEqual([['layers 1 0 KeyZ'], ['layers 0 0 KeyA']]);
  });

  test('and nothing of it comes back after a reset', async () => {
    await giveKeysFunctions();
    await save();
    await keyboard.control.fail({ how: 'refused', command: [10], times: 1000 }, keyboard.path);
    await apply();
    expect(desk.toasts).toEqual(['写入失败']);
    // After the refusal the former keys may still be waiting to be put back. The reset makes them
    // void, so the layer has to be empty once the keyboard takes writes again.
    keyboard.wj.恢复默认状态事件 = 'start_开始调用';
    await soon(() => expect(keyboard.wj.恢复默认状态事件).toBe('none_调用结束'));
    await keyboard.control.heal(keyboard.path);
    await keyboard.isAtRest();
    expect(keyboard.shownKeys().remaps[0]!.configs).toEqual([]);
  });

  test.each([
    ['it', () => appStore.handleWriteConfig(appStore.localConfigId)],
    ['an edit that is cut off', () => bindCombination('KeyZ', 'KeyX')],
  ])('%s leaves another one of its model alone, which stands in its place', async (_, change) => {
    await save();
    await keyboard.edit(() => bindCombination('KeyA', 'KeyB'));
    await keyboard.control.fail({ how: 'refused', command: [10], times: 1000 }, keyboard.path);
    await change();
    await soon(async () => expect((await keyboard.writes()).length).toBeGreaterThan(2));
    await keyboard.pullOut();
    await soon(() => expect(keyboard.wj.isOnline).toBe(false));

    const other = await desk.plug();
    await other.edit(() => disable('KeyC'));
    await other.pullOut();
    await soon(() => expect(other.wj.isOnline).toBe(false));
    // The note is kept by model and port. Copied to the port of the other keyboard, it is met by
    // one of the same model that holds other keys, and must not be followed there.
    const unfinished = localStorage.getItem(`unfinished_2116_${keyboard.path}`)!;
    localStorage.setItem(`unfinished_2116_${other.path}`, unfinished);
    await other.forgetReports();
    await other.plugIn();
    await other.isAtRest();
    expect(await other.writes()).toEqual([]);
    expect(other.shownKeys().remaps[0]!.configs).toMatchObject([{ type: 'forbidden', original: 6 }]);
  });
});

describe('an advanced key that came with a configuration has the travels that are shown', () => {
  test.each<[name: string, end: () => void]>([
    ['when it is restored', () => restore('KeyA')],
    ['when it is remapped', () => bindCombination('KeyA', 'KeyB')],
  ])('%s', async (_, end) => {
    await keyboard.edit(() => travel(1.5, 'KeyA'));
    await keyboard.edit(() => bindDynamicKeystroke('KeyA', 'KeyB', 'KeyC'));
    await save();
    await apply();
    await keyboard.edit(end);
    // 200 is not the 1.5 mm set before, which would be 150 or 300 steps, so that older travel does
    // not come back.
    expect((await keyboard.holds('KeyA')).magnetic).toMatchObject({ travel: 200, liftTravel: 250 });
    await keyboard.expectAgreement();
  });
});

test('a name that is taken gets the next number, whatever signs it has', async () => {
  const titles = ['A+(x)', 'A+(x)(5)', 'A+'];
  await work({ value: [] });
  const [made] = works as [ImageLikeItem];
  works = titles.map((title) => ({ ...made, title }));
  works.push({ ...made, title: 'B', screen_type: 'config_mouse' });
  for (const name of ['A+(x)', 'A+', 'A+', 'B']) await appStore.handleSaveConfig(name, true);
  // The highest number counts, so after (5) comes (6). "A+(x)" is no numbered form of "A+", which
  // therefore goes on with (2). B stays as it is because the one that exists is a mouse
  // configuration. The first four works are those put in above.
  expect(works.slice(4).map(({ title }) => title)).toEqual(['A+(x)(6)', 'A+(2)', 'A+(3)', 'B']);
});

test('a configuration fits other models that have its keys and its switches, and no others', async () => {
  await giveKeysFunctions();
  await save();
  // As it comes to somebody else.
  works = works.map((work) => ({ ...work, id: 'shared' }));
  keyboard = await desk.plug({ id: 2118 });
  await apply('shared');
  expect(desk.toasts).toEqual(['写入成功']);
  const { cells, magnetic } = await keyboard.holds('KeyS');
  expect([cells[0], magnetic.mode]).toEqual([[0, 224, 0, 0], 3]);

  keyboard = await desk.plug({ id: 2117 });
  await keyboard.forgetReports();
  await apply('shared');
  expect([desk.toasts, await keyboard.writes()]).toEqual([['当前设备缺少所需的按键或功能'], []]);
});
