/** Sets of keys and travel values that the keyboard keeps side by side. */
export const PROFILES = 4;

/** What the subjects of one firmware share. */
export interface Board {
  readonly modelId: number;
  /** Firmware version of the part behind the cable: 0x400 is 4.00. */
  readonly usbVersion: number;
  /** Firmware version of the wireless part, 0 without one. */
  readonly radioVersion: number;
  /** The profile in use. */
  profile: number;
  /** Sends a notification to the computer. */
  notify(...data: number[]): void;
}

/** The version that decides how values are kept. */
export function mainVersion(board: Board): number {
  return board.radioVersion || board.usbVersion;
}
