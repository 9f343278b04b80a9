/*
 * Checks that two edits made in quick succession end like the same two made slowly. For each
 * ordered pair, one mouse gets the second edit only after passes for the first, and its outcome is
 * the measure. Further mice get the second edit at moment 0, 1, 2 and so on, until it no longer
 * falls within the passes of the first. The differences of all pairs are gathered and judged
 * together at the end. A last test lets a write fail while a change of profile is waiting.
 */
import { beforeEach, expect, test, vi } from 'vitest';
import type { KeyConfig } from '../../devices';
import { toastRequests } from '../../driver_link';
import { MouseButton } from '../../keys';
import { isWindowLockedBy } from '../../store';
import { type Differences, differences } from '../testing/differences';
import { type MouseFamily, MouseOnHand } from '../testing/mouse_on_hand';
import { typing } from '../testing/user';

type Edit = (mouse: MouseOnHand) => void;

const { Middle, Back } = MouseButton;
/**
 * Filled for the whole run and not emptied between pairs, so a single toast at any moment fails
 * the long test.
 */
const toasts: string[] = [];
toastRequests.subscribe(({ message }) => toasts.push(message));
beforeEach(() => {
  vi.spyOn(console, 'error').mockImplementation(() => {});
});

const key = (original: MouseButton, code: number): KeyConfig => {
  return { type: 'combo', original, index: 0, skey: 0, key: code, key2: 0 };
};
const macro: KeyConfig = {
  ...{ type: 'ConfigMacro', original: Back, index: 0, macroType: 'repeat_times', repeatCount: 1 },
  macro: typing(1),
};
const shownButtons = ({ wj }: MouseOnHand) =>
  wj.KB改键设置.所有改键信息.find(({ profile }) => profile === wj.KB改键设置.当前按键层)!;

/** As the pages do it; without a new function the button gets its own one back. */
const change =
  (button: MouseButton, config?: KeyConfig): Edit =>
  (mouse) => {
    const layer = shownButtons(mouse);
    const others = layer.configs.filter(({ original }) => original !== button);
    // The old entry of the button is taken out first, so it has one entry at most. The new one
    // goes to the end, which makes the order depend on the edits before.
    layer.configs = config ? [...others, config] : others;
    mouse.wj.postKeyEdit({ type: config ? '改键' : '恢复按键', keys: [button] });
  };
/**
 * Stages count from 0, so setStage(1, 150) changes the second one, in both directions. List and
 * stage are replaced, not altered in place.
 */
const setStage =
  (stage: number, x: number): Edit =>
  ({ wj: { 鼠标设置: settings } }) => {
    settings.dpiList = settings.dpiList.map((old, place) => (place === stage ? { ...old, x, y: x } : old));
  };

const edits: Record<string, Edit> = {
  'a key': change(Back, key(Back, 6)),
  'another key': change(Back, key(Back, 7)),
  'a key of another button': change(Middle, key(Middle, 8)),
  'a macro': change(Back, macro),
  'a restored button': change(Middle),
  'a DPI value': setStage(1, 150),
  'the same DPI value': setStage(1, 350),
  'another DPI value': setStage(2, 250),
  'the report rate': ({ wj }) => {
    wj.其他设置.reportRate = 500;
  },
  'the report rate of the profile before': ({ wj }) => {
    wj.其他设置.reportRate = 1000;
  },
  'a standby time': ({ wj }) => {
    wj.其他设置.sleepTime.time_24 = 60;
  },
  'the other standby time': ({ wj }) => {
    wj.其他设置.sleepTime.time_bt = 90;
  },
  'another profile': ({ wj }) => {
    wj.KB改键设置.当前按键层 = 1;
    wj.按键层切换事件 = 'start_开始调用';
  },
  'the way back to this mouse': ({ wj }) => wj.postKeyEdit({ type: '切换设备', keys: [] }),
};

/**
 * Gives each round a fresh mouse with an empty cache. The buttons are set before it is attached,
 * and differ by profile: Middle has a key on profile 0, which 'a restored button' takes away, and
 * Back has one on profile 1.
 */
