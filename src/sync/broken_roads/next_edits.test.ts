/*
 * Follows edits that are cut off, refused, missed or overtaken by newer ones, and checks what the
 * device finally holds and which messages its user saw. The usual course is to record the expected
 * memory in a quiet run, restore the starting memory while the cable is out, and repeat the edit
 * with a spy on the driver link that meddles at a chosen report. A cached picture of the keys is
 * often swapped as well, so that the program begins a visit with outdated beliefs. Helpers at the
 * top handle cable and memory, and later groups deal with layers, macro slots and half-written
 * advanced keys.
 */
import { afterAll, afterEach, describe, expect, test, vi } from 'vitest';
import { asSoonAs } from '../../../tests/support/soon';
import { getSupportDevById } from '../../catalogue';
import { LocalStorageUtil } from '../../common';
import { CheckSumType, DriverClient, vendorMessages } from '../../driver_link';
import { appStore, isWindowLockedBy, type WJ } from '../../store';
import { keyCacheName } from '../key_cache/key_config_cache';
import { beginNextPass } from '../next_pass';
import { inTrouble, missTime, placesIn, type Trouble } from '../testing/broken_roads';
import { Desk, soon } from '../testing/desk';
import type { DeviceOnDesk } from '../testing/device_on_desk';
import { differences } from '../testing/differences';
import { anotherButton, travel } from '../testing/edits';
import {
  bindCombination,
  bindHoldTap,
  bindMacro,
  bindToggle,
  disable,
  onFnLayer,
  pair,
  pick,
  restore,
} from '../testing/user';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const [magnetic, older, plain, mouse, withLayers, plainWithLayers] = [2116, 985, 2811, 9998, 2118, 2868];

const desk = Desk.start({ models: [magnetic, older, plain, mouse] });
// Changes the shared catalogue entry in place, so the tests that plug in this model find two
// layers on it.
getSupportDevById(withLayers)!.layer = 2;
afterEach(() => desk.clear());
afterAll(() => desk.stop());

async function pullOut(device: DeviceOnDesk): Promise<void> {
  await device.pullOut();
  await soon(() => expect(device.wj.isOnline).toBe(false));
}
/** Up to the first moment when its window is free. */
async function plugIn(device: DeviceOnDesk): Promise<void> {
  await device.plugIn();
  // A free window does not mean that everything has been read. Tests that need the full state wait
  // for isAtRest as well, and those about the first moment of a visit leave that out on purpose.
  await asSoonAs(() => device.isFree);
}
/** With what it held then, and all of it read. */
async function returnTo(home: string, device: DeviceOnDesk): Promise<void> {
  // The memory is replaced while the device is away, so the program meets the old state only on
  // the new visit and has to read it.
  await pullOut(device);
  await device.control.restoreMemory(home, device.path);
  await plugIn(device);
  await device.isAtRest();
}
/** As the frame does, since the user waits. */
function editAtOnce(change: () => void): void {
  // The change must come first, because the pass that is begun here shall find it waiting.
  change();
  beginNextPass();
}
const pictureOf = (id: number) => localStorage.getItem(keyCacheName(id))!;

function fireQuickly(...keys: string[]): void {
  pick(...keys);
  appStore.设置RT(true);
  appStore.设置rt按下(0.5);
}
const fireSeveral = () => fireQuickly('KeyD', 'KeyF', 'KeyP');
const pairAnew = () => pair('KeyA', 'KeyF');

test.each<[name: string, before: () => void, edit: () => void, isRead: boolean, how: Trouble, place: number]>(
  [
    ['rapid trigger for several keys', () => disable('KeyC'), fireSeveral, true, 'pulled', 4],
    ['rapid trigger for several keys', () => disable('KeyC'), fireSeveral, true, 'reloaded', 7],
    ['a key that had an unknown partner', () => pair('KeyA', 'KeyD'), pairAnew, false, 'pulled', 1],
  ],
)('%s: an edit that is cut off in the middle is finished', async (_, before, edit, isRead, how, place) => {
  const device = await desk.plugKnown();
  // Saved before either edit, so it knows nothing of them. Putting it back later makes the program
  // start the visit with a picture that no longer fits the keyboard, for example without the
  // partner that KeyA has by then.
  const picture = pictureOf(magnetic);
  await device.edit(before);
  const home = await device.control.copyMemory(device.path);
  await device.edit(edit);
  const expected = await device.memory();

  await pullOut(device);
  await device.control.restoreMemory(home, device.path);
  localStorage.setItem(keyCacheName(magnetic), picture);
  await plugIn(device);
  // With isRead the edit starts from a fully read keyboard. Without it the edit goes out while the
  // outdated picture is still all that the program has.
  if (isRead) await device.isAtRest();
  await inTrouble(device, how, [place, []], () => editAtOnce(edit));
  expect([desk.toasts, await device.memory()]).toEqual([[], expected]);
});

const remapsOnFn = (...keys: [string, string][]) =>
  onFnLayer(() => {
    for (const [key, other] of keys) bindCombination(key, other);
  });

describe.each(['pulled', 'reloaded'] as const)('%s at the next try', (how) => {
  test.each<[name: string, first: () => void, others: () => void]>([
    [
      'remaps',
      () => bindCombination('KeyT', 'KeyF'),
      () => {
        bindCombination('KeyT', 'KeyD');
        bindCombination('KeyQ', 'KeyG');
      },
    ],
    [
      'travels',
      () => travel(1, 'KeyT'),
      () => {
        travel(1.5, 'KeyT');
        travel(1.2, 'KeyQ');
      },
    ],
    ['Fn keys', () => remapsOnFn(['KeyU', 'KeyF']), () => remapsOnFn(['KeyU', 'KeyD'], ['KeyP', 'KeyG'])],
  ])('%s that were set since one arrived unheard are finished', async (_, first, others) => {
    const device = await desk.plugKnown();
    const home = await device.control.copyMemory(device.path);
    await device.edit(others);
    const expected = await device.memory();
    await returnTo(home, device);

    const { sendMsg } = DriverClient;
    let tries = 0;
    const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
      // Questions pass through untouched, so tries counts writes alone.
      if (!device.isWrite(Array.from(report[0]))) return sendMsg(...report);
      tries += 1;
      // The first write does arrive, yet the program is told that it failed, and the newer values
      // are set in between. The second write never leaves: there the cable is pulled or the page
      // reloaded. So the newer values can only arrive later.
      if (tries === 1) {
        await sendMsg(...report);
        others();
      } else if (how === 'pulled') await pullOut(device);
      else void device.reloadPage(() => send.mockRestore());
      throw new Error('Nobody has heard that it arrived.');
    });
    editAtOnce(first);
    // A pulled cable also has to be noticed by the page before the device is plugged in again.
    // After a reload the second try is sign enough.
    await asSoonAs(() => tries > 1 && (how === 'reloaded' || !device.wj.isOnline));
    if (how === 'pulled') {
      send.mockRestore();
      await device.plugIn();
    }
    await device.isAtRest();
    expect([desk.toasts, await device.memory()]).toEqual([[], expected]);
  });
});

/** The keyboard refuses it, and is pulled out. */
async function leaveEditWaiting(device: DeviceOnDesk, edit: () => void): Promise<void> {
  // So many refusals outlast the retries of one pass, which leaves the edit undone. The refusal is
  // lifted only after the cable is out; otherwise the edit could still arrive on this visit.
  await device.control.fail({ how: 'refused', times: 10_000 }, device.path);
  edit();
  await device.pass();
  await pullOut(device);
  await device.control.heal(device.path);
}

