/**
 * Plays random sequences of edits, each with events and troubles in between, and compares what is left with the same
 * edits made calmly. From the settings of its environment it takes
 *
 *     SEEDS=1000-1100           which sequences to play
 *     MODELS="985 2811"         on these keyboards alone
 *     WITHOUT="profile apply"   none of these steps
 *     SHORTEN=yes               leaves out of a sequence that fails all that it fails without
 *     STEPS="985 other: ..."    one sequence, as a failure prints it
 */
import { setTimeout as pause, setImmediate } from 'node:timers/promises';
import { afterAll, expect, test, vi } from 'vitest';
import type { Fault, KeyboardState } from '../../tests/support/driver_service';
import { asSoonAs } from '../../tests/support/soon';
import type { MacroEvent } from '../devices';
import { DriverClient, type ImageLikeItem, ItemStore, vendorMessages } from '../driver_link';
import { KeyCodeConverter } from '../keys';
import { appStore, isWindowLockedBy, replacesLayer, tellEndedConfigurations } from '../store';
import { beginNextPass } from './next_pass';
import { missTime } from './testing/broken_roads';
import { Desk } from './testing/desk';
import { differences } from './testing/differences';
import { travel } from './testing/edits';
import type { Owners } from './testing/kinds_of_edits';
import { MistakenKeyboard } from './testing/mistaken_keyboard';
import * as user from './testing/user';

vi.mock('../common/sleep', () => import('./testing/fast_sleep'));

const { env } = process;
const words = (text = '') => text.split(/[\s,]+/).filter(Boolean);

/** The last two are an older one with magnetic switches, and one without any. */
const models = [2116, 985, 2311, 2811];
const plain = 2811;
const chosenModels = words(env['MODELS']).map(Number);
const layers = 4;

// Steps are texts, so that a failure can be printed, cut and played again.

const pick = <Item>(random: () => number, items: readonly Item[]): Item =>
  items[Math.floor(random() * items.length)]!;
const keys = 'ADFGJKMRSZ'.split('').map((letter) => `Key${letter}`);
const otherKeys = [
  ...Array.from({ length: 12 }, (_, place) => `F${place + 1}`),
  ...Array.from({ length: 10 }, (_, place) => `Digit${place}`),
  ...'QWE'.split('').map((letter) => `Key${letter}`),
];

/** No two are alike, so that one which a key should not play is known for what it is. */
function macro(number: number): MacroEvent[] {
  const taps = [number % 26, Math.floor(number / 26) % 26, ...Array(number % 4 === 0 ? 30 : 0).fill(25)];
  return taps.flatMap((code): MacroEvent[] => [
    { type: 'keyboard', action: 'down', value: 4 + code },
    { type: 'delay', value: 5 },
    { type: 'keyboard', action: 'up', value: 4 + code },
    { type: 'delay', value: 5 },
  ]);
}
function play(key: string, number: string): void {
  user.pick(key);
  appStore.addConfig({
    type: 'ConfigMacro',
    original: KeyCodeConverter.htmlCodeMapHIDCode(key)!,
    index: 0,
    macroType: 'repeat_times',
    repeatCount: 1,
    macro: macro(Number(number)),
  });
}
const onKeys =
  (change: () => void) =>
  (...chosen: string[]) => {
    user.pick(...chosen);
    change();
  };
const onFn =
  (change: (...values: string[]) => void) =>
  (...values: string[]) =>
    user.onFnLayer(() => change(...values));

