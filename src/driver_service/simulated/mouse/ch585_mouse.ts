/*
 * Builds a mouse whose small settings, light and report rates share one block of 64 bytes, while
 * buttons, resolution, macros and guns are parts of their own. A table of settings yields a
 * writing and a reading command for each entry, and these are joined with the commands of the
 * parts and a few special ones. Commands for profile and rate go through methods of the mouse,
 * which keep the active rate and the stored rate of each profile in step.
 */
import { type Command, dataOf, demand, joinCommands, word } from '../protocol';
import { demandProfile, demandRate, type MouseBoard, type MouseParts, partsOf } from './mouse_parts';
import { OptionBlock } from './option_block';

/**
 * Command 159 tells the bytes before this one. The countdown and fps20000 lie from here on and
 * have commands of their own.
 */
const TOLD_TOGETHER_END = 28;
/**
 * Bytes 20 to 27 store a rate for each of eight profiles. Byte 15 holds the rate of the profile in
 * use.
 */
const RATES = 20;
const MOST_PROFILES = 8;
/**
 * Byte 32 is 0 while the light is on, and the seven bytes after it describe the light.
 */
const LIGHT_OFF = 32;
const LIGHT_SIZE = 7;

const places = {
  profile: [8, 1],
  debounce: [9, 1],
  scrollRelease: [10, 1],
  sleep24: [11, 2],
  sleepBluetooth: [13, 2],
  reportRate: [15, 1],
  silentHeight: [16, 1],
  lineRepair: [17, 1],
  waveRepair: [18, 1],
  motionSync: [19, 1],
  countDown: [TOLD_TOGETHER_END, 1],
  fps20000: [TOLD_TOGETHER_END + 1, 1],
} as const;
type Setting = keyof typeof places;

const factory = {
  debounce: 8,
  scrollRelease: 10,
  sleep24: 300,
  sleepBluetooth: 300,
  reportRate: 1,
  silentHeight: 1,
  countDown: 10,
};

/** The command that sets each; the one that tells it is 128 higher. */
const settingCommands: Record<number, Setting> = {
  4: 'debounce',
  5: 'scrollRelease',
  6: 'sleep24',
  7: 'sleepBluetooth',
  11: 'countDown',
  17: 'silentHeight',
  18: 'lineRepair',
  19: 'waveRepair',
  20: 'motionSync',
  21: 'fps20000',
};
/**
 * These take 0 or 1. Other settings are stored without a check of their range.
 */
const switches: Setting[] = ['lineRepair', 'waveRepair', 'motionSync', 'fps20000'];

/** Mice with a command for each setting, and a report rate of its own for each profile. */
export function createCh585Mouse(board: MouseBoard): MouseParts {
  const options = new OptionBlock(places);
  // In each pair the first command writes and the second, 128 higher, reads. The numbers must not
  // meet those of the settings or the special commands below.
  const parts = partsOf(board, { dpi: [16, 144], macros: [3, 131], guns: [9, 137] });
  const { buttons, dpi, macros, guns } = parts;

  function reset(): undefined {
    // The fresh block comes first: it zeroes whatever the factory values leave out, such as the
    // profile and the switches.
    options.bytes = new Uint8Array(64);
    options.set(factory);
    options.bytes.fill(factory.reportRate, RATES, RATES + MOST_PROFILES);
    options.bytes.set([0, 1, 2, 4, 7, 0, 255, 0], LIGHT_OFF);
    for (const part of [buttons, dpi, macros, guns]) part.reset();
  }
  reset();

  // For example, sleep24 has place [11, 2]: command 6 takes a word from byte 1 of the report, and
  // 134 answers with its own number and bytes 11 and 12.
  const settings = Object.entries(settingCommands).flatMap(([id, name]): [number, Command][] => {
    const [at, size] = places[name];
    return [
      [
        Number(id),
        (report) => {
          const value = size === 2 ? word(report, 1) : report[1]!;
          demand(!switches.includes(name) || value < 2, `${name} cannot be ${value}`);
          options.set({ [name]: value });
        },
      ],
      [Number(id) + 128, () => [Number(id) + 128, ...options.bytes.subarray(at, at + size)]],
    ];
  });

  const mouse: MouseParts = {
    options,
    ...parts,
    reset,
    enterProfile(profile) {
      demandProfile(profile, board);
      // Brings the new profile's stored rate along, since the active rate would otherwise still be
      // that of the profile just left.
      options.set({ profile, reportRate: options.bytes[RATES + profile]! });
    },
    setReportRate(reportRate) {
      demandRate(reportRate);
      options.set({ reportRate });
      // Stored for the profile as well, or the rate would be lost on the next change of profile.
      options.bytes[RATES + options.get('profile')] = reportRate;
    },
    get light() {
      const [off, ...values] = options.bytes.subarray(LIGHT_OFF, LIGHT_OFF + 1 + LIGHT_SIZE);
      return { isOn: off === 0, values };
    },
    set light({ isOn, values }) {
      options.bytes.set([Number(!isOn), ...values], LIGHT_OFF);
    },
    commands: joinCommands(Object.fromEntries(settings), dpi.commands, macros.commands, guns.commands, {
      /** It names no profile: the one in use is meant. */
      0: (report) => buttons.setOne(options.get('profile'), report[1]!, report),
      1: (report) => buttons.takePage(report[1]!, report[2]!, report),
      129: ([, profile]) => buttons.of(profile!),
      2: ([, profile]) => mouse.enterProfile(profile!),
      130: () => [130, options.get('profile')],
      8: ([, code]) => mouse.setReportRate(code!),
      136: () => [136, options.get('reportRate')],
      14: reset,
      23: (report) => {
        const [off, ...values] = dataOf(report, 1 + LIGHT_SIZE);
        demand(off! < 2, `the light switch cannot be ${off}`);
        mouse.light = { isOn: off === 0, values };
      },
      151: () => [151, ...options.bytes.subarray(LIGHT_OFF, LIGHT_OFF + 1 + LIGHT_SIZE)],
      31: (report) => {
        // Byte 8 is also the place of the profile in the block, so the check comes before the
        // report is taken over.
        demandProfile(report[8]!, board);
        options.takeReport(report, TOLD_TOGETHER_END);
      },
      // The command number takes the place of byte 0, so each setting keeps its offset from the
      // block in the reply of 28 bytes.
      159: () => Uint8Array.of(159, ...options.bytes.subarray(1, TOLD_TOGETHER_END)),
      143: () => {
        const { modelId, usbVersion } = board;
        // One byte for the command, four for the model and two for the version, the last two with
        // the low byte first.
        const reply = new DataView(new ArrayBuffer(7));
        reply.setUint8(0, 143);
        reply.setUint32(1, modelId, true);
        reply.setUint16(5, usbVersion, true);
        return new Uint8Array(reply.buffer);
      },
    }),
  };
  return mouse;
}
