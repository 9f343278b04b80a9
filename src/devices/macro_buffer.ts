import type { MacroEvent } from './types';

/**
 * The 256 bytes that a macro takes in a device, or nothing when it does not fit or is not made of events
 * that are each followed by one delay.
 */
export function fillMacroBuffer(
  _events: readonly MacroEvent[],
  _repeatCount: number,
): Uint8Array<ArrayBuffer> | undefined {
  throw new Error('not built yet');
}