test.each([magnetic, mouse])(
  'an edit of %i that nothing can be kept of is told when it leaves, unless it has arrived since',
  async (id) => {
    const device = await desk.plug({ id });
    await device.isAtRest();
    // Simulates storage that takes nothing, so an edit that is left over when the device goes
    // cannot be kept for the next visit.
    const store = vi.spyOn(LocalStorageUtil, 'rememberInLocalStorage').mockReturnValue(false);
    const [, first, second] =
      id === mouse ? anotherButton : ['', () => disable('KeyC'), () => disable('KeyD')];
    await device.control.fail({ how: 'refused', times: 10_000 }, device.path);
    first();
    await device.pass();
    // The first edit gets through once the refusals end, so pulling the cable afterwards loses
    // nothing and no message is due. The second edit is still refused when the device leaves, and
    // that loss has to be told.
    await device.control.heal(device.path);
    await device.isAtRest();
    await pullOut(device);
    expect(desk.toasts).toEqual([]);
    await plugIn(device);
    await device.isAtRest();
    await leaveEditWaiting(device, second);
    expect(desk.toasts).toEqual(['写入失败']);
    store.mockRestore();
  },
);

test.each([0, 6, 12])(
  'an edit waits on when its keyboard is gone once more while it is being read: after answer %i',
  async (place) => {
    const device = await desk.plugKnown();
    await leaveEditWaiting(device, () => bindCombination('KeyA', 'KeyB'));
    const { readMsg } = DriverClient;
    let answers = 0;
    const read = vi.spyOn(DriverClient, 'readMsg').mockImplementation(async (path) => {
      const answer = await readMsg(path);
      // The counter is compared before it is raised, so place 0 pulls the cable after the first
      // answer, 6 after the seventh and 12 after the thirteenth.
      if (answers++ === place) await pullOut(device);
      return answer;
    });
    await device.plugIn();
    // Both conditions are needed: the page may show the keyboard as offline before the chosen
    // answer has come at all.
    await soon(() => expect([answers > place, device.wj.isOnline]).toEqual([true, false]));
    read.mockRestore();
    await device.plugIn();
    await device.isAtRest();
    // The expected 5 is the HID usage of B, so KeyA holds the remap that had been waiting through
    // both departures.
    expect([desk.toasts, (await device.holds('KeyA')).cells[0]]).toEqual([[], [0, 5, 0, 0]]);
  },
);

const withoutLists = (text: string) =>
  JSON.stringify(JSON.parse(text, (_, part) => (Array.isArray(part) ? undefined : part)));

test.each<[name: string, id: number, edit: () => void, damage: (text: string) => string]>([
  [
    'an older version has left for a keyboard',
    magnetic,
    () => disable('KeyC'),
    () => '{"keys":{"keyEdits":[{"type":"改键","keys":["KeyC"]}]}}',
  ],
  ['was damaged, of a keyboard,', magnetic, () => disable('KeyC'), withoutLists],
  ['was damaged, of a mouse,', mouse, anotherButton[1], withoutLists],
])('a waiting edit that %s does not keep it away', async (_, id, edit, damage) => {
  const device = await desk.plug({ id });
  await device.isAtRest();
  await leaveEditWaiting(device, edit);
  // The name has to match the one under which the waiting edit is stored, since the next line
  // reads that entry and damages it in place.
  const place = `unfinished_${id}_${device.path}`;
  localStorage.setItem(place, damage(localStorage.getItem(place)!));
  await device.plugIn();
  await device.isAtRest();
  const before = await device.memory();
  // The damaged edit itself may be lost. What counts is that the device comes to rest and that the
  // same edit, made afresh, changes its memory.
  await device.edit(edit);
  expect(await device.memory()).not.toEqual(before);
});

/**
 * Each number is matched against the first byte of a report, or begins a command that the device
 * is told to refuse. One of them also opens a report that a test writes by hand.
 */
const [keyWrite, macroWrite, whichLayer, fnKeys, settings, switchWrite, switchValues, macroSteps, keyRead] = [
  10, 11, 132, 16, 145, 101, 229, 139, 138,
];

test('an edit ends, and its failure is told, when a keyboard refuses two questions after a gap', async () => {
  const device = await desk.plugKnown();
  // With both questions refused for good, the pass cannot find out what it needs after the gap. It
  // must give up with one message, since device.edit would otherwise not come to an end.
  for (const question of [whichLayer, settings])
    await device.control.fail({ how: 'refused', command: [question], times: 10_000 }, device.path);
  await missTime(device);
  await device.edit(() => bindCombination('KeyA', 'KeyB'));
  expect(desk.toasts).toEqual(['写入失败']);
});

test('a function of an Fn configuration that was refused does not land on the key layer', async () => {
  const device = await desk.plugKnown();
  await device.edit(() => disable('KeyC'));
  const expected = await device.memory();
  // KeyC is disabled once only to learn the expected memory, then restored, so that the same edit
  // below has something to change.
  await device.edit(() => restore('KeyC'));
  await device.forgetReports();
  await device.control.fail({ how: 'refused', command: [fnKeys], after: 1, times: 25 }, device.path);
  onFnLayer(() => bindCombination('KeyU', 'KeyB'));
  // Removes the waiting key edit and posts an Fn configuration without keys in its place. The
  // remap of KeyU then remains only in the configuration, and that is the path on which it is
  // refused.
  device.wj.dropKeyEdits();
  device.wj.postKeyEdit({ type: 'fn配置修改', keys: [] });
  beginNextPass();
  // The next edit must not come before the Fn configuration has begun to go out, or the two would
  // not meet as intended.
  await soon(async () => expect(await device.writes()).not.toEqual([]));
  await device.edit(() => editAtOnce(() => disable('KeyC')));
  await device.isAtRest();
  // The failure is told once, and the memory differs from the start by the disabled KeyC alone. A
  // remap of KeyU on the key layer would break the comparison.
  expect([desk.toasts, await device.memory()]).toEqual([['写入失败'], expected]);
});

/** The program has the picture of a keyboard that was set up otherwise. */
test.each<[name: string, held: () => void, pictured: () => void, edits: (() => void)[]]>([
  [
    'a key is restored and disabled at once',
    () => pair('KeyA', 'KeyD'),
    () => disable('KeyC'),
    [
      () => {
        restore('KeyA');
        disable('KeyA');
      },
    ],
  ],
  [
    'hold or tap turns out to be where a pair was shown',
    () => bindHoldTap('KeyA', 'KeyN', 'KeyO'),
    () => pair('KeyA', 'KeyD'),
    [() => fireQuickly('KeyA'), () => travel(1, 'KeyA')],
  ],
])(
  'edits in the first moment of a visit end as the same made later: %s',
  async (_, held, pictured, edits) => {
    const device = await desk.plugKnown();
    const factoryState = await device.control.copyMemory(device.path);
    await device.edit(pictured);
    await device.isAtRest();
    // This picture shows the keyboard as pictured() leaves it. The memory is then reset and set up
    // by held() instead, so picture and keyboard disagree when they are brought together below.
    const picture = pictureOf(magnetic);
    await device.control.restoreMemory(factoryState, device.path);
    await device.readAgain();
    await device.edit(held);
    await device.isAtRest();
    const home = await device.control.copyMemory(device.path);
    // The quiet run lets the device come to rest after each edit. The later run makes the same
    // edits at the first moment of a visit, and both must leave the same memory.
    for (const edit of edits) {
      await device.edit(edit);
      await device.isAtRest();
    }
    const expected = await device.memory();

    await pullOut(device);
    await device.control.restoreMemory(home, device.path);
    localStorage.setItem(keyCacheName(magnetic), picture);
    await plugIn(device);
    for (const edit of edits) await device.edit(() => editAtOnce(edit));
    await device.isAtRest();
    expect([desk.toasts, await device.memory()]).toEqual([[], expected]);
  },
);