/** What a user does on the pages. */
const edits: Record<string, (...values: string[]) => unknown> = {
  remap: user.bindCombination,
  disable: user.disable,
  restore: user.restore,
  macro: play,
  macros(first, ...chosen) {
    for (const [place, key] of chosen.entries()) play(key, `${Number(first) + place}`);
  },
  hold: (key) => user.bindHoldTap(key!, 'KeyN', 'KeyO'),
  pair: user.pair,
  part: (key, partner) => appStore.resetSnapKey(key!, partner!),
  keystroke: (key) => user.bindDynamicKeystroke(key!, 'KeyW', 'KeyX', 'KeyY', 'KeyZ'),
  toggle: (key) => user.bindToggle(key!, 'KeyK', '连点'),
  travel: (millimetres, ...chosen) => travel(Number(millimetres), ...chosen),
  rapid: onKeys(() => {
    appStore.设置RT(true);
    appStore.设置rt按下(0.5);
  }),
  slow: onKeys(() => appStore.设置RT(false)),
  fnRemap: onFn(user.bindCombination),
  fnMacro: onFn(play),
  fnRestore: onFn(onKeys(() => appStore.恢复按键_Fn层设置页())),
  apply: (name) =>
    appStore.handleWriteConfig(saved[`${appStore.getCurrentDevice().deviceType.id} ${name}`]!, true),
};

let lastMacro = 100;
type Draw = (random: () => number) => (string | number)[];
const isFirst = <Item>(item: Item, place: number, items: Item[]) => items.indexOf(item) === place;
const one: Draw = (random) => [pick(random, keys)];
const two: Draw = (random) => {
  const key = pick(random, keys);
  return [
    key,
    pick(
      random,
      keys.filter((other) => other !== key),
    ),
  ];
};
const some: Draw = (random) => [pick(random, keys), ...keys.filter(() => random() < 0.3)].filter(isFirst);
const oneMacro: Draw = (random) => [pick(random, keys), ++lastMacro];
const someMacros: Draw = (random) => {
  const chosen = some(random);
  lastMacro += chosen.length;
  return [lastMacro - chosen.length + 1, ...chosen];
};
const another =
  (count: number): Draw =>
  (random) => [Math.floor(random() * count)];
/** In reports. */
const pauses = [1, 2, 4, 8, 16, 40];

/** How often each comes, and with what. */
const chances: readonly [name: string, weight: number, draw: Draw][] = [
  ['remap', 4, two],
  ['disable', 2, one],
  ['restore', 4, some],
  ['macro', 5, oneMacro],
  ['macros', 2, someMacros],
  ['hold', 3, one],
  ['pair', 3, two],
  ['part', 2, two],
  ['keystroke', 3, one],
  ['toggle', 2, one],
  ['travel', 3, (random) => [pick(random, [1, 1.5, 1.8]), ...some(random)]],
  ['rapid', 2, some],
  ['slow', 1, some],
  ['fnRemap', 2, two],
  ['fnMacro', 2, oneMacro],
  ['fnRestore', 1, one],
  ['apply', 3, (random) => [pick(random, ['keys', 'keys', 'fnKeys'])]],
  ['layer', 2, another(layers)],
  ['profile', 2, another(layers)],
  ['press', 4, (random) => [...another(layers)(random), pick(random, [0, 1, 2, 4, 8])]],
  ['pull', 3, () => []],
  ['reload', 2, () => []],
  ['crash', 2, () => []],
  ['gap', 1, () => []],
  ['nap', 1, () => []],
  [
    'fail',
    3,
    (random) => [pick(random, ['refused', 'lost', 'late']), pick(random, [1, 3, 20]), pick(random, pauses)],
  ],
  // An old answer is taken for a new one when it comes again and again, and nobody could tell.
  ['fail', 1, (random) => [pick(random, ['unheard', 'short']), pick(random, [1, 2]), pick(random, pauses)]],
  ['heal', 1, () => []],
  ['wait', 12, (random) => [pick(random, pauses)]],
  ['rest', 4, () => []],
];
const magneticOnly = ['press', 'keystroke', 'toggle', 'travel', 'rapid', 'slow'];

