/*
 * Repeats edits while one report after another is lost, delayed, refused or cut off with the
 * cable. A rehearsal without trouble records the reports and the states before and after the edit.
 * The tests then strike at chosen places in that record and compare again. An edit either holds in
 * spite of a single trouble, or is reported once when it is given up. The last test does the same
 * to a keyboard that comes back while another of its model stays connected. Each round has to
 * return to a known state, or the next comparison would be worthless.
 */
import { afterAll, afterEach, expect, test, vi } from 'vitest';
import { deepEqual } from '../common';
import { DriverClient } from '../driver_link';
import { appStore } from '../store';
import { Desk, type KeyboardOnDesk, soon } from './testing/desk';
import {
  bindCombination,
  bindDynamicKeystroke,
  bindMacro,
  disable,
  onFnLayer,
  pair,
  pick,
  restore,
} from './testing/user';

vi.mock('../driver_link/sleep', () => import('./testing/fast_sleep'));

const desk = Desk.start();
afterEach(() => desk.clear());
afterAll(() => desk.stop());

/**
 * All that a keyboard holds of its keys: macros by what they play, not by their slots. The distances of a rapid
 * trigger count while it is on.
 */
async function memory(keyboard: KeyboardOnDesk) {
  const { layers, fnLayers, magnetic, profile, macros } = await keyboard.state();
  // The third number of a macro cell is its slot. [9, 0, 1, 0] becomes 9, 0 and the content of
  // slot 1, so the same macro in another slot compares as equal.
  const withMacro = (cell: number[]) => (cell[0] === 9 ? [9, cell[1], macros[cell[2]!]] : cell);
  // Rapid trigger is on from mode 128 upwards. Below that the distance is without effect and
  // counts as 0, so leftovers make no difference.
  const ofRapidTrigger = (values: number[], { mode }: { mode: number[] }) =>
    values.map((value, position) => (mode[position]! < 128 ? 0 : value));
  return {
    ...{ fnLayers, profile },
    layers: layers.map((profiles) => profiles.map((cells) => cells.map(withMacro))),
    magnetic: magnetic.map((lists) => ({
      ...lists,
      firePressTravel: ofRapidTrigger(lists.firePressTravel, lists),
      fireLiftTravel: ofRapidTrigger(lists.fireLiftTravel, lists),
    })),
  };
}

/** Does something while the report at that place, counted from now, is in trouble. */
async function inTrouble(keyboard: KeyboardOnDesk, how: Trouble, place: number, act: () => unknown) {
  // A pulled cable is played at the sending side, and the other troubles by the keyboard's
  // control. Both count places from 0, so this has to be set just before the act.
  const road = how === 'pulled' ? pullAt(keyboard, place) : undefined;
  if (how !== 'pulled') {
    await keyboard.control.fail({ how, after: place, milliseconds: 20 }, keyboard.path);
  }
  await act();
  // Healing any earlier could lift the trouble before the report it is meant for.
  await keyboard.isAtRest();
  // The road may have been shorter this time.
  await keyboard.control.heal(keyboard.path);
  // Has no effect if the cable was pulled, as the spy is then gone already.
  road?.mockRestore();
}

function pullAt(keyboard: KeyboardOnDesk, place: number) {
  const { sendMsg } = DriverClient;
  let count = 0;
  const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
    // Reports to other devices are not counted, since the path is compared first. With place 2,
    // reports 0 and 1 pass and the third one is struck.
    if (report[1] !== keyboard.path || count++ !== place) return sendMsg(...report);
    // Half of them arrive before.
    if (place % 2 === 0) await sendMsg(...report);
    // Removed before the cable is pulled, so the reports of the next visit go the normal way.
    send.mockRestore();
    // Held on to here because the keyboard gets a new state when it returns, and it is the old one
    // that must go offline.
    const { wj } = keyboard;
    await keyboard.pullOut();
    // Not awaited, so the sender gets its error first and the plug goes in once the old state is
    // offline.
    void soon(() => expect(wj.isOnline).toBe(false)).then(keyboard.plugIn);
    throw new Error('The device was unplugged: plug it in again.');
  });
  return send;
}