test('a remap that arrived unheard does not stand when its user takes it back at once', async () => {
  const device = await desk.plugKnown();
  await pullOut(device);
  await plugIn(device);
  editAtOnce(() => bindCombination('KeyA', 'KeyB'));
  // Waits until the first remap has been dealt with, so that the next one is an edit of its own
  // and not merged with it.
  await asSoonAs(() => !device.wj.按键修改动作);
  const { sendMsg } = DriverClient;
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
    const isTaken = await sendMsg(...report);
    if (!device.isWrite(Array.from(report[0]))) return isTaken;
    // Only the first write is to go unheard. With the spy gone, the retries and the edit made by
    // the timer reach the keyboard normally.
    send.mockRestore();
    // While the engine goes on with what has time.
    setTimeout(() => editAtOnce(() => bindCombination('KeyA', 'KeyB')));
    throw new Error('Nobody has heard that it arrived.');
  });
  await device.edit(() => editAtOnce(() => bindCombination('KeyA', 'KeyC')));
  await device.isAtRest();
  // The keyboard had really taken KeyC, which would show as 6. The 5 proves that KeyB was written
  // again, although the program had never heard of the write it had to undo.
  expect([desk.toasts, (await device.holds('KeyA')).cells[0]]).toEqual([[], [0, 5, 0, 0]]);
});

test('a remapped key is no advanced one any more, though the keyboard went on to another layer while it was asked', async () => {
  const device = await desk.plugKnown(withLayers);
  const picture = pictureOf(withLayers);
  await device.edit(() => bindHoldTap('KeyA', 'KeyN', 'KeyO'));
  await pullOut(device);
  // The older picture does not know hold or tap on KeyA, so the program has to ask for the
  // switches before it can clear the former function.
  localStorage.setItem(keyCacheName(withLayers), picture);
  await plugIn(device);
  const { sendMsg } = DriverClient;
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
    // The layer changes exactly when the switch values are asked for, so the answer would come
    // from the wrong layer. The spy is removed first so that this happens once.
    if (report[0][0] === switchValues) {
      send.mockRestore();
      await device.control.ownKeys({ profile: 1 }, device.path);
    }
    return sendMsg(...report);
  });
  await device.edit(() => editAtOnce(() => bindCombination('KeyA', 'KeyB')));
  const isOnPages = (layer: number) => soon(() => expect(device.wj.KB改键设置.当前按键层).toBe(layer));
  await isOnPages(1);
  await device.isAtRest();
  await device.control.ownKeys({ profile: 0 }, device.path);
  await isOnPages(0);
  await device.isAtRest();
  const { cells, magnetic: switches } = await device.holds('KeyA');
  // Back on the first layer, the second cell of KeyA is empty and its mode is 0, so nothing of
  // hold or tap is left behind the remap.
  expect([desk.toasts, cells[1], switches.mode]).toEqual([[], [0, 0, 0, 0], 0]);
});

test('a layer that is chosen as the keyboard leaves is in use when it is back, and has the next edit', async () => {
  const device = await desk.plugKnown(withLayers);
  // The cable goes right after the choice, with no wait between, so the choice may not have
  // reached the keyboard yet.
  appStore.chooseLayer(1);
  await pullOut(device);
  await plugIn(device);
  await asSoonAs(() => !isWindowLockedBy(device.wj));
  await device.edit(() => bindHoldTap('KeyA', 'KeyN', 'KeyO'));
  const { profile, magnetic: switches, keyNames } = await device.state();
  const modes = switches.slice(0, 2).map(({ mode }) => mode[keyNames.indexOf('KeyA')]);
  // The modes are listed by layer: 0 in the first and 3, which hold or tap leaves, in the second.
  // The edit went to the layer chosen before the cable was pulled.
  expect([desk.toasts, profile, modes]).toEqual([[], 1, [0, 3]]);
});

/** By the key of the keyboard that does it. It tells so at once, and again when nothing more has followed. */
async function chooseLayerOn(device: DeviceOnDesk, isToldAgain = false): Promise<void> {
  // The listener must be in place before the layer changes. Without isToldAgain the first message
  // ends the wait; with it, only a message that carries a type does.
  const isTold = new Promise<void>((resolve) =>
    vendorMessages.subscribe(async ({ type }) => (type || !isToldAgain) && resolve()),
  );
  await device.control.ownKeys({ profile: 1 }, device.path);
  await isTold;
}

/** Does something before a report arrives, or right after. */
function meddle(device: DeviceOnDesk, place: number, when: 'before' | 'after', act: () => Promise<void>) {
  const { sendMsg } = DriverClient;
  let count = 0;
  const meddling = { at: undefined as number | undefined, end: () => send.mockRestore() };
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
    // The path is tested first, so reports to other devices do not raise the count. Place 0 is the
    // first report to this device after the call.
    if (report[1] !== device.path || count++ !== place) return sendMsg(...report);
    // Stays undefined when the chosen report never comes, so a caller can tell whether the
    // meddling took place.
    meddling.at = report[0][0];
    if (when === 'before') await act();
    const isTaken = await sendMsg(...report);
    if (when === 'after') await act();
    return isTaken;
  });
  return meddling;
}

const manyReports = 20;

function configureSwitches({ wj }: DeviceOnDesk): void {
  bindToggle('KeyX', 'KeyK', '连点');
  travel(1, 'KeyD');
  // The wishes are taken out of the edits that were just made and posted as one configuration
  // without keys. The same values thus travel on the path of configurations, and the separate key
  // edits are gone.
  const wishes = wj.waitingKeyEdits.flatMap((edit) => edit.wishes);
  wj.waitingKeyEdits = [{ type: '配置修改', keys: [], wishes }];
}

test.each<[name: string, edit: (device: DeviceOnDesk) => void]>([
  ['a remap', () => bindCombination('KeyA', 'KeyB')],
  ['a travel', () => travel(1, 'KeyA')],
  ['hold or tap', () => bindHoldTap('KeyA', 'KeyN', 'KeyO')],
  ['a pair', () => pair('KeyA', 'KeyF')],
  ['rapid trigger for many keys', () => fireQuickly(...'QWERTUIO'.split('').map((key) => `Key${key}`))],
  ['a configuration', configureSwitches],
])('%s stays in the layer that its user saw when he chooses another one on the keyboard', async (_, edit) => {
  const device = await desk.plugKnown(withLayers);
  // Gives the first layer something of its own, so that it differs from the second before the edit
  // is made.
  await device.edit(() => pair('KeyS', 'KeyG'));
  const home = await device.control.copyMemory(device.path);
  const meet = async () => {
    await pullOut(device);
    await device.control.restoreMemory(home, device.path);
    await plugIn(device);
    await device.forgetReports();
  };
  // Splits the memory into the layer that the user saw and the other one, so that each can be
  // checked alone.
  const held = async () => {
    await device.isAtRest();
    const { layers, magnetic: switches } = (await device.memory()) as Record<'layers' | 'magnetic', object[]>;
    return { seen: [layers[0], switches[0]], other: [layers[1], switches[1]] };
  };
  // A visit without an edit tells what the other layer holds, and a visit with an undisturbed edit
  // tells what the seen layer shall hold. Both start from the same memory.
  await meet();
  const { other } = await held();
  await meet();
  await device.edit(() => editAtOnce(() => edit(device)));
  const reports = await device.commands();
  const { seen } = await held();
  // Up to twenty reports are all tried. Beyond that only the places chosen by placesIn are, which
  // keeps the number of visits down.
  const places = reports.length > manyReports ? placesIn(reports) : [...reports.keys()];
  // A place stands for the two sides of the gap before its report: after report 3 and before
  // report 4 are separate moments, since answers may be handled in between.
  const moments = places.flatMap((place) => [
    { place: place - 1, when: 'after' as const },
    { place, when: 'before' as const },
  ]);
  // The first moment would be after report -1, which does not exist, so it is left out.
  for (const { place, when } of moments.slice(1)) {
    await meet();
    const chosen = meddle(device, place, when, () => chooseLayerOn(device));
    await device.edit(() => editAtOnce(() => edit(device)));
    const now = await held();
    // Ends the meddling before the state is asked for, so that the questions of the test itself
    // are not counted.
    chosen.end();
    const { profile } = await device.state();
    const where = `${when} report ${place}`;
    expect([desk.toasts, profile, device.wj.KB改键设置.当前按键层, now.seen], where).toEqual([
      [],
      1,
      1,
      seen,
    ]);
    // Magnetic values name no layer, and what is on its way at that very moment reaches the new one as well.
    if (when === 'after' || chosen.at !== switchWrite) expect(now.other, where).toEqual(other);
  }
});