/** Small seeds that lie side by side give quite different sequences. */
function randomOf(seed: number): () => number {
  let state = seed * 0x9e3779b1;
  return () => {
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

interface Sequence {
  model: number;
  held: keyof Owners;
  steps: string[];
}
const writeOut = ({ model, held, steps }: Sequence) => `${model} ${held}: ${steps.join('; ')}`;
function readIn(text: string): Sequence {
  const [, model, held, steps] = /^(\d+) (\w+): (.*)$/.exec(text)!;
  return { model: Number(model), held: held as keyof Owners, steps: steps!.split('; ') };
}

function sequenceOf(seed: number): Sequence {
  const random = randomOf(seed);
  lastMacro = 100;
  const model = pick(random, chosenModels.length > 0 ? chosenModels : models);
  const left = [...words(env['WITHOUT']), ...(model === plain ? magneticOnly : [])];
  const offered = chances.filter(([name]) => !left.includes(name));
  const bag = offered.flatMap((chance) => Array<typeof chance>(chance[1]).fill(chance));
  const steps = Array.from({ length: 8 + Math.floor(random() * 20) }, () => {
    const [name, , draw] = pick(random, bag);
    return [name, ...draw(random)].join(' ');
  });
  return { model, held: pick(random, ['worn', 'other'] as const), steps };
}

// The keyboards.

const works: ImageLikeItem[] = [];
vi.spyOn(ItemStore, 'getAllItems').mockImplementation(async () => works);
vi.spyOn(ItemStore, 'saveItemToDb').mockImplementation(async (item) => works.push(item) > 0);
/** The configurations of each model, by their ids. */
const saved: Record<string, string> = {};

async function save(name: string, isFn: boolean): Promise<void> {
  appStore.layerToShare = 0;
  await appStore.handleSaveConfig(name, isFn);
  saved[`${appStore.getCurrentDevice().deviceType.id} ${name}`] = appStore.localConfigId;
}

/** One has a few functions, the other plays macros with nearly all that it has room for. */
const owners: Owners = {
  worn: [
    ...['KeyM', 'KeyR', 'KeyS', 'KeyF'].map((key, place) => () => play(key, `${50 + place}`)),
    () => user.bindHoldTap('KeyJ', 'KeyN', 'KeyO'),
    () => user.pair('KeyA', 'KeyD'),
    () => edits['fnMacro']!('KeyK', '58'),
    () => edits['fnRemap']!('KeyA', 'KeyB'),
    () => save('keys', false),
    () => save('fnKeys', true),
    () => user.restore('KeyS', 'KeyF', 'KeyJ'),
    () => play('KeyZ', '60'),
    () => play('KeyM', '61'),
    () => edits['fnMacro']!('KeyA', '62'),
  ],
  other: [
    ...otherKeys.map((key, place) => () => play(key, `${place}`)),
    ...otherKeys.slice(0, 12).map((key, place) => () => edits['fnMacro']!(key, `${35 + place}`)),
    () => play('KeyG', '48'),
    () => user.bindHoldTap('KeyM', 'KeyN', 'KeyO'),
    () => user.pair('KeyS', 'KeyF'),
  ],
};

const desk = Desk.start({ layers, models });
const keyboards = new Map<number, MistakenKeyboard>();
async function keyboardOf(model: number): Promise<MistakenKeyboard> {
  const known = keyboards.get(model);
  if (known) return known;
  const keyboard = new MistakenKeyboard(desk, model);
  keyboards.set(model, keyboard);
  await keyboard.furnish(owners);
  return keyboard;
}

// All that is sent, until a page has ended.
let reports = 0;
/**
 * Questions before the one that the keyboard misses. Nobody reads an answer to a write, so one that it misses can be known
 * to nobody, and two questions running deceive everybody.
 */
let untilUnheard: number | undefined;
/** The user is to press the profile key of the keyboard, right behind one of the next reports that name no layer. */
let keyPress: { reportsBefore: number; press: () => Promise<unknown> } | undefined;
const writesSwitches = 101;
const isQuestion = (report: ArrayLike<number>) => report[0]! >= 128;
let hasPageEnded = false;
const { sendMsg } = DriverClient;
vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
  if (hasPageEnded) throw new Error('The page has ended.');
  reports += 1;
  if (untilUnheard !== undefined && isQuestion(report[0]) && untilUnheard-- === 0) {
    untilUnheard = undefined;
    await desk.service.control.fail({ how: 'unheard' }, report[1]);
  }
  const isTaken = await sendMsg(...report);
  if (keyPress && report[0][0] === writesSwitches && keyPress.reportsBefore-- === 0) {
    const { press } = keyPress;
    keyPress = undefined;
    await press();
  }
  return isTaken;
});
// The frame does so all the time.
const frame = setInterval(() => hasPageEnded || tellEndedConfigurations(), 3);
afterAll(async () => {
  clearInterval(frame);
  await desk.stop();
});

