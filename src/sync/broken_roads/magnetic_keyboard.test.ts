/*
 * Disturbs the traffic of a magnetic keyboard and checks that its memory and the shown keys still
 * end as they should. Lists of edits feed two shared sets of trials. A longer test then brings one
 * keyboard back under trouble at many reports, and a second keyboard on the same desk must come
 * through unchanged.
 */
import { afterAll, afterEach, expect, test, vi } from 'vitest';
import { answerTroubles, inTrouble, placesIn, tryEdits, tryGivenUpEdits } from '../testing/broken_roads';
import { Desk, soon } from '../testing/desk';
import * as edits from '../testing/edits';
import { bindCombination, bindDynamicKeystroke, bindMacro } from '../testing/user';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const desk = Desk.start();
afterEach(() => desk.clear());
afterAll(() => desk.stop());

const ofKeys = [...edits.keyEdits, ...edits.magneticEdits];
tryEdits(desk, 2116, [
  ...ofKeys,
  edits.macroPlayedAnew,
  ...edits.richPairs,
  edits.light,
  edits.sideLight,
  edits.sleepTime,
  edits.protection,
]);
/**
 * Only the edits with these two names get an extra variant that is taken back; the others run as
 * they are.
 */
const bindings = ofKeys.filter(([name]) => ['a pair', 'an advanced key'].includes(name));
tryGivenUpEdits(desk, 2116, [...ofKeys, ...bindings.map(edits.takenBack)], edits.anotherKey);

test('a keyboard comes back whole in spite of trouble with any report, and takes what is changed meanwhile', async () => {
  const other = await desk.plug();
  await other.edit(() => bindCombination('KeyQ', 'KeyB'));
  await other.edit(() => edits.travel(1, 'KeyQ', 'KeyW'));
  const ofOther = [await other.memory(), other.shownKeys()];

  const keyboard = await desk.plug();
  await keyboard.edit(() => bindDynamicKeystroke('KeyZ', 'KeyW', 'KeyX', 'KeyY', 'KeyZ'));
  await keyboard.edit(() => bindMacro('KeyX'));
  const look = async () => [await keyboard.memory(), keyboard.shownKeys()];
  const lookAfter = async (change: () => void) => {
    await keyboard.edit(change);
    return { change, expected: await look() };
  };
  // Both turns touch KeyA and KeyD with different values, 1.5 and 1.2 for the travel. As the turns
  // alternate, an edit that is lost leaves the values of the turn before and shows.
  const turns = [
    await lookAfter(() => {
      bindCombination('KeyA', 'KeyB');
      edits.travel(1.5, 'KeyD');
    }),
    await lookAfter(() => {
      bindCombination('KeyA', 'KeyC');
      edits.travel(1.2, 'KeyD');
    }),
  ];

  const comeBack = async () => {
    await keyboard.pullOut();
    // The page has to notice the loss first, so that plugging in begins a new visit.
    await soon(() => expect(keyboard.wj.isOnline).toBe(false));
    // The model's cache shall picture the other one.
    await other.edit(() => edits.travel(1, 'KeyQ'));
    await keyboard.plugIn();
    await keyboard.isReady();
  };
  keyboard.forgetReports();
  await comeBack();
  await keyboard.isAtRest();
  const reports = await keyboard.commands();
  for (const [turn, place] of placesIn(reports).entries()) {
    // Two successive turns share one kind of trouble, so that it meets both changes: turns 0 and 1
    // take the first kind, 2 and 3 the second, and the list starts over at its end.
    const how = answerTroubles[Math.floor(turn / 2) % answerTroubles.length]!;
    const { change, expected } = turns[turn % 2]!;
    await inTrouble(keyboard, how, [place, reports], () => comeBack().then(change));
    expect([desk.toasts, await look()], `report ${place} is ${how}`).toEqual([[], expected]);
  }
  expect([await other.memory(), other.shownKeys()]).toEqual(ofOther);
});