test('pages and keyboard are on one layer again, though the keyboard refuses to tell its own when it was changed', async () => {
  const device = await desk.plugKnown(withLayers);
  const { sendMsg } = DriverClient;
  // On the first key write the layer changes, and only after the keyboard has repeated its message
  // is the next question for the layer refused. The program then knows of a change but gets no
  // answer about where to.
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
    const isTaken = await sendMsg(...report);
    if (report[0][0] !== keyWrite) return isTaken;
    send.mockRestore();
    await chooseLayerOn(device, true);
    await device.control.fail({ how: 'refused', command: [whichLayer] }, device.path);
    return isTaken;
  });
  await device.edit(() => editAtOnce(() => bindHoldTap('KeyA', 'KeyN', 'KeyO')));
  await device.isAtRest();
  const { profile, magnetic: switches, keyNames } = await device.state();
  const modes = switches.slice(0, 2).map(({ mode }) => mode[keyNames.indexOf('KeyA')]);
  // The edit stays in the first layer, where its user made it, with mode 3 there and 0 in the
  // second. Keyboard and pages both stand on layer 1.
  expect([desk.toasts, profile, device.wj.KB改键设置.当前按键层, modes]).toEqual([[], 1, 1, [3, 0]]);
});

test.each<[name: string, disturb: (device: DeviceOnDesk) => Promise<unknown>]>([
  ['is chosen on another keyboard', async () => {}],
  [
    'is chosen on this one, which never names it,',
    ({ control, path }) => control.fail({ how: 'lost', command: [whichLayer], times: 1_000_000 }, path),
  ],
])('keys can be edited though a layer %s at each write', async (name, disturb) => {
  const other = await desk.plugKnown(withLayers);
  // The keyboard is only laid on the desk, so that the disturbance is already in force when it is
  // plugged in and asked for its layer for the first time.
  const device = await desk.lay({ id: magnetic });
  await disturb(device);
  const pressed = name.includes('another') ? other : device;
  await plugIn(device);
  appStore.setCurrentDeviceIdAddr(magnetic, device.path);
  // Each round has its own place and travel: 1 mm with a press after report 0, 1.5 mm after report
  // 1, 1.8 mm after report 2. A value left from an earlier round therefore cannot pass for the new
  // one.
  for (const [place, millimetres] of [1, 1.5, 1.8].entries()) {
    await device.isAtRest();
    const chosen = meddle(device, place, 'after', () => chooseLayerOn(pressed));
    await device.edit(() => editAtOnce(() => travel(millimetres, 'KeyA', 'KeyD')));
    chosen.end();
    const { magnetic: layers, keyNames } = await device.state();
    // The keyboard may have gone on to another one right behind the edit.
    const travels = layers.map(({ travel }) => ['KeyA', 'KeyD'].map((key) => travel[keyNames.indexOf(key)]));
    // Travels are held in hundredths of a millimetre, so 1.5 mm is 150 for both keys. It is enough
    // that one layer has the pair of values.
    expect(travels).toContainEqual([millimetres * 100, millimetres * 100]);
    expect(desk.toasts).toEqual([]);
  }
});

test('an edit of the visit before is finished though its user turns to another layer and back while the switches are read', async () => {
  const device = await desk.plugKnown(withLayers);
  const turnTo = (profile: number) => device.control.ownKeys({ profile }, device.path);
  await turnTo(1);
  await device.isAtRest();
  // The second layer gets 1.5 for both keys, so values read from it by mistake can be recognised
  // later.
  await device.edit(() => travel(1.5, 'KeyA', 'KeyD'));
  await turnTo(0);
  await device.isAtRest();
  await leaveEditWaiting(device, () => travel(1, 'KeyA'));
  const { sendMsg } = DriverClient;
  let lists = 0;
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
    if (report[0][0] === switchValues) {
      lists += 1;
      // The user leaves at the first question for switch values and returns at the twentieth, so
      // the lists read in between come from the other layer.
      if (lists === 1) await turnTo(1);
      if (lists === 20) await turnTo(0);
    }
    return sendMsg(...report);
  });
  await device.plugIn();
  await device.isAtRest();
  send.mockRestore();
  const travels = await Promise.all(['KeyA', 'KeyD'].map(device.holds));
  // KeyA has the waiting 1 mm as 100, and KeyD keeps its 200. A 150 would mean that a value of the
  // other layer had been written into this one. The count makes sure that the user really came
  // back during the reading.
  expect([desk.toasts, lists >= 20, travels.map(({ magnetic: { travel } }) => travel)]).toEqual([
    [],
    true,
    [100, 200],
  ]);
});

test('a layer that is chosen on the keyboard for the first time has its switches at once, and takes a pair', async () => {
  const device = await desk.plugKnown(withLayers);
  const { sendMsg } = DriverClient;
  // The extra message arrives while the switches of the new layer are being asked for. It must not
  // make the program drop what it is just reading.
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation((...report) => {
    if (report[0][0] === switchValues) {
      send.mockRestore();
      // The keyboard names its layer twice.
      vendorMessages.next({ type: '切配置', value: new Uint8Array() });
    }
    return sendMsg(...report);
  });
  await chooseLayerOn(device);
  await asSoonAs(() => device.wj.KB改键设置.当前按键层 === 1 && !isWindowLockedBy(device.wj));
  // Looked at before the pair is made, since the edit might itself cause the switches to be read.
  const hasSwitches = device.wj.磁轴.所有按键.length > 0;
  await device.edit(() => editAtOnce(() => pair('KeyA', 'KeyF')));
  await device.isAtRest();
  const { magnetic: switches, keyNames } = await device.state();
  const modes = ['KeyA', 'KeyF'].map((key) => switches[1]!.mode[keyNames.indexOf(key)]);
  // Both partners have mode 7 in the second layer, so the pair is complete and lies where the user
  // had turned.
  expect([desk.toasts, hasSwitches, modes]).toEqual([[], true, [7, 7]]);
});

test('a layer that is chosen on the keyboard at any report of its first visit is on the pages', async () => {
  const device = await desk.plug({ id: plainWithLayers });
  for (const place of placesIn(await device.commands())) {
    await pullOut(device);
    // The visit is forgotten and the keyboard returned to its first layer in each round, so that
    // the next round is a first visit again.
    await device.forgetVisit();
    await device.control.ownKeys({ profile: 0 }, device.path);
    const chosen = meddle(device, place, 'after', () => chooseLayerOn(device));
    await device.plugIn();
    await device.isAtRest();
    chosen.end();
    // The second value has to be a number, which shows that the chosen report was reached. A round
    // without any change of layer would otherwise prove nothing.
    expect([device.wj.KB改键设置.当前按键层, chosen.at], `report ${place}`).toEqual([1, expect.any(Number)]);
  }
});