async function endPage({ device }: MistakenKeyboard, hasCrashed: boolean): Promise<void> {
  // What the user has just done is kept by then.
  await setImmediate();
  hasPageEnded = true;
  // Nobody finishes it behind the back of its user.
  const hasConfiguration = device.wj.waitingKeyEdits.some(replacesLayer);
  const begin = () => {
    const { length } = desk.toasts;
    tellEndedConfigurations();
    desk.toasts.length = length;
    Object.defineProperty(performance, 'timeOrigin', {
      value: performance.timeOrigin + 1,
      configurable: true,
    });
    if (hasConfiguration) desk.toasts.push('a configuration has ended with its page');
    hasPageEnded = false;
  };
  await device.reloadPage(begin, hasCrashed);
}

/** What happens to the keyboard, its cable and its page. */
const events: Record<string, (keyboard: MistakenKeyboard, ...values: string[]) => unknown> = {
  async layer(keyboard, layer) {
    await isOpen(keyboard);
    appStore.chooseLayer(Number(layer));
  },
  profile: ({ device }, profile) => device.control.ownKeys({ profile: Number(profile) }, device.path),
  press({ device }, profile, after) {
    const press = async () => {
      const isTold = new Promise<void>((resolve) => vendorMessages.subscribe(async () => resolve()));
      await device.control.ownKeys({ profile: Number(profile) }, device.path);
      // In a gap nobody hears of it.
      await Promise.race([isTold, pause(20)]);
    };
    keyPress = { reportsBefore: Number(after), press };
  },
  async pull({ device }) {
    await device.pullOut();
    await asSoonAs(() => appStore.getCurrentDeviceList().length === 0);
    await device.plugIn();
  },
  reload: (keyboard) => endPage(keyboard, false),
  crash: (keyboard) => endPage(keyboard, true),
  gap: ({ device }) => missTime(device),
  async nap({ device: { control, path } }) {
    await control.sleep(path);
    await pause(5);
    await control.wake(path);
  },
  fail({ device }, how, times, after) {
    if (how === 'unheard') untilUnheard = Number(after);
    else
      return device.control.fail(
        { how: how as Fault['how'], times: Number(times), after: Number(after), milliseconds: 20 },
        device.path,
      );
  },
  heal({ device }) {
    untilUnheard = undefined;
    keyPress = undefined;
    return device.control.heal(device.path);
  },
  async wait(_, count) {
    const [wanted, end] = [reports + Number(count), Date.now() + 50];
    while (reports < wanted && Date.now() < end) await setImmediate();
  },
  rest: ({ device }) => device.isAtRest(),
};

/** A user can act as soon as the window takes input. */
async function isOpen({ device }: MistakenKeyboard): Promise<void> {
  // One that does not answer for long shows none, and its user is asked to plug it in again.
  const areKeysShown = () =>
    !device.wj.deviceType.magnetism ||
    device.wj.磁轴.所有按键.length > 0 ||
    desk.toasts.includes('设备没有响应请重新插拔');
  await asSoonAs(() => device.isFree && !isWindowLockedBy(device.wj) && areKeysShown());
  appStore.setCurrentDeviceIdAddr(device.wj.deviceType.id!, device.path);
}

