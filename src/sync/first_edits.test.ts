/*
 * Edits a keyboard that has just come back, while its layer is still unread and the program may
 * hold the picture that another keyboard left. The usual path is to pull the keyboard out, change
 * the other one meanwhile, plug the first in again and edit it at once; then the tests look at the
 * reports sent and at what the device holds. They share one desk, which is cleared after each
 * test, so both keyboards are plugged anew every time.
 */
import { afterAll, afterEach, beforeEach, expect, test, vi } from 'vitest';
import { appStore } from '../store';
import { beginNextPass } from './next_pass';
import { placesIn } from './testing/broken_roads';
import { Desk, soon } from './testing/desk';
import type { DeviceOnDesk } from './testing/device_on_desk';
import { type Edit, keyEdits, magneticEdits, rapidTrigger, takenBack, travel } from './testing/edits';
import { setByOthers } from './testing/kinds_of_edits';
import { bindCombination, bindDynamicKeystroke, disable, pair, pick, restore } from './testing/user';

// Vitest hoists this above the imports, so the store and the sync code already load with the fast
// sleep.
vi.mock('../common/sleep', () => import('./testing/fast_sleep'));

const desk = Desk.start({ models: [2116, 2811] });
let [other, keyboard]: DeviceOnDesk[] = [];
afterEach(() => desk.clear());
afterAll(() => desk.stop());

const keyPage = 138;
/** A layer takes more than forty. */
const mostQuestions = 15;

async function plugInAgain(meanwhile = async () => {}) {
  // The keyboard has to be seen offline before meanwhile runs. Its reports are dropped before it
  // returns, so the commands seen later start with those of the reconnect.
  await keyboard!.pullOut();
  await soon(() => expect(keyboard!.wj.isOnline).toBe(false));
  await meanwhile();
  await keyboard!.forgetReports();
  await keyboard!.plugIn();
  await keyboard!.isReady();
}
async function comeBack(meanwhile = async () => {}) {
  await plugInAgain(meanwhile);
  // Drops the reports of the reconnect too, so the tests count only what is asked and written from
  // here on.
  await keyboard!.forgetReports();
}

/** The program has a picture of another keyboard of the model then. */
const editOther = () => other!.edit(() => disable('KeyP'));

/** Its keys are told slowly as well. */
async function slowDown() {
  await editOther();
  // Four questions that start with 138 are held back for 300 ms each, 1.2 seconds when they come
  // one after another, so that the edit meets an unread layer.
  await keyboard!.control.fail(
    { how: 'late', command: [keyPage], milliseconds: 300, times: 4 },
    keyboard!.path,
  );
}

beforeEach(async () => {
  other = await desk.plug();
  keyboard = await desk.plug();
});

test('an edit of a few keys waits for few questions, and touches no other key', async () => {
  await keyboard!.edit(() => bindCombination('KeyX', 'KeyY'));
  await comeBack(slowDown);
  await keyboard!.edit(() => {
    bindCombination('KeyA', 'KeyB');
    travel(1.5, 'KeyD', 'KeyF');
    // As the frame does, since the user waits.
    beginNextPass();
  });
  const commands = await keyboard!.commands();
  // Questions after the last write do not count, since no edit waits for them any more.
  const lastWrite = commands.findLastIndex(keyboard!.isWrite);
  expect(
    commands.slice(0, lastWrite + 1).filter((command) => !keyboard!.isWrite(command)).length,
  ).toBeLessThan(mostQuestions);
  expect(await keyboard!.writes()).toHaveLength(3);

  // What comes later knows of it, though the layer is still unread.
  await keyboard!.edit(() => travel(2, 'KeyD'));
  expect((await keyboard!.holds('KeyD')).magnetic.travel).toBe(200);

  await keyboard!.isAtRest();
  const [a, x, p] = await Promise.all(['KeyA', 'KeyX', 'KeyP'].map(keyboard!.holds));
  // A combination has its key in the second byte, a plain key in the third. 5 is B from the new
  // edit, 28 is Y from before the unplugging, and 19 is P itself, since only the other keyboard
  // had it disabled.
  expect([a, x, p].map((key) => key!.cells[0])).toEqual([
    [0, 5, 0, 0],
    [0, 28, 0, 0],
    [0, 0, 19, 0],
  ]);
  // The three from before and one for the 2 mm: reading the rest of the layer writes nothing back.
  expect(await keyboard!.writes()).toHaveLength(4);
  await keyboard!.expectAgreement();
});

test('a remapped key that turns out to be an advanced one becomes an ordinary one', async () => {
  await keyboard!.edit(() => bindDynamicKeystroke('KeyA', 'KeyW', 'KeyX', 'KeyY', 'KeyZ'));
  await comeBack(slowDown);
  await keyboard!.edit(() => bindCombination('KeyA', 'KeyB'));
  await keyboard!.isAtRest();
  const { cells, magnetic } = await keyboard!.holds('KeyA');
  expect([cells[0], magnetic.mode, desk.toasts]).toEqual([[0, 5, 0, 0], 0, []]);
  await keyboard!.expectAgreement();
});

test('a travel that is set while the layer is being read brings no remap of another keyboard', async () => {
  const secondSubLayer = [keyPage, 0, 255, 0, 1];
  // With comeBack the reports of the reconnect would be dropped, and the question awaited below
  // may be among them.
  await plugInAgain(async () => {
    await other!.edit(() => bindCombination('KeyA', 'KeyB'));
    const late = { how: 'late', command: secondSubLayer, milliseconds: 500, times: 3 } as const;
    await keyboard!.control.fail(late, keyboard!.path);
  });
  await soon(async () => {
    const asked = (await keyboard!.commands()).map((command) => command.slice(0, 5));
    expect(asked).toContainEqual(secondSubLayer);
  });
  await keyboard!.edit(() => {
    travel(1.5, 'KeyA');
    beginNextPass();
  });
  await keyboard!.isAtRest();
  const { cells, magnetic } = await keyboard!.holds('KeyA');
  // 4 is A itself, so the combination of the other keyboard did not come over; 1.5 mm is held as
  // 150.
  expect([cells[0], magnetic.travel]).toEqual([[0, 0, 4, 0], 150]);
});

