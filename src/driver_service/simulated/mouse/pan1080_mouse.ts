/*
 * Builds a mouse whose small settings live in one option block, while buttons, sensitivity, macros
 * and recoil tables are parts with memory of their own. The table of commands joins those of the
 * parts with the ones defined here. The light has no state of its own: its getter and setter work
 * on bytes of the option block, so a report that replaces the block changes the light too.
 */
import { extraMouseRows } from '../../../catalogue';
import { type Command, dataOf, joinCommands } from '../protocol';
import { demandProfile, demandRate, type MouseBoard, type MouseParts, partsOf } from './mouse_parts';
import { OptionBlock } from './option_block';

/**
 * The first byte behind the options report. Command 83 writes bytes 8 to 60 and command 211
 * answers up to byte 60, so the count-down at 61 is neither overwritten nor told.
 */
const OPTIONS_END = 61;
const FLAGS = 12;
const LIGHT_ON = 1;
const LIGHT = 24;
const LIGHT_SIZE = 7;

const places = {
  profile: [8, 1],
  reportRate: [9, 1],
  debounce: [10, 1],
  flags: [FLAGS, 2],
  buttonChange: [14, 1],
  wheelToButton: [15, 1],
  buttonToWheel: [16, 1],
  sleepBluetooth: [40, 2],
  deepSleepBluetooth: [42, 2],
  sleep24: [44, 2],
  deepSleep24: [46, 2],
  xSensitivity: [50, 1],
  ySensitivity: [51, 1],
  liftCutOff: [52, 1],
  angleSnap: [53, 1],
  fps: [54, 1],
  chargingSwitch: [60, 1],
  /** It has a report of its own, and nothing tells it. */
  countDown: [OPTIONS_END, 1],
} as const;

const factory = {
  reportRate: 1,
  debounce: 8,
  flags: LIGHT_ON,
  buttonChange: 1,
  wheelToButton: 10,
  buttonToWheel: 10,
  sleepBluetooth: 300,
  deepSleepBluetooth: 1200,
  sleep24: 300,
  deepSleep24: 1200,
  xSensitivity: 100,
  ySensitivity: 100,
  countDown: 10,
};

/** Mice that hold nearly all their settings in one block, written and read as a whole. */
export function createPan1080Mouse(board: MouseBoard, has8kReceiver: boolean): MouseParts {
  const options = new OptionBlock(places);
  const parts = partsOf(board, { dpi: [84, 212], macros: [22, 139], guns: [96, 224] });
  const { buttons, dpi, macros, guns } = parts;
  // Low byte first: 0x301 becomes 1, 3.
  const version = (id: number, number: number) => [id, number % 256, Math.floor(number / 256)];

  function reset(): undefined {
    // A new block of zeros also puts the profile back to 0, which `factory` does not name.
    options.bytes = new Uint8Array(64);
    options.set(factory);
    options.bytes.set([1, 2, 4, 7, 0, 255, 0], LIGHT);
    for (const part of [buttons, dpi, macros, guns]) part.reset();
  }
  // The block is all zeros until this call.
  reset();

  const versions: Record<number, Command> = has8kReceiver
    ? { 128: () => version(128, board.radioVersion), 173: () => version(173, board.usbVersion) }
    : { 128: () => version(128, board.usbVersion) };
  // Only models among the extra rows know this command; on others 214 is missing from the table.
  const cafe: Record<number, Command> = extraMouseRows.some(({ id }) => id === board.modelId)
    ? { 214: () => [214, Number(board.wasResetByCafe)] }
    : {};

  const mouse: MouseParts = {
    options,
    ...parts,
    reset,
    enterProfile(profile) {
      demandProfile(profile, board);
      options.set({ profile });
    },
    setReportRate(reportRate) {
      demandRate(reportRate);
      options.set({ reportRate });
    },
    get light() {
      const values = [...options.bytes.subarray(LIGHT, LIGHT + LIGHT_SIZE)];
      return { isOn: (options.get('flags') & LIGHT_ON) > 0, values };
    },
    set light({ isOn, values }) {
      // Clears the lowest bit before adding it again, so the other flags stay: 3 turns to 2 when
      // switched off, and 2 to 3 when switched on.
      options.bytes[FLAGS] = (options.bytes[FLAGS]! & ~LIGHT_ON) + Number(isOn);
      options.bytes.set(values, LIGHT);
    },
    commands: joinCommands(dpi.commands, macros.commands, guns.commands, versions, cafe, {
      2: reset,
      4: ([, , code]) => mouse.setReportRate(code!),
      5: ([, profile]) => mouse.enterProfile(profile!),
      9: (report) => buttons.takePage(report[1]!, report[4]!, report),
      80: (report) => buttons.setOne(report[1]!, report[2]!, report),
      // Profile and rate are the first two data bytes. Both are checked before the block is
      // touched, so a refused report changes nothing.
      83: (report) => {
        const [profile, reportRate] = dataOf(report);
        demandProfile(profile!, board);
        demandRate(reportRate!);
        options.takeReport(report, OPTIONS_END);
      },
      85: (report) => options.set({ countDown: report[8]! }),
      143: () => [...version(143, board.modelId), 0, 0],
      208: ([, profile]) => buttons.of(profile!),
      211: () => Uint8Array.of(211, ...options.bytes.subarray(1, OPTIONS_END)),
    }),
  };
  return mouse;
}