interface Edit {
  step: string;
  /** That its user saw. */
  layer: number;
}

async function playAll(keyboard: MistakenKeyboard, steps: readonly string[]): Promise<Edit[]> {
  const done: Edit[] = [];
  for (const step of steps) {
    const [name, ...values] = step.split(' ');
    if (events[name!]) await events[name!]!(keyboard, ...values);
    else {
      await isOpen(keyboard);
      // The pages do not let their user choose such a key.
      if (name!.startsWith('fn') && appStore.系统按键.has(values[0]!)) continue;
      done.push({ step, layer: appStore.板载 });
      await edits[name!]!(...values);
    }
    beginNextPass();
  }
  return done;
}

type Memory = Pick<KeyboardState, 'layers' | 'fnLayers' | 'magnetic'>;

/** How many actions advanced keys have, by their mode. */
const actionsIn: Record<number, number> = { 2: 4, 3: 2, 4: 1, 5: 1 };

/** What each key does on each layer. An advanced key is one whole; a pair leaves its keys their functions. */
function functionsOf({ layers, fnLayers, magnetic }: Memory, names: readonly string[]): Map<string, string> {
  const places = [...names.keys()].filter((place) => names[place]);
  const functions = new Map<string, string>();
  const note = (place: string, value: unknown) => functions.set(place, JSON.stringify(value));
  for (const [layer, subLayers] of layers.entries())
    for (const place of places) {
      const name = `layer ${layer} ${names[place]}`;
      const lists = magnetic[layer];
      const mode = (lists?.mode[place] ?? 0) % 128;
      const count = actionsIn[mode];
      const cells = subLayers.slice(0, count ?? 1).map((cells) => cells[place]);
      note(name, count ? [mode, cells, lists!.triggers[place], lists!.holdTime[place]] : cells[0]);
      note(`${name} partner`, lists?.partner[place] ?? 'none');
    }
  for (const [system, cellsOf] of Object.entries(fnLayers))
    for (const [layer, cells] of cellsOf.entries())
      for (const place of places) note(`${system} Fn ${layer} ${names[place]}`, cells[place]);
  return functions;
}

/** ms. Only what hangs takes that long. */
const longestSequence = 100_000;
let hasHung = false;

/** Nothing when all is as it has to be. */
async function whatIsWrong(sequence: Sequence): Promise<string[]> {
  // What is left of it would disturb all that come later.
  if (hasHung) throw new Error('One has hung before: play the rest anew.');
  const end = new AbortController();
  const tooLong = pause(longestSequence, undefined, end).then(() => {
    hasHung = true;
    return ['it hangs'];
  });
  const wrong = await Promise.race([compare(sequence), tooLong]);
  end.abort();
  return wrong;
}

/** What there is after each edit when it is made alone, in the layer that its user saw. */
async function playCalmly(keyboard: MistakenKeyboard, held: keyof Owners, edits: readonly Edit[]) {
  await keyboard.visit(held);
  const memories = [(await keyboard.whatIsLeft()) as Memory];
  for (const { step, layer } of edits) {
    appStore.chooseLayer(layer);
    await keyboard.whatIsLeft();
    await playAll(keyboard, [step]);
    memories.push((await keyboard.whatIsLeft()) as Memory);
  }
  const failuresWhenCalm = keyboard.failures();
  await keyboard.end();
  return { memories, failuresWhenCalm };
}