/** As the store does it. */
function applyToP(wj: WJ): void {
  // Puts P to B, in HID usages 19 to 5, into the Fn layer in use and posts a configuration without
  // keys. What is to be written is then found in configs and not in a list of keys.
  const { 所有Fn改键信息: layers, 当前Fn按键层 } = wj.KB改键设置;
  layers.find(({ profile }) => profile === 当前Fn按键层)!.configs = [
    { type: 'combo', original: 19, index: 0, skey: 0, key: 5, key2: 0 },
  ];
  wj.postKeyEdit({ type: 'fn配置修改', keys: [] });
}

const configure = (wj: WJ) =>
  wj.postKeyEdit({
    type: '配置修改',
    keys: [],
    wishes: wj.wishesFor(['KeyC'], {
      remap: { type: 'combo', original: 6, index: 0, skey: 0, key: 5, key2: 0 },
    }),
  });

test('a first remap is done whole when a configuration right behind it is refused', async () => {
  const device = await desk.plugKnown();
  const picture = pictureOf(magnetic);
  await device.edit(() => bindHoldTap('KeyA', 'KeyN', 'KeyO'));
  await pullOut(device);
  localStorage.setItem(keyCacheName(magnetic), picture);
  await plugIn(device);
  await device.forgetReports();
  // Only key writes that begin with these three values are refused, so other key writes can still
  // go through.
  await device.control.fail({ how: 'refused', command: [keyWrite, 0, 255], times: 10_000 }, device.path);
  editAtOnce(() => bindCombination('KeyA', 'KeyB'));
  // The remap must have begun before the configuration comes, for the point is that the failure of
  // the second does not cut the first short.
  await asSoonAs(async () => (await device.writes()).length > 0);
  await device.edit(() => editAtOnce(() => configure(device.wj)));
  await device.control.heal(device.path);
  await device.isAtRest();
  const { cells, magnetic: switches } = await device.holds('KeyA');
  // One message is due, for the configuration. KeyA holds B as 5, its second cell is empty and its
  // mode is 0, so the clearing of hold or tap was finished too.
  expect([desk.toasts, cells.slice(0, 2), switches.mode]).toEqual([
    ['写入失败'],
    [
      [0, 5, 0, 0],
      [0, 0, 0, 0],
    ],
    0,
  ]);
});

test.each([
  ['an Fn key', 'a configuration', () => onFnLayer(() => bindCombination('KeyU', 'KeyB')), configure],
  ['a remap', 'an Fn configuration', () => bindCombination('KeyA', 'KeyB'), applyToP],
])('%s that waits beside %s is finished when the cable was pulled', async (_, _other, edit, apply) => {
  const device = await desk.plugKnown();
  await device.edit(edit);
  const expected = await device.memory();
  // Takes back both possible edits, whichever the case has made, so the waiting edit has to be
  // written anew.
  await device.edit(() => {
    restore('KeyA');
    onFnLayer(() => {
      pick('KeyU');
      appStore.恢复按键_Fn层设置页();
    });
  });
  // The edit and the configuration are posted together and both refused, so they wait side by side
  // when the cable goes.
  await leaveEditWaiting(device, () => {
    edit();
    apply(device.wj);
  });
  await device.plugIn();
  await device.isAtRest();
  // Only the key edit was in the expected memory, so this also shows that the configuration beside
  // it neither replaced it nor added anything.
  expect(await device.memory()).toEqual(expected);
});

test.each<[name: string, system: 'win' | 'mac', expected: number[][]]>([
  [
    'once more',
    'win',
    [
      [0, 6, 0, 0],
      [0, 0, 0, 0],
    ],
  ],
  [
    'under another system',
    'mac',
    [
      [0, 5, 0, 0],
      [0, 6, 0, 0],
    ],
  ],
])(
  'an Fn key that is set %s before its first edit has arrived is finished when the cable was pulled',
  async (_, system, expected) => {
    const device = await desk.plugKnown();
    const { sendMsg } = DriverClient;
    // The write of B arrives, but C is set and the cable pulled before the program hears an
    // answer. The failure is thrown last, so the newer edit is already waiting when the older one
    // is given back.
    const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
      const isTaken = await sendMsg(...report);
      if (report[0][0] !== fnKeys) return isTaken;
      send.mockRestore();
      // The system is switched before the key is bound, so the second edit belongs to the system
      // of the case.
      device.wj.KB改键设置.当前Fn系统 = system;
      onFnLayer(() => bindCombination('KeyU', 'KeyC'));
      await pullOut(device);
      throw new Error('Nobody has heard that it arrived.');
    });
    editAtOnce(() => onFnLayer(() => bindCombination('KeyU', 'KeyB')));
    await soon(() => expect(device.wj.isOnline).toBe(false));
    await device.plugIn();
    await device.isAtRest();
    const { fnLayers, keyNames } = await device.state();
    const held = [fnLayers.win, fnLayers.mac].map(([layer]) => layer![keyNames.indexOf('KeyU')]);
    // In HID usages B is 5 and C is 6. Under the same system C replaces B and mac stays empty;
    // under the other one both edits stand, B for win and C for mac.
    expect([desk.toasts, held]).toEqual([[], expected]);
  },
);

test('a button that waits as a configuration comes is finished when the mouse was pulled out', async () => {
  const device = await desk.plug({ id: mouse });
  const [, edit, undo] = anotherButton;
  await device.edit(edit);
  const expected = await device.memory();
  await device.edit(undo);
  await device.control.fail({ how: 'refused', times: 10_000 }, device.path);
  // The button is refused first and still waits when the emptied configuration is posted behind
  // it. The configuration must not wipe out the edit that came before.
  editAtOnce(edit);
  await device.pass();
  await leaveEditWaiting(device, () => {
    device.wj.KB改键设置.所有改键信息[0]!.configs = [];
    device.wj.postKeyEdit({ type: '配置修改', keys: [] });
  });
  await device.plugIn();
  await device.isAtRest();
  expect(await device.memory()).toEqual(expected);
});

test('an edit is left to the next visit, which begins while the one before is still at the edit before', async () => {
  const device = await desk.plugKnown(plain);
  await device.isAtRest();
  const { sendMsg } = DriverClient;
  // During the first report another key is disabled and the keyboard leaves and returns, so a new
  // visit begins while the old one still hangs in this call. Only this one call is replaced.
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementationOnce(async (...report) => {
    disable('KeyA');
    await pullOut(device);
    await device.plugIn();
    return sendMsg(...report);
  });
  editAtOnce(() => bindCombination('KeyC', 'KeyB'));
  // Waits until the held-up call has really ended, so that the old visit can do no more after the
  // check.
  await asSoonAs(() => send.mock.settledResults[0]?.type === 'fulfilled');
  await device.isAtRest();
  send.mockRestore();
  const held = await Promise.all(['KeyA', 'KeyC'].map(device.holds));
  // KeyA is disabled and KeyC plays B, so neither visit dropped the edit that the other was busy
  // with.
  expect([desk.toasts, held.map(({ cells }) => cells[0])]).toEqual([
    [],
    [
      [0, 0, 0, 0],
      [0, 5, 0, 0],
    ],
  ]);
});

test('an edit that was still being prepared as its keyboard left goes out with the next one alone', async () => {
  const device = await desk.plugKnown();
  await pullOut(device);
  await plugIn(device);
  const { sendMsg } = DriverClient;
  let isBack = false;
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
    const asksForMacro = report[0][0] === 139;
    // The flag is raised before the first wait, so the macro questions of the next visit do not
    // pull the cable a second time.
    if (asksForMacro && !isBack) {
      isBack = true;
      disable('KeyC');
      await pullOut(device);
      await device.plugIn();
    }
    return sendMsg(...report);
  });
  editAtOnce(() => bindMacro('KeyC'));
  await asSoonAs(() => isBack);
  await device.isAtRest();
  send.mockRestore();
  // The macro was still being prepared when the key was disabled. The newer edit has to win, so
  // the cell is empty and no macro arrives late.
  expect([desk.toasts, (await device.holds('KeyC')).cells[0]]).toEqual([[], [0, 0, 0, 0]]);
});

