/*
 * Puts two mouse models through edits, abandoned edits and comebacks, then covers what needs its
 * own script: a page reloaded during a macro edit, a configuration that is cut off, and a profile
 * that the user changes on the mouse itself. The tests written out here first record what an
 * undisturbed edit leaves, go back to the start, and expect the disturbed run to end the same.
 */
import { afterAll, afterEach, describe, expect, test, vi } from 'vitest';
import { asSoonAs } from '../../../tests/support/soon';
import { getSupportDevById } from '../../catalogue';
import { DriverClient, vendorMessages } from '../../driver_link';
import { MouseButton } from '../../keys';
import { appStore } from '../../store';
import { inTrouble, lookAt, tryComebacks, tryEdits, tryGivenUpEdits } from '../testing/broken_roads';
import { Desk } from '../testing/desk';
import type { DeviceOnDesk } from '../testing/device_on_desk';
import {
  anotherButton,
  buttonEdits,
  buttonPlayedAnew,
  buttonWithoutItsMacro,
  debounce,
  dpiStage,
  light,
  otherLayer,
  remapButton,
  reportRate,
  sensor,
} from '../testing/edits';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const [ch585, pan1080] = [9998, 9997];

const desk = Desk.start({ layers: 2, models: [ch585, pan1080] });
// None of this family has both lights and recoil tables.
Object.assign(getSupportDevById(ch585)!, { lightLayout: getSupportDevById(3173)!.lightLayout });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

describe.each([
  ['a CH585 mouse', ch585],
  ['a PAN1080 mouse', pan1080],
])('%s', (_, id) => {
  tryEdits(desk, id, [...buttonEdits, dpiStage, sensor, debounce, light, reportRate, otherLayer]);
  tryGivenUpEdits(desk, id, buttonEdits, anotherButton);
  tryComebacks(desk, id, anotherButton, dpiStage);
});

tryEdits(desk, ch585, [buttonPlayedAnew, buttonWithoutItsMacro]);

test('the steps of a macro that a PAN1080 mouse has got before the page was loaded again are played as meant', async () => {
  const mouse = await desk.plugKnown(pan1080);
  const [, edit, undo] = buttonPlayedAnew;
  // Undo and edit first run without trouble, so the expected memory comes from the mouse itself
  // and not from a table in the test.
  await mouse.edit(undo);
  await mouse.edit(edit);
  const expected = await mouse.memory();
  await mouse.edit(undo);
  await inTrouble(mouse, 'reloaded', [1, []], edit);
  expect([desk.toasts, await mouse.memory()]).toEqual([[], expected]);
});

test.each([ch585, pan1080])('an edit holds though a configuration behind it is cut off: %i', async (id) => {
  const mouse = await desk.plugKnown(id);
  const [, edit, undo] = anotherButton;
  await mouse.edit(edit);
  const expected = await lookAt(mouse);
  for (const place of [0, 1]) {
    await mouse.edit(undo);
    await inTrouble(mouse, 'pulled', [place, []], () => {
      edit();
      // The emptied configuration is posted right behind the edit, so the two go out together. The
      // button must still end as it was edited, whether the cut comes at report 0 or 1.
      mouse.wj.KB改键设置.所有改键信息[0]!.configs = [];
      mouse.wj.postKeyEdit({ type: '配置修改', keys: [] });
    });
    expect(await lookAt(mouse), `at report ${place}`).toEqual(expected);
  }
});

/**
 * These are matched against the first byte of a report; the last one serves as the start of a
 * command that the mouse shall refuse.
 */
const [button, allSettings, buttonsOf] = [0, 159, 129];

/** The user presses the button of the mouse that does it, and the page hears so. */
async function turnTo(profile: number, { control, path }: DeviceOnDesk): Promise<void> {
  // The subscription comes before the press, since a message that arrives during ownKeys would
  // otherwise be missed and the wait would not end.
  const isTold = new Promise<void>((resolve) => vendorMessages.subscribe(async () => resolve()));
  await control.ownKeys({ profile }, path);
  await isTold;
}

test.each([anotherButton, reportRate])(
  '%s is not left in a profile that the user passes meanwhile',
  async (_, edit, undo) => {
    const mouse = await desk.plugKnown(ch585);
    const profiles = async () => {
      const memories = [];
      // The first choice does nothing, so the first memory is taken in the profile in use. The
      // functions of otherLayer follow, with one memory after each.
      for (const choose of [() => {}, ...otherLayer.slice(1)] as (() => void)[]) {
        choose();
        await mouse.isAtRest();
        memories.push(await mouse.memory());
      }
      return memories;
    };
    edit();
    const expected = await profiles();
    undo();
    await mouse.isAtRest();

    const { sendMsg } = DriverClient;
    let questions = 0;
    // The user goes to profile 1 right after the first question for all settings and is back in
    // profile 0 just before the second. The mouse ends where it began, so only the memories of the
    // profiles can show that the edit went astray.
    const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
      const isQuestion = report[0][0] === allSettings;
      if (isQuestion && ++questions === 2) await turnTo(0, mouse);
      const isTaken = await sendMsg(...report);
      if (isQuestion && questions === 1) await turnTo(1, mouse);
      return isTaken;
    });
    edit();
    await mouse.isAtRest();
    send.mockRestore();
    expect([desk.toasts, await profiles()]).toEqual([[], expected]);
  },
);

test.each([
  ['it was asked for its own', allSettings],
  ['it has taken the edit', button],
])(
  'the first edit of a visit changes nothing in a profile that the user turns to when %s',
  async (_, last) => {
    const mouse = await desk.plugKnown(ch585);
    const [, chooseOther, chooseFirst] = otherLayer;
    const remap = () => remapButton(MouseButton.Middle, { type: 'combo', skey: 224, key: 7, key2: 0 });
    // The other profile gets a middle button of its own, so the two profiles differ and a button
    // written into the wrong one can be told from what was there.
    for (const step of [chooseOther, remap, chooseFirst]) {
      step();
      await mouse.isAtRest();
    }
    // Copied before the edit and restored while the mouse is unplugged, so the edit below starts
    // again from a mouse that has not got it.
    const home = await mouse.control.copyMemory(mouse.path);
    const [, edit] = anotherButton;
    await mouse.edit(edit);
    const { buttons: expected } = (await mouse.state()) as never;

    await mouse.pullOut();
    await mouse.forgetVisit();
    await mouse.control.restoreMemory(home, mouse.path);
    await mouse.control.fail({ how: 'refused', command: [buttonsOf, 1] }, mouse.path);
    await mouse.plugIn();
    await asSoonAs(() => mouse.isFree);
    appStore.setCurrentDeviceIdAddr(ch585, mouse.path);
    const { sendMsg } = DriverClient;
    const send = vi.spyOn(DriverClient, 'sendMsg').mockImplementation(async (...report) => {
      const isTaken = await sendMsg(...report);
      if (report[0][0] !== last) return isTaken;
      // The spy goes before the turn, so the profile changes once, at the first report of the
      // wanted kind.
      send.mockRestore();
      await turnTo(1, mouse);
      return isTaken;
    });
    await mouse.edit(edit);
    await mouse.isAtRest();
    const { buttons } = (await mouse.state()) as never;
    expect([desk.toasts, buttons]).toEqual([[], expected]);
  },
);