async function compare({ model, held, steps }: Sequence): Promise<string[]> {
  const keyboard = await keyboardOf(model);
  await keyboard.visit(held);
  const done = await playAll(keyboard, steps);
  await events['heal']!(keyboard);
  const left = (await keyboard.whatIsLeft()) as Memory;
  const wrongOnPages = await keyboard.wrongOnPages();
  const failures = keyboard.failures();
  const { keyNames } = await keyboard.device.state();
  await keyboard.end();

  const { memories, failuresWhenCalm } = await playCalmly(keyboard, held, done);
  const strangeBeside = (calm: Memory[]) => {
    const known = calm.map((memory) => functionsOf(memory, keyNames));
    return [...functionsOf(left, keyNames)].filter(
      ([place, now]) => !known.some((functions) => functions.get(place) === now),
    );
  };
  let strange = strangeBeside(memories);
  // A configuration that was cut off is told, and what came after it met other keys.
  const others = done.filter(({ step }) => !step.startsWith('apply'));
  if (strange.length > 0 && failures.length > 0 && others.length < done.length)
    strange = strangeBeside([...memories, ...(await playCalmly(keyboard, held, others)).memories]);
  const list = (title: string, wrong: Record<string, string>) =>
    Object.entries(wrong)
      .filter(([place]) => title === 'the pages show' || !mayBeReached(place, steps, done))
      .map(([place, value]) => `${title}: ${place}: ${value.replace(/( 0)+(?=")/g, '')}`);
  const withoutProfile = (memory: Memory) => ({ ...memory, profile: 0 });
  return [
    ...(held === 'worn' ? failuresWhenCalm.map((toast) => `fails also when calm: ${toast}`) : []),
    ...list('nobody has set', Object.fromEntries(strange)),
    ...list('the pages show', wrongOnPages),
    ...(failures.length + failuresWhenCalm.length > 0
      ? []
      : list('not told', differences(withoutProfile(memories.at(-1)!), withoutProfile(left), keyNames))),
  ];
}

/**
 * Magnetic values that are on their way when another layer is chosen on the keyboard may reach that one as well, and more of
 * them while nobody hears what devices tell. Nobody can help it.
 */
function mayBeReached(place: string, steps: readonly string[], done: readonly Edit[]): boolean {
  const [, layer, key] = /^(?:layer|magnetic) (\d).* (Key\w)/.exec(place) ?? [];
  const isMeantElsewhere = done.some((edit) => edit.layer !== Number(layer) && edit.step.includes(key!));
  const isChosen = (step: string) =>
    step === `profile ${layer}` || (step.startsWith(`press ${layer}`) && steps.includes('gap'));
  return key !== undefined && steps.some(isChosen) && isMeantElsewhere;
}

const kindsOf = (wrong: readonly string[]) => new Set(wrong.map((line) => line.split(':')[0]));

/** What is still wrong in the same way without a step needs it not. */
async function shorten(sequence: Sequence, wrong: string[]): Promise<[Sequence, string[]]> {
  let [shortest, left] = [sequence, wrong];
  for (const size of [8, 4, 2, 1])
    for (let place = 0; place < shortest.steps.length && !hasHung; ) {
      const steps = shortest.steps.toSpliced(place, size);
      const now = await whatIsWrong({ ...shortest, steps });
      const isSame = [...kindsOf(now)].some((kind) => kindsOf(wrong).has(kind));
      if (isSame) [shortest, left] = [{ ...shortest, steps }, now];
      else place += size;
    }
  return [shortest, left];
}

function chosenSequences(): [name: string, sequence: Sequence][] {
  if (env['STEPS']) return [['the chosen steps', readIn(env['STEPS'])]];
  const [first = 1, last = first] = (env['SEEDS'] ?? '1-4').split('-').map(Number);
  return Array.from({ length: last - first + 1 }, (_, place) => [
    `seed ${first + place}`,
    sequenceOf(first + place),
  ]);
}

test.each(chosenSequences())('%s', async (_, sequence) => {
  const wrong = await whatIsWrong(sequence);
  if (wrong.length === 0) return;
  const [shortest, left] = env['SHORTEN'] ? await shorten(sequence, wrong) : [sequence, wrong];
  expect.fail(`STEPS="${writeOut(shortest)}"\n${left.slice(0, 8).join('\n')}`);
});