/**
 * For questions, whose answers can go wrong too. Writes get the shorter list below.
 */
const answerTroubles = ['lost', 'late', 'short', 'unheard', 'refused', 'pulled'] as const;
const writeTroubles = ['refused', 'pulled'] as const;
type Trouble = (typeof answerTroubles)[number];

const travel = (mm: number, ...keys: string[]) => {
  pick(...keys);
  appStore.设置按下(mm);
};
const manyKeys = ['KeyQ', 'KeyW', 'KeyE', 'KeyR', 'KeyT', 'KeyZ', 'KeyU', 'KeyI'];

/**
 * Each undo must lead back to exactly what the rehearsal saw before the edit. A travel therefore
 * goes back to 2.
 */
const edits: [name: string, edit: () => void, undo: () => void][] = [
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
  [
    'an advanced key',
    () => bindDynamicKeystroke('KeyA', 'KeyW', 'KeyX', 'KeyY', 'KeyZ'),
    () => restore('KeyA'),
  ],
  ['a pair', () => pair('KeyA', 'KeyD'), () => appStore.resetSnapKey('KeyA', 'KeyD')],
  ['a travel', () => travel(1, 'KeyA'), () => travel(2, 'KeyA')],
  ['many travels', () => travel(1, ...manyKeys), () => travel(2, ...manyKeys)],
  [
    'two edits at once',
    () => {
      // Travels and key layers are written separately, so trouble can strike between the two
      // halves of this edit.
      travel(1, 'KeyD');
      disable('KeyA');
    },
    () => {
      travel(2, 'KeyD');
      restore('KeyA');
    },
  ],
];

/** Where trouble is tried: at every report, though of the many pages of one list every fifth will do. */
const placesIn = (reports: number[][]) =>
  [...reports.keys()].filter(
    (place) =>
      place % 5 === 0 || String(reports[place]!.slice(0, 2)) !== String(reports[place - 1]?.slice(0, 2)),
  );

/**
 * These touch a key that no edit uses and cancel each other out. They make the engine write again
 * without changing the result.
 */
const otherEdits = [() => disable('KeyC'), () => restore('KeyC')];

/** What the keyboard and the pages have with the edit and without it, and the reports that it takes. */
async function rehearse(edit: () => void, undo: () => void) {
  const keyboard = await desk.plugKnown();
  const look = async () => ({ memory: await memory(keyboard), shown: keyboard.shownKeys() });
  // A restored key has the travels of the catalogue, which need not be those of the factory.
  for (const change of [edit, undo, ...otherEdits]) await keyboard.edit(change);
  const before = await look();
  // Forgets the warm-up, so that places count from the first report of the edit.
  keyboard.forgetReports();
  await keyboard.edit(edit);
  const reports = await keyboard.commands();
  const after = await look();
  await keyboard.edit(undo);
  // The callers undo the edit after every round and rely on arriving here again.
  expect(await look()).toEqual(before);
  return { keyboard, look, before, after, reports };
}

test.each(edits)('%s holds in spite of trouble with any report', async (_, edit, undo) => {
  const { keyboard, look, before, after, reports } = await rehearse(edit, undo);
  for (const place of placesIn(reports)) {
    // Commands below 128 write, the others ask.
    const troubles = reports[place]![0]! < 128 ? writeTroubles : answerTroubles;
    // The place picks the trouble in turn: a question at place 7 gives 7 % 6 = 1, which is late.
    const how = troubles[place % troubles.length]!;
    await inTrouble(keyboard, how, place, edit);
    expect([desk.toasts, await look()], `report ${place} is ${how}`).toEqual([[], after]);
    await keyboard.edit(undo);
    expect(await look(), `report ${place} was ${how}`).toEqual(before);
  }
});

