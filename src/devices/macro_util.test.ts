/*
 * Checks the path of a macro from the editor's events through the shared event list to device
 * bytes, and the way back. Small builders make the shared events, and most cases run one direction
 * and then feed its result to the other, so the writer and the reader have to agree. The remaining
 * cases pin down the limits: which lists are refused, when a macro counts as full, and what stands
 * in for unknown keys, buttons and play modes. The last table covers how raw input becomes a
 * recorded step.
 */
import { describe, expect, test } from 'vitest';
import { buffToMacroEvents, fillMacroBuffer, toPlayableEvents } from './macro_buffer';
import {
  MacroUtil,
  macroListToUiMacroEventList,
  macroTypeToUiMacroType,
  type UiMacroEvent,
  type UiMacroType,
} from './macro_util';
import type { MacroEvent } from './types';

const key = (action: 'down' | 'up', value = 4): MacroEvent => ({ type: 'keyboard', action, value });
/**
 * Button values are the negative numbers of MouseButton: -1000 is left, -998 middle, -997 forward
 * and -996 back.
 */
const button = (action: 'down' | 'up', value: number): MacroEvent => ({
  type: 'mouse_button',
  action,
  value,
});
const delay = (value: number): MacroEvent => ({ type: 'delay', value });
const move = (dx: number, dy: number): MacroEvent => ({ type: 'mouse_move', dx, dy });

describe('device bytes', () => {
  // A delay of 1 to 127 shares the byte with the pressed bit, so 20 ms on a press gives 0x80 + 20
  // = 0x94. Any other delay, 0 included, leaves those seven bits at 0 and follows in two bytes,
  // low one first: 300 is 0x2c, 0x01. A move keeps its short delay in the second byte, before the
  // distances.
  test.each<[event: MacroEvent, delay: number, bytes: number[]]>([
    [key('down'), 20, [0x04, 0x94]],
    [key('up'), 300, [0x04, 0x00, 0x2c, 0x01]],
    [key('down'), 127, [0x04, 0xff]],
    [key('down'), 128, [0x04, 0x80, 0x80, 0x00]],
    [key('up'), 0, [0x04, 0x00, 0x00, 0x00]],
    [button('down', -1000), 65535, [0xf0, 0x80, 0xff, 0xff]],
    [button('up', -998), 1, [0xf2, 0x01]],
    [button('up', -996), 1, [0xf3, 0x01]],
    [button('up', -997), 1, [0xf4, 0x01]],
    [move(-5, 10), 200, [0xf9, 0x00, 0xfb, 0x0a, 0xc8, 0x00]],
    [move(-127, 127), 9, [0xf9, 0x09, 0x81, 0x7f]],
  ])('%j and %i ms are %j, and back', (event, wait, bytes) => {
    expect(MacroUtil.macroEventToByte(event, delay(wait))).toEqual(bytes);
    // Two bytes of repeat count go in front, and four zeros behind end the reading.
    const { macroEvents } = buffToMacroEvents([0, 0, ...bytes, 0, 0, 0, 0]);
    expect(macroEvents).toEqual(wait === 0 ? [event] : [event, delay(wait)]);
  });

  test('a media key loses its code and reads back as its delay alone', () => {
    // Only the low byte of the value is kept, here 0. The flags 0x87 still differ from 0, so the
    // reader does not take the record for the end.
    const bytes = MacroUtil.macroEventToByte(key('down', 0x0300e900), delay(7));
    expect(bytes).toEqual([0, 0x87]);
    expect(buffToMacroEvents([0, 0, ...bytes]).macroEvents).toEqual([delay(7)]);
  });
});

describe('the buffer of a macro slot', () => {
  test('holds the repeat count and then the events', () => {
    const buffer = fillMacroBuffer([key('down'), delay(5), key('up'), delay(6)], 513)!;
    // 513 is 1 + 2 * 256, hence the bytes 1 and 2.
    expect([...buffer.subarray(0, 7)]).toEqual([1, 2, 4, 0x85, 4, 6, 0]);
    expect(buffer).toHaveLength(256);
    expect(buffToMacroEvents(buffer)).toEqual({
      repeatCount: 513,
      macroEvents: [key('down'), delay(5), key('up'), delay(6)],
    });
  });

  // Each pair takes two bytes, so 127 pairs fill the 254 exactly. No end mark fits then, and the
  // reader stops at the end of the buffer.
  const pairs = (count: number) => Array.from({ length: count }, () => [key('down'), delay(1)]).flat();
  test('takes 254 bytes of events and nothing more', () => {
    expect(buffToMacroEvents(fillMacroBuffer(pairs(127), 1)!).macroEvents).toHaveLength(254);
    expect(fillMacroBuffer(pairs(128), 1)).toBeUndefined();
  });

  test.each([[[key('down')]], [[delay(1), key('down')]], [[key('down'), key('up')]]])(
    'refuses events that are not each followed by a delay: %j',
    (events) => {
      expect(fillMacroBuffer(events, 1)).toBeUndefined();
    },
  );

  test('does not end at a key that devices do not know', () => {
    const volumeKey = key('up', 0x0300e900);
    // Written out, this release would be four zeros, which hide everything after it; so it is left
    // out.
    const buffer = fillMacroBuffer([volumeKey, delay(0), key('down', 5), delay(9)], 1)!;
    expect(buffToMacroEvents(buffer).macroEvents).toEqual([key('down', 5), delay(9)]);
  });

  test('what was read can be written again', () => {
    // The leading delay has no event to follow and is dropped; 60,000 + 10,000 is capped at
    // 65,535.
    const read = [delay(9), key('down'), key('up'), delay(60_000), delay(10_000), move(1, 1)];
    const playable = toPlayableEvents(read);
    expect(playable).toEqual([key('down'), delay(0), key('up'), delay(65_535), move(1, 1), delay(0)]);
    expect(fillMacroBuffer(playable, 1)).toBeDefined();
    // The sum is built in a new delay object, so the list that was read stays unchanged.
    expect(read[3]).toEqual(delay(60_000));
  });
});