test('a key that is refused for good keeps no other from its edit, and not one value more is written', async () => {
  const device = await desk.plugKnown();
  await device.isAtRest();
  const before = await device.memory();
  await device.forgetReports();
  await device.edit(() => travel(1, 'KeyA'));
  const [write] = await device.writes();
  // The first four values of the report that set KeyA pick out further writes of that kind for
  // refusal. They are taken from a real write, so the test need not build the report itself.
  await device.control.fail({ how: 'refused', command: write!.slice(0, 4), times: 10_000 }, device.path);
  await device.edit(() => travel(2, 'KeyA'));
  await device.edit(() => travel(1, 'KeyD'));
  const { keyNames } = await device.state();
  // KeyA differs because its first travel of 1 mm had been taken; the later 2 mm were refused and
  // told. KeyD has its own travel, and any further changed value would appear in this list.
  expect([desk.toasts, Object.keys(differences(before, await device.memory(), keyNames))]).toEqual([
    ['写入失败'],
    ['magnetic 0 travel KeyA', 'magnetic 0 travel KeyD'],
  ]);
});

test('a layer that is saved right after an edit has nothing of what the key was before', async () => {
  const device = await desk.plugKnown();
  const picture = pictureOf(magnetic);
  await device.edit(() => bindHoldTap('KeyA', 'KeyN', 'KeyO'));
  await pullOut(device);
  localStorage.setItem(keyCacheName(magnetic), picture);
  await plugIn(device);
  const { layerReading } = device.wj;
  editAtOnce(() => bindCombination('KeyA', 'KeyB'));
  // Starts the reading of the layer at once, while the remap may still be under way. The result
  // must not show the hold or tap that the outdated picture did not know of.
  layerReading.事件 = 'start_开始调用';
  await soon(() => expect(layerReading.事件).toBe('none_调用结束'));
  // KeyA has the HID usage 4, and it has to be told as a plain key.
  expect(layerReading.told?.modes.find(({ original }) => original === 4)?.option).toBe('normal');
});

test.each([
  ['one', false],
  ['empty one', true],
])('a macro that an Fn key does not take leaves the former %s to it', async (_, isEmpty) => {
  const device = await desk.plugKnown();
  const play = (times: number) => () => onFnLayer(() => bindMacro('KeyO', times));
  await device.edit(play(3));
  await device.isAtRest();
  if (isEmpty) {
    const slot = Number(Object.keys((await device.state()).macros)[0]);
    // Eight leading values and 56 zeros make one report of 64. It goes straight to the keyboard,
    // so the program must read again before it can know that the macro has become empty.
    const emptied = [macroWrite, slot, 0, 56, 1, 0, 0, 0, ...Array<number>(56).fill(0)];
    await DriverClient.sendRawMsg(emptied, device.path, CheckSumType.Bit7);
    await device.readAgain();
    await device.isAtRest();
  }
  const expected = await device.memory();
  // The macro itself can be written while the Fn key that should play it is refused. The former
  // macro must then be in its place again, whether it had steps or not.
  await device.control.fail({ how: 'refused', command: [fnKeys], times: 10_000 }, device.path);
  await device.edit(play(5));
  await device.control.heal(device.path);
  await device.isAtRest();
  expect([desk.toasts, await device.memory()]).toEqual([['写入失败'], expected]);
});

/** Each key plays another macro. */
async function fillSlots(device: DeviceOnDesk, count = 50): Promise<string[]> {
  const { keyNames } = await device.state();
  const keys = keyNames.filter((name) => /^(Key|Digit|F\d|Arrow|Bracket)/.test(name)).slice(0, count);
  // The number of plays rises with each key, from 1 up to 50 by default, so no two macros are
  // equal and able to share a slot.
  for (const [place, key] of keys.entries()) bindMacro(key, place + 1);
  await device.isAtRest();
  return keys;
}

describe('a macro that finds no place', () => {
  const pairAD = () => pair('KeyA', 'KeyD');
  const tooLong = () => bindMacro('KeyA', 64);
  const both = () => {
    pairAD();
    tooLong();
  };

  // Each row gives the state before, the edit, and what shall remain. On the plain keyboard the
  // rejected macro also takes back the pair made with it, while in the last two rows the pair
  // remains and only the macro is dropped.
  test.each<[id: number, before: () => void, edit: () => void, left: () => void]>([
    [plain, pairAD, tooLong, pairAD],
    [plain, () => disable('KeyA'), both, () => disable('KeyA')],
    // There a key of a pair may play something else.
    [magnetic, () => disable('KeyC'), both, pairAD],
    [older, () => disable('KeyC'), both, pairAD],
  ])('leaves no half of a pair on %i', async (id, before, edit, left) => {
    const device = await desk.plugKnown(id);
    await device.edit(before);
    const home = await device.control.copyMemory(device.path);
    // What shall remain is made on the keyboard itself and recorded, before the old memory is
    // restored for the real run.
    await device.edit(left);
    const expected = await device.memory();
    await returnTo(home, device);
    await device.edit(edit);
    await device.isAtRest();
    expect([desk.toasts, await device.memory()]).toEqual([['宏过长与当前设备不匹配'], expected]);
  });

  const [giveUp, play] = [() => disable('KeyA'), () => bindMacro('Space', 60)];
  test.each([
    ['before', plain, [giveUp, play]],
    ['before', magnetic, [giveUp, play]],
    ['behind', plain, [play, giveUp]],
    ['behind', magnetic, [play, giveUp]],
  ])('has one when another key gives up its slot right %s it, on %i', async (_, id, edits) => {
    const device = await desk.plugKnown(id);
    await fillSlots(device);
    const before = await device.memory();
    // Both edits are made in one pass, so the slot that KeyA gives up has to count as free for
    // Space, whichever of the two was set first.
    await device.edit(() => {
      for (const edit of edits) edit();
    });
    await device.isAtRest();
    const { keyNames } = await device.state();
    const changed = Object.keys(differences(before, await device.memory(), keyNames)).sort();
    // Nothing but the two keys may differ, so no other key has lost its macro to make room.
    expect([desk.toasts, changed]).toEqual([[], ['layers 0 0 KeyA', 'layers 0 0 Space']]);
  });
});

test('a key that is set to the macro that it plays keeps it when all slots are full and another key gets a new one', async () => {
  const device = await desk.plugKnown(plain);
  const [first, second] = (await fillSlots(device)) as [string, string];
  // The first key plays its macro once and now the second does the same, so both want an equal
  // macro.
  await device.edit(() => bindMacro(second, 1));
  await device.isAtRest();
  const before = await device.memory();
  await device.edit(() => {
    // The first key leaves that macro for a new one while the second asks for what it already
    // plays. The slot must not be taken as free just because one of its two users goes.
    bindMacro(first, 60);
    bindMacro(second, 1);
  });
  const { keyNames } = await device.state();
  const changed = Object.keys(differences(before, await device.memory(), keyNames));
  expect([desk.toasts, changed]).toEqual([[], [`layers 0 0 ${first}`]]);
});