test.each(edits)(
  '%s that is given up at any report is told, and does not come true later',
  async (_, edit, undo) => {
    const { keyboard, look, before, after, reports } = await rehearse(edit, undo);
    for (const place of placesIn(reports)) {
      const name = `from report ${place} on`;
      desk.toasts.length = 0;
      // Refused from this place on, and not once as above, so repeating cannot help.
      await keyboard.control.fail({ how: 'refused', after: place, times: 1000 }, keyboard.path);
      await keyboard.edit(edit);
      await keyboard.control.heal(keyboard.path);
      await keyboard.isAtRest();
      const left = await look();
      // Values that the keyboard holds already are left out, so the road may have been shorter this time.
      const isTaken = deepEqual(left, after);
      // If the keyboard has the whole edit after all, a message would be wrong. Otherwise there
      // must be exactly one.
      expect(desk.toasts, name).toEqual(isTaken ? [] : ['写入失败']);
      // An edit may stop halfway. Then neither state fits, but pages and keyboard must still
      // agree.
      if (!isTaken && !deepEqual(left, before)) await keyboard.expectAgreement();

      for (const change of otherEdits) await keyboard.edit(change);
      // Further writes must not bring along the rest of the edit that was reported as failed.
      expect(await look(), name).toEqual(left);
      await keyboard.edit(undo);
      expect(await look(), name).toEqual(before);
    }
  },
);

test('a keyboard comes back whole in spite of trouble with any report, and takes what is changed meanwhile', async () => {
  const other = await desk.plug();
  await other.edit(() => bindCombination('KeyQ', 'KeyB'));
  await other.edit(() => travel(1, 'KeyQ', 'KeyW'));
  // Both share the cache of their model, so this is kept to show at the end that the second one
  // left the first alone.
  const ofOther = [await memory(other), other.shownKeys()];

  const keyboard = await desk.plug();
  await keyboard.edit(() => bindDynamicKeystroke('KeyZ', 'KeyW', 'KeyX', 'KeyY', 'KeyZ'));
  await keyboard.edit(() => bindMacro('KeyX'));
  const look = async () => [await memory(keyboard), keyboard.shownKeys()];
  const lookAfter = async (change: () => void) => {
    await keyboard.edit(change);
    return { change, expected: await look() };
  };
  // Two changes with different values take turns. A single one would already be held from the
  // second round on, leaving nothing to write.
  const turns = [
    await lookAfter(() => {
      bindCombination('KeyA', 'KeyB');
      travel(1.5, 'KeyD');
    }),
    await lookAfter(() => {
      bindCombination('KeyA', 'KeyC');
      travel(1.2, 'KeyD');
    }),
  ];

  const comeBack = async () => {
    await keyboard.pullOut();
    await soon(() => expect(keyboard.wj.isOnline).toBe(false));
    // The model's cache shall picture the other one.
    await other.edit(() => travel(1, 'KeyQ'));
    await keyboard.plugIn();
    await keyboard.isReady();
  };
  keyboard.forgetReports();
  await comeBack();
  await keyboard.isAtRest();
  // Each trouble covers two turns, so it meets both changes: turns 0 and 1 are lost, 2 and 3 are
  // late.
  for (const [turn, place] of placesIn(await keyboard.commands()).entries()) {
    const how = answerTroubles[Math.floor(turn / 2) % answerTroubles.length]!;
    const { change, expected } = turns[turn % 2]!;
    // The change is made as soon as the keyboard is ready, while the rest may still be read behind
    // the pages.
    await inTrouble(keyboard, how, place, () => comeBack().then(change));
    expect([desk.toasts, await look()], `report ${place} is ${how}`).toEqual([[], expected]);
  }
  expect([await memory(other), other.shownKeys()]).toEqual(ofOther);
});