const uiEvents: UiMacroEvent[] = [
  { type: 'keyboard', keyCode: 'KeyA', isDown: true },
  { type: 'delay', delay: 12 },
  { type: 'mouse', keyCode: 'mouse_forward', isDown: false },
  { type: 'delay', delay: 0 },
  { type: 'position', x: -3, y: 4 },
  { type: 'delay', delay: 128 },
];

describe('the editor form', () => {
  test('goes to the shared form and back, without placeholders', () => {
    const shared = MacroUtil.uiMacroEventListToMacroList([
      ...uiEvents,
      { type: 'editing', action: 'keyboard' },
    ]);
    expect(shared).toEqual([
      key('down', 4),
      delay(12),
      button('up', -997),
      delay(0),
      move(-3, 4),
      delay(128),
    ]);
    expect(macroListToUiMacroEventList(shared)).toEqual(uiEvents);
  });

  test('keys and buttons that it does not know', () => {
    const events: UiMacroEvent[] = [
      { type: 'keyboard', keyCode: 'NoSuchKey', isDown: true },
      { type: 'mouse', keyCode: 'mouse_wheel', isDown: true },
    ];
    expect(MacroUtil.uiMacroEventListToMacroList(events)).toEqual([key('down', 0), button('down', -1000)]);
    expect(macroListToUiMacroEventList([button('up', -983)])).toEqual([
      { type: 'mouse', keyCode: 'mouse_left', isDown: false },
    ]);
    expect(macroListToUiMacroEventList(undefined)).toEqual([]);
    expect(() => macroListToUiMacroEventList([{ type: 'wheel' } as never])).toThrow(
      'Unknown macro event type: wheel',
    );
  });

  test.each<[UiMacroType, string]>([
    ['循环次数', 'repeat_times'],
    ['使用指派按键切换开/关播放', 'on_off'],
    ['按下播放', 'touch_repeat'],
  ])('the play mode %s is %s', (ui, device) => {
    expect(MacroUtil.uiMacroTypeToMacroType(ui)).toBe(device);
    expect(macroTypeToUiMacroType(device)).toBe(ui);
  });
  test('an unknown play mode repeats', () => {
    // This differs from the known label only by the missing slash.
    expect(MacroUtil.uiMacroTypeToMacroType('使用指派按键切换开关播放')).toBeUndefined();
    expect(macroTypeToUiMacroType('other')).toBe('循环次数');
  });

  test('is full above 248 bytes, the shared form above 256', () => {
    const wait = (delay: number): UiMacroEvent => ({ type: 'delay', delay });
    // 241 short delays take 241 bytes, and 128 and 0 take three each: 247. One more makes 248,
    // which is still allowed, and the placeholder counts nothing.
    const events = [...Array<UiMacroEvent>(241).fill(wait(127)), wait(128), wait(0)];
    const placeholder: UiMacroEvent = { type: 'editing', action: 'mouse' };
    expect(MacroUtil.checkUiMacroListIsFull([...events, wait(1), placeholder])).toBe(false);
    expect(MacroUtil.checkUiMacroListIsFull([...events, wait(1), wait(1)])).toBe(true);
    // 85 moves of three bytes and one key make 256, the last size that is not full.
    const moves = [...Array<MacroEvent>(85).fill(move(1, 1)), key('down')];
    expect(MacroUtil.checkIsSharedMacroLengthFull(moves)).toBe(false);
    expect(MacroUtil.checkIsSharedMacroLengthFull([...moves, key('up')])).toBe(true);
  });
});

test.each([
  [{ code: 'KeyA', timeStamp: 1010.6 }, 'down', 0, { type: 'keyboard', code: 'KeyA', isDown: true }],
  [
    { code: 'KeyA', timeStamp: 1010.6 },
    'up',
    1000,
    { type: 'keyboard', code: 'KeyA', isDown: false, delay: 11 },
  ],
  [
    { button: 3, timeStamp: 71000 },
    'up',
    1000,
    { type: 'mouse', code: 'mouse_back', isDown: false, delay: 65535 },
  ],
  [{ button: 7, timeStamp: 1 }, 'up', 0, { type: 'mouse', isDown: false }],
] as const)('the input %j (%s after %i) is recorded as %j', (event, action, previous, recorded) => {
  // A previous time stamp of 0 marks the first input, whose delay is undefined; toEqual treats
  // that like a missing property. Otherwise 1010.6 is rounded to 1011 and gives 11.
  expect(MacroUtil.getEvent(event as unknown as KeyboardEvent, action, previous)).toEqual(recorded);
});