test('keys that change their macros when all slots are full get them though the cable is pulled at any report', async () => {
  const device = await desk.plugKnown(plain);
  const [first, second] = (await fillSlots(device)) as [string, string];
  const home = await device.control.copyMemory(device.path);
  const edit = () => {
    // The first key takes over the macro that the second plays, and the second gets a new one in
    // the same pass. With no slot free, the order in which slots are given up and filled matters.
    bindMacro(first, 2);
    bindMacro(second, 60);
  };
  await device.forgetReports();
  await device.edit(edit);
  const [expected, { length }] = [await device.memory(), await device.writes()];
  // The number of writes in the quiet run sets the places, so the cable is pulled once at each
  // report index of that run.
  for (let place = 0; place < length; place += 1) {
    await returnTo(home, device);
    await inTrouble(device, 'pulled', [place, []], edit);
    expect([desk.toasts, await device.memory()], `at report ${place}`).toEqual([[], expected]);
  }
});

describe('macros that are set in the first moment of a visit', () => {
  test.each<[name: string, id: number, isLong: boolean]>([
    ['a magnetic keyboard', magnetic, true],
    ['a plain keyboard', plain, true],
    ['a keyboard that is put away at once', magnetic, false],
  ])('leave the slots of the former ones to others: %s', async (_, id, isLong) => {
    const device = await desk.plugKnown(id);
    for (const times of [3, 4, 5, 6]) {
      await pullOut(device);
      await plugIn(device);
      editAtOnce(() => {
        bindMacro('KeyA', times);
        onFnLayer(() => bindMacro('KeyO', times));
      });
      // In the short case the next round pulls the cable as soon as the edit is done, so the
      // former slots may not have been looked at yet.
      await (isLong ? device.isAtRest() : device.isEditDone());
    }
    await device.isAtRest();
    // Two keys were given a new macro four times over, and two macros remain. Slots that were
    // never given back would add to this count.
    expect([desk.toasts, Object.keys((await device.state()).macros).length]).toEqual([[], 2]);
  });

  test('leave another key its macro when they go out once more on the next visit', async () => {
    const device = await desk.plugKnown();
    // Taken before KeyM has its macro, so on the next visit the program sees that slot as unused.
    const picture = pictureOf(magnetic);
    await device.edit(() => bindMacro('KeyM', 20));
    await device.isAtRest();
    const { keyNames } = await device.state();
    const before = await device.memory();
    await pullOut(device);
    localStorage.setItem(keyCacheName(magnetic), picture);
    await plugIn(device);
    editAtOnce(() => bindMacro('KeyA', 5));
    await asSoonAs(() => !device.wj.按键修改动作);
    // The cable goes as soon as the edit has been handled, which leaves the rest of the reading
    // undone. KeyA's macro may then be written once more on the next visit, where KeyM's slot must
    // still be spared.
    await pullOut(device);
    await plugIn(device);
    editAtOnce(() => travel(1, 'KeyA', 'KeyW', 'KeyE', 'KeyR', 'KeyT', 'KeyU', 'KeyI'));
    await device.isAtRest();
    const changed = Object.keys(differences(before, await device.memory(), keyNames));
    // The travels change values of the switches on purpose, so only differences in the layers are
    // compared.
    expect([desk.toasts, changed.filter((place) => place.startsWith('layers'))]).toEqual([
      [],
      ['layers 0 0 KeyA'],
    ]);
  });

  test('leave its slot to a key whose macro is still to be recorded, and of which nothing is known yet', async () => {
    const device = await desk.plugKnown();
    const picture = pictureOf(magnetic);
    await device.edit(() => bindMacro('KeyM', 0));
    await device.isAtRest();
    const { keyNames } = await device.state();
    const before = await device.memory();
    await pullOut(device);
    // Clearing the storage removes whatever the program had kept, and only the picture from before
    // KeyM's macro is put back. KeyM's slot is thus known to the keyboard alone.
    localStorage.clear();
    localStorage.setItem(keyCacheName(magnetic), picture);
    await plugIn(device);
    editAtOnce(() => bindMacro('KeyA', 5));
    await device.isAtRest();
    const changed = Object.keys(differences(before, await device.memory(), keyNames));
    expect([desk.toasts, changed]).toEqual([[], ['layers 0 0 KeyA']]);
  });

  test.each<[how: string, key: string, edit: (wj: WJ) => void]>([
    ['is set', 'KeyM', () => bindMacro('KeyM', 5)],
    [
      'is a mere picture and posted by hand',
      'KeyA',
      (wj) => wj.postKeyEdit({ type: '改键', keys: ['KeyA'] }),
    ],
  ])('leave other keys the macro that they play from one slot: one that %s', async (_, key, edit) => {
    const device = await desk.plugKnown(plain);
    await device.edit(() => bindMacro('KeyA', 5));
    // This picture shows the macro on KeyA, which the worn keyboard does not have. In the second
    // case the key is posted from that picture without being set by a user.
    const picture = pictureOf(plain);
    await pullOut(device);
    // Its keys M and N play one macro.
    await device.control.wear(device.path);
    await device.control.ownKeys({ profile: 0 }, device.path);
    const { keyNames } = await device.state();
    const before = await device.memory();
    localStorage.setItem(keyCacheName(plain), picture);
    await plugIn(device);
    editAtOnce(() => edit(device.wj));
    await device.isAtRest();
    const changed = Object.keys(differences(before, await device.memory(), keyNames));
    // Just the edited key may change. If the shared slot were overwritten, the other key that
    // plays from it would follow unasked.
    expect([desk.toasts, changed]).toEqual([[], [`layers 0 0 ${key}`]]);
  });

  test.each<[name: string, edit: (device: DeviceOnDesk) => void]>([
    ['another macro', () => onFnLayer(() => bindMacro('KeyP', 5))],
    ['a configuration of one key', ({ wj }) => applyToP(wj)],
  ])('touch no other key when %s comes while a slot is looked for', async (_, edit) => {
    const device = await desk.lay({ id: withLayers });
    await device.control.wear(device.path);
    const { keyNames } = await device.state();
    const before = await device.memory();
    await plugIn(device);
    appStore.setCurrentDeviceIdAddr(withLayers, device.path);
    const { sendMsg } = DriverClient;
    const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation((...report) => {
      // The second edit starts while the program is asking for macro steps in search of a slot.
      // From here on two edits depend on what that search finds.
      if (report[0][0] === macroSteps) {
        send.mockRestore();
        editAtOnce(() => edit(device));
      }
      return sendMsg(...report);
    });
    editAtOnce(() => onFnLayer(() => bindMacro('KeyO', 5)));
    await device.isAtRest();
    const changed = Object.keys(differences(before, await device.memory(), keyNames));
    // Both Fn keys have their new function, and no key that plays from an existing slot was
    // changed by either.
    expect([desk.toasts, changed]).toEqual([[], ['fnLayers mac 0 KeyO', 'fnLayers mac 0 KeyP']]);
  });

  test('have a place where the picture of an unread layer names all slots that are free', async () => {
    const device = await desk.plugKnown(withLayers);
    appStore.chooseLayer(1);
    await device.isAtRest();
    await fillSlots(device, 30);
    appStore.chooseLayer(0);
    await device.isAtRest();
    const { keyNames } = await device.state();
    const before = await device.memory();
    const picture = pictureOf(withLayers);
    await pullOut(device);
    // Renames the slots in the picture to 30 up to 49, so 7 becomes 37 and 25 becomes 35. Together
    // with the thirty macros of the other layer the picture then claims all fifty slots, though
    // the keyboard has free ones.
    const ofAnother = picture.replace(/"macroIndex":(\d+)/g, (_, slot) => `"macroIndex":${30 + (slot % 20)}`);
    localStorage.setItem(keyCacheName(withLayers), ofAnother);
    await plugIn(device);
    await device.edit(() => editAtOnce(() => bindMacro('KeyA', 60)));
    await device.isAtRest();
    const changed = Object.keys(differences(before, await device.memory(), keyNames));
    // A place was found all the same, so what the picture claims for a layer that was not read did
    // not count as taken.
    expect([desk.toasts, changed]).toEqual([[], ['layers 0 0 KeyA']]);
  });

  test('have a place when all slots are full, and wait for no steps of the others', async () => {
    const device = await desk.plugKnown();
    const { keyNames } = await device.state();
    const keys = await fillSlots(device);
    const before = await device.memory();
    await pullOut(device);
    await plugIn(device);
    await device.forgetReports();
    await device.edit(() => editAtOnce(() => bindMacro(keys[0]!, 60)));
    // Counted before the device comes to rest, so only what the edit itself had to wait for is
    // measured and not the reading that follows.
    const questions = (await device.commands()).length;
    await device.isAtRest();
    const changed = Object.keys(differences(before, await device.memory(), keyNames));
    expect([desk.toasts, changed]).toEqual([[], [`layers 0 0 ${keys[0]}`]]);
    // The steps of the other macros would take a hundred more.
    expect(questions).toBeLessThan(150);
  });
});

