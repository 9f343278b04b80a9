import { MouseButton } from '../keys';
import { lowHigh } from './little_endian';
import { firstUsage, lastUsage, MacroUtil, type UiMacro } from './macro_util';
import type { KeyConfigOf, MacroEvent } from './types';

const bufferSize = 256;

/** Bytes of the buffer that the events may fill: the repeat count takes the first two. */
export const macroCapacity = bufferSize - 2;

/** Slots for macros that a device has, numbered from 0. */
export const macroSlotCount = 50;

export interface DeviceMacro {
  macroEvents: MacroEvent[];
  repeatCount: number;
}

/**
 * The 256 bytes that a macro takes in a device, or nothing when it does not fit or is not made of events
 * that are each followed by one delay.
 */
export function fillMacroBuffer(
  events: readonly MacroEvent[],
  repeatCount: number,
): Uint8Array<ArrayBuffer> | undefined {
  const records = recordsOf(events);
  if (!records || records.length > macroCapacity) return undefined;
  const buffer = new Uint8Array(bufferSize);
  buffer.set([...lowHigh(repeatCount), ...records]);
  return buffer;
}

/**
 * A macro in the form that takes the place of another one. Nothing is sent of an empty macro without a count, and its key
 * would play what stands in the slot.
 */
export const asReplacement = (config: KeyConfigOf<'ConfigMacro'>): KeyConfigOf<'ConfigMacro'> =>
  config.macro.length > 0 ? config : { ...config, repeatCount: config.repeatCount || 1 };

/** Bytes that playable events take in a device, also when that is more than it has. */
export const macroSize = (playable: readonly MacroEvent[]): number => recordsOf(playable)?.length ?? 0;

/** Nothing for events that are not playable. */
function recordsOf(events: readonly MacroEvent[]): number[] | undefined {
  const bytes: number[] = [];
  for (let i = 0; i < events.length; i += 2) {
    const [event, delay] = [events[i], events[i + 1]];
    if (event?.type === 'delay' || delay?.type !== 'delay') return undefined;
    const record = MacroUtil.macroEventToByte(event!, delay);
    // A key that devices do not know, released without a delay, would pass for the end.
    if (record.some((byte) => byte !== 0)) bytes.push(...record);
  }
  return bytes;
}

const buttonsByCode: Readonly<Record<number, MouseButton>> = {
  240: MouseButton.Left,
  241: MouseButton.Right,
  242: MouseButton.Middle,
  243: MouseButton.Back,
  244: MouseButton.Forward,
};

function eventOfCode(code: number, action: 'down' | 'up'): MacroEvent | undefined {
  if (code >= firstUsage && code <= lastUsage) return { type: 'keyboard', action, value: code };
  const button = buttonsByCode[code];
  return button === undefined ? undefined : { type: 'mouse_button', action, value: button };
}

const signed = (byte: number) => (byte << 24) >> 24;

/** Reads the buffer of a device macro. Delays of 0 have no event of their own. */
export function buffToMacroEvents(buffer: ArrayLike<number>): DeviceMacro {
  const byte = (position: number) => buffer[position] ?? 0;
  const number16 = (position: number) => byte(position) + 256 * byte(position + 1);

  const macroEvents: MacroEvent[] = [];
  let position = 2;
  while (position < buffer.length) {
    const [code, flags] = [byte(position), byte(position + 1)];
    if (code === 0 && flags === 0 && number16(position + 2) === 0) break;

    let delay: number;
    if (code === 0xf9) {
      macroEvents.push({
        type: 'mouse_move',
        dx: signed(byte(position + 2)),
        dy: signed(byte(position + 3)),
      });
      delay = flags || number16(position + 4);
      position += flags ? 4 : 6;
    } else {
      const event = eventOfCode(code, flags > 127 ? 'down' : 'up');
      if (event) macroEvents.push(event);
      const shortDelay = flags & 0x7f;
      delay = shortDelay || number16(position + 2);
      position += shortDelay ? 2 : 4;
    }
    if (delay > 0) macroEvents.push({ type: 'delay', value: delay });
  }
  return { macroEvents, repeatCount: number16(0) };
}

/**
 * Brings the events of a device macro into the form that can be written again: one delay after each event
 * and none before the first.
 */
export function toPlayableEvents(events: readonly MacroEvent[]): MacroEvent[] {
  const playable: MacroEvent[] = [];
  let delay: { type: 'delay'; value: number } | undefined;
  for (const event of events) {
    if (event.type === 'delay') {
      if (delay) delay.value = Math.min(delay.value + event.value, 65_535);
    } else {
      delay = { type: 'delay', value: 0 };
      playable.push(event, delay);
    }
  }
  return playable;
}

/** What a device gets of a macro of the editor, whatever stands in that by accident. */
export const playableEventsOf = (macro: UiMacro): MacroEvent[] =>
  toPlayableEvents(MacroUtil.uiMacroEventListToMacroList(macro.event));