async function attach(family: MouseFamily): Promise<MouseOnHand> {
  localStorage.clear();
  const mouse = new MouseOnHand(family);
  mouse.rates[0] = mouse.rate;
  mouse.buttons[0] = [key(Middle, 20)];
  mouse.buttons[1] = [key(Back, 21)];
  await mouse.attach();
  await mouse.pass(6);
  return mouse;
}

/** What the mouse holds, with its macros in whichever slot, and what the page shows of it. */
function outcome(mouse: MouseOnHand) {
  const { profile, rate, rates, dpi, settings, macros } = mouse;
  const held = mouse.buttons.map((configs) =>
    configs.map((config) => {
      // Two runs may put the same macro in different slots. The content of the slot takes the
      // place of the binding, with its index set to 0, so slots 1 and 3 compare as equal.
      const slot = config.type === 'ConfigMacro' && macros.get(config.macroIndex!);
      return [config.original, slot ? { ...slot, macroIndex: 0 } : config];
    }),
  );
  const shown = shownButtons(mouse).configs.map(({ original, type }) => [original, type]);
  // The clone cuts the picture loose from the living mouse. Buttons become objects keyed by
  // button, so their order does not count.
  return structuredClone({
    ...{ profile, rate, rates, dpi, settings },
    buttons: held.map((buttons) => Object.fromEntries(buttons)),
    shown: Object.fromEntries(shown),
  });
}

test.each<MouseFamily>(['mouse', 'mousePan1080'])(
  'two edits of a %s end as typed, at whatever moment of the first the second comes',
  async (family) => {
    const wrong: Differences = {};
    for (const [first, makeFirst] of Object.entries(edits))
      for (const [second, makeSecond] of Object.entries(edits)) {
        const slow = await attach(family);
        makeFirst(slow);
        await slow.pass(3);
        makeSecond(slow);
        await slow.pass(3);
        for (let [moment, isDuring] = [0, true]; isDuring; moment += 1) {
          const mouse = await attach(family);
          let [left, isMade] = [moment, false];
          // Runs once after the first edit, then at each question, write and end of a pass. With
          // moment 0 the second edit follows at once; with moment 2 two calls go by and the third
          // makes it. While the window is locked a user could not edit, so the edit waits for the
          // next call.
          const goOn = () => {
            left -= 1;
            if (isMade || left >= 0 || isWindowLockedBy(mouse.wj)) return;
            isMade = true;
            makeSecond(mouse);
          };
          mouse.onQuestion = mouse.onWrite = goOn;
          makeFirst(mouse);
          goOn();
          for (let pass = 0; pass < 3; pass += 1) {
            await mouse.pass();
            goOn();
          }
          // Must be read before the last goOn, which makes an edit that is still due. The round
          // that ends the loop thus tests the second edit after the passes of the first.
          isDuring = isMade;
          left = 0;
          goOn();
          await mouse.pass(3);
          const name = `${first}, at moment ${moment} ${second}:`;
          Object.assign(wrong, differences(outcome(slow), outcome(mouse), [], name));
        }
      }
    expect([toasts, wrong]).toEqual([[], {}]);
  },
);

test('an edit that is tried again keeps the window locked until the profile that was chosen behind it is there', async () => {
  const mouse = await attach('mouse');
  change(Back, key(Back, 6))(mouse);
  edits['another profile']!(mouse);
  // Takes itself away before it throws, so only the first write fails and the next try gets
  // through.
  mouse.onWrite = () => {
    mouse.onWrite = () => {};
    throw new Error('It does not answer.');
  };
  await mouse.pass();
  expect([mouse.profile, isWindowLockedBy(mouse.wj)]).toEqual([0, true]);
  await mouse.pass();
  expect([mouse.profile, isWindowLockedBy(mouse.wj)]).toEqual([1, false]);
  // The key belongs to the profile it was typed on, so it must be in profile 0 although the mouse
  // is on 1 by now.
  expect(mouse.buttons[0]).toContainEqual(key(Back, 6));
});