describe('half an advanced key is taken back', () => {
  /** The keyboard takes the actions of the key, and not its form. */
  async function bindHalf(device: DeviceOnDesk, key = 'KeyR'): Promise<void> {
    await device.forgetReports();
    await device.control.fail({ how: 'refused', command: [switchWrite], times: 10_000 }, device.path);
    // The form is refused while the actions still go through, so the keyboard is left with actions
    // that do not fit the mode of the key.
    editAtOnce(() => bindHoldTap(key, 'KeyN', 'KeyO'));
    const isAtForm = ([command]: number[]) => command === switchWrite;
    // Returns once a write of the form has been tried. The actions are in the keyboard by then,
    // and the program has not yet given up.
    await asSoonAs(async () => (await device.writes()).some(isAtForm));
  }
  /** The keyboard does not take the former actions of the key either. */
  async function leaveHalf(device: DeviceOnDesk, key?: string): Promise<void> {
    await bindHalf(device, key);
    // Refusing the key writes only now lets the new actions in but keeps the former ones out. The
    // program cannot undo the half on this visit and has to remember it.
    await device.control.fail({ how: 'refused', command: [keyWrite], times: 10_000 }, device.path);
    await device.isAtRest();
    await device.control.heal(device.path);
  }
  async function comeBack(device: DeviceOnDesk): Promise<void> {
    await pullOut(device);
    await device.control.heal(device.path);
    await plugIn(device);
    await device.isAtRest();
  }

  const bindAgain = () => bindHoldTap('KeyR', 'KeyN', 'KeyO');
  function bindAgainBetweenTries(): void {
    const { sendMsg } = DriverClient;
    const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
      // KeyC's write arrives, KeyR is bound anew, and the write is then reported as failed. The
      // new binding thus comes between two tries of another edit, where it could be mistaken for
      // part of the old half.
      const isTaken = await sendMsg(...report);
      if (report[0][0] !== keyWrite) return isTaken;
      send.mockRestore();
      bindAgain();
      throw new Error('Nobody has heard that it arrived.');
    });
    editAtOnce(() => disable('KeyC'));
  }
  test.each<[since: string, ...edits: (() => void)[]]>([
    [''],
    [', and other keys were set since', () => disable('KeyC'), () => disable('KeyD')],
    [', and the key got another travel since', () => travel(1, 'KeyR')],
    [', unless it was set once more since', bindAgain],
    [', unless it was set once more while another edit was tried again', bindAgainBetweenTries],
  ])('when the keyboard has not taken its former actions on the visit before%s', async (_, ...edits) => {
    const device = await desk.plugKnown();
    const home = await device.control.copyMemory(device.path);
    // The same later edits run on a whole keyboard first. The expected memory therefore shows what
    // they leave when there was no half to take back.
    for (const edit of edits) await device.edit(edit);
    const expected = await device.memory();
    await returnTo(home, device);
    await leaveHalf(device);
    for (const edit of edits) await device.edit(edit);
    await comeBack(device);
    expect([desk.toasts, await device.memory()]).toEqual([['写入失败'], expected]);
  });

  test.each<[since: string, fail: (device: DeviceOnDesk) => Promise<void>]>([
    [
      'was refused',
      async (device) => {
        await device.control.fail({ how: 'refused', command: [keyWrite], times: 10_000 }, device.path);
        await device.edit(() => disable('KeyC'));
      },
    ],
    ['was left as such a half', (device) => leaveHalf(device, 'KeyW')],
  ])('when another key %s since', async (_, fail) => {
    const device = await desk.plugKnown();
    const before = await device.memory();
    await leaveHalf(device);
    await fail(device);
    await comeBack(device);
    // There is one message for each failed edit and none for the cleaning up itself. The memory is
    // as before, so the second failure did not make the program forget the first half.
    expect([desk.toasts, await device.memory()]).toEqual([['写入失败', '写入失败'], before]);
  });

  test('not when it was set once more after the keyboard had missed that, and another key was set then', async () => {
    const device = await desk.plugKnown();
    await device.edit(bindAgain);
    await device.edit(() => disable('KeyC'));
    const expected = await device.memory();
    // Returns both keys to their start after the expected memory was recorded, so the half begins
    // from the same state.
    await device.edit(() => restore('KeyR', 'KeyC'));
    await device.isAtRest();
    await leaveHalf(device);
    // A single refusal makes the new binding fail once and then arrive by a retry. From then on
    // the binding is wanted, and taking back the old half would destroy it.
    await device.control.fail({ how: 'refused', command: [keyWrite] }, device.path);
    await device.edit(bindAgain);
    await device.edit(() => disable('KeyC'));
    await comeBack(device);
    expect([desk.toasts, await device.memory()]).toEqual([['写入失败'], expected]);
  });

  test('by the next page without another word to its user', async () => {
    const device = await desk.plugKnown();
    const before = await device.memory();
    await leaveHalf(device);
    const { timeOrigin } = performance;
    // A different time origin makes this look like another page, which cannot rely on what the
    // former one still had in mind.
    const page = vi.spyOn(performance, 'timeOrigin', 'get').mockReturnValue(timeOrigin + 1);
    await device.reloadPage();
    await device.isAtRest();
    page.mockRestore();
    // The single message comes from the page on which the edit failed. The next page restores the
    // key silently.
    expect([desk.toasts, await device.memory()]).toEqual([['写入失败'], before]);
  });

  test.each<[when: string, keyQuestions: number, minutes: number]>([
    ['when its layer was not read yet, and its user comes back much later', 1, 11],
    ['when the keyboard tells no keys on the next visit', 300, 0],
  ])('%s', async (_, keyQuestions, minutes) => {
    const device = await desk.plugKnown();
    const before = await device.memory();
    await pullOut(device);
    // Leaves out the wait for rest, so the half is made while the layer has not been read in full.
    await plugIn(device);
    await bindHalf(device);
    await pullOut(device);
    await device.control.heal(device.path);
    const { now } = Date;
    // The clock is moved on by the minutes of the case, 11 or none, through the real function
    // saved above. Time still passes, so waits that compare two readings keep working.
    const clock = vi.spyOn(Date, 'now').mockImplementation(() => now() + minutes * 60_000);
    // One refusal delays the reading of the keys a little, while 300 keep the visit from learning
    // them at all.
    await device.control.fail({ how: 'refused', command: [keyRead], times: keyQuestions }, device.path);
    await plugIn(device);
    await device.isAtRest();
    clock.mockRestore();
    // One more visit with clock and keyboard back to normal gives the program its last chance to
    // take the half back, after which the memory must be as before.
    await comeBack(device);
    expect([desk.toasts, await device.memory()]).toEqual([['写入失败'], before]);
  });
});