test.each([
  ['at once', () => {}],
  // That the program does not know of it makes it read the whole layer.
  ['after the layer was read', rapidTrigger[1]],
])(
  'keys that are paired %s keep their remaps and travels, whatever another keyboard has there',
  async (_, prepare) => {
    await keyboard!.edit(prepare);
    await comeBack(async () => {
      await other!.edit(() => bindCombination('KeyA', 'KeyB'));
      await other!.edit(() => travel(1.5, 'KeyA', 'KeyD'));
    });
    await keyboard!.edit(() => {
      pair('KeyA', 'KeyD');
      beginNextPass();
    });
    await keyboard!.isAtRest();
    const [a, d] = [await keyboard!.holds('KeyA'), await keyboard!.holds('KeyD')];
    expect([a.cells[0], a.magnetic.mode, a.magnetic.travel]).toEqual([[0, 0, 4, 0], 7, 200]);
    // The remainder leaves out the bit worth 128, so 7 and 135 both pass. A travel of 200 is 2 mm,
    // where the other keyboard was given 1.5.
    expect([d.cells[0], d.magnetic.mode % 128, d.magnetic.travel]).toEqual([[0, 0, 7, 0], 7, 200]);
  },
);

test('a key in a mode that only other programs know keeps its travels when it is restored at a first visit', async () => {
  await keyboard!.edit(() => travel(1.2, 'KeyL'));
  await setByOthers(keyboard!);
  await keyboard!.pullOut();
  await keyboard!.forgetVisit();
  await keyboard!.plugIn();
  await keyboard!.isReady();
  const { magnetic } = await keyboard!.holds('KeyL');
  await keyboard!.edit(() => restore('KeyL'));
  await keyboard!.isAtRest();
  expect((await keyboard!.holds('KeyL')).magnetic).toEqual(magnetic);
});

const tunedKey: Edit = ['a tuned key', () => travel(1.2, 'KeyD'), () => restore('KeyD')];
const ofFewKeys = [...keyEdits, magneticEdits[0]!, rapidTrigger, tunedKey];
const onD = (change: (mm: number) => void, mm: number) => () => {
  pick('KeyD');
  change(mm);
};
const fireQuickly = () => {
  appStore.state_行程设置.switchRapidTrigger(true);
  onD(appStore.设置rt按下, 0.4)();
};
/** Of a key whose rapid trigger is on. */
const besideRapidTrigger: readonly Edit[] = [
  ['a travel', onD(appStore.设置按下, 1.2), onD(appStore.设置按下, 2)],
  ['a lift travel', onD(appStore.设置抬起, 1.2), onD(appStore.设置抬起, 2.8)],
  ['a dead zone', onD(appStore.设置死区, 0.5), onD(appStore.设置死区, 0.3)],
  ['a distance', onD(appStore.设置rt按下, 0.7), onD(appStore.设置rt按下, 0.4)],
];

/**
 * Without meanwhile, comeBack uses its own empty default; without held, the keyboard starts with
 * no change made beforehand.
 */
type Case = [...Edit, meanwhile?: (() => Promise<void>) | undefined, held?: () => void];

test.each([
  ...ofFewKeys.map((edit): Case => [...edit, editOther]),
  ...ofFewKeys.map((edit): Case => [...takenBack(edit)]),
  ...besideRapidTrigger.map((edit): Case => [...edit, editOther, fireQuickly]),
])(
  '%s comes to an unread layer whole or not at all, with few questions',
  async (_, edit, undo, meanwhile, held = () => {}) => {
    await keyboard!.edit(held);
    const look = async (change: () => void) => {
      await keyboard!.edit(change);
      return keyboard!.memory();
    };
    // The edit is made once before it is undone, so before is the memory that the undo leaves,
    // which need not be that of an unedited keyboard.
    await look(edit);
    const before = await look(undo);
    const after = await look(edit);
    const editAtOnce = () =>
      keyboard!.edit(() => {
        edit();
        beginNextPass();
      });

    await look(undo);
    await comeBack(meanwhile);
    await editAtOnce();
    const commands = await keyboard!.commands();
    const reports = commands.slice(0, commands.findLastIndex(keyboard!.isWrite) + 1);
    expect(reports.filter((report) => !keyboard!.isWrite(report)).length).toBeLessThan(mostQuestions);
    expect(await keyboard!.memory()).toEqual(after);
    await keyboard!.isAtRest();
    await keyboard!.expectAgreement();

    // Repeats the edit with a refusal at each place found in the good run: once, so that another
    // try can succeed, and 1000 times, so that tries go on failing until the road is healed.
    for (const place of placesIn(reports)) {
      for (const times of [1, 1000]) {
        await look(undo);
        await comeBack(meanwhile);
        await keyboard!.control.fail({ how: 'refused', after: place, times }, keyboard!.path);
        await editAtOnce();
        await keyboard!.control.heal(keyboard!.path);
        await keyboard!.isAtRest();
        // Taking the toasts out of the list keeps them from counting in the next round. A toast
        // means that the old memory must be there, silence that the new one must; a mixture fails
        // either way.
        const isTold = desk.toasts.splice(0).length > 0;
        const name = `refused ${times} times from report ${place} on`;
        expect(await keyboard!.memory(), name).toEqual(isTold ? before : after);
      }
    }
  },
);
