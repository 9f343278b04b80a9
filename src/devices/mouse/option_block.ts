/*
 * Turns the settings of a mouse into one report and reads them back from a reply. Both directions
 * rest on one byte layout: optionPacket hands the leading values to packetWithData, then sets
 * light, sleep times, sensitivities and battery colours at fixed places, and optionIn takes them
 * from the same places. A value moved in one function has to move in the other too. Report rates
 * travel as codes, not as numbers of Hz.
 */
import { ColorUtil } from '../../common';
import { lowHigh, number16 } from '../little_endian';
import { presetColors } from '../shared_operations/lights';
import { packetWithData } from '../shared_operations/packets';
import type { MouseOption0 } from '../types';
import { commonLightCodes, lightAt, lightToBytes, type MouseLightCodes } from './mouse_lights';
import { codeOfRate, lowestRate, rateOfCode } from './report_rates';

const lightCodes: MouseLightCodes = {
  ...commonLightCodes,
  COMMONCOLOR: presetColors,
  effects: {
    0: 'LightOff',
    1: 'LightAlwaysOn',
    2: 'LightBreath',
    3: 'LightNeon',
    4: 'LightWave',
    5: 'LightDazzing',
    6: 'LightLaser',
    7: 'LightMusicFollow',
    8: 'LightScreenColor',
    9: 'LightMusicFollow2',
  },
};

/**
 * Counted from the start of the whole report, as are the places 40, 50 and 54 below.
 */
const lightPlace = 24;
const lightSize = 8;

/**
 * The position of an argument is the number of its bit, so the order belongs to the format: true,
 * false, true gives 1 + 4 = 5. Undefined counts as off.
 */
const flags = (...bits: (boolean | undefined)[]) =>
  bits.reduce((word, bit, place) => word | (bit ? 1 << place : 0), 0);
const isSet = (word: number, place: number) => (word & (1 << place)) !== 0;

/** What is left out is off, or usual. */
export type GivenOption0 = Partial<Omit<MouseOption0, 'mp'>> &
  Pick<MouseOption0, 'sleep'> & { mp: Partial<MouseOption0['mp']> };

export function optionPacket(command: number, option: GivenOption0): Uint8Array<ArrayBuffer> {
  const { profile = 0, currentReportRate = 0, debounce = 0, mp, sleep, batteryColors = [0, 0] } = option;
  const colors = batteryColors.flatMap((color) => {
    const { r, g, b } = ColorUtil.numToRgb(color);
    return [r, g, b];
  });
  // The flag shares its byte with the first colour.
  colors[0] = mp.FPS ? 1 : 0;

  // The data starts at byte 8, so the flags, fifth in the list, land in byte 12, where optionIn
  // looks for them. lightOff goes out inverted: an empty mp gives 1, which means the light is on.
  const report = packetWithData(
    [command],
    [
      profile,
      codeOfRate(currentReportRate),
      debounce,
      0,
      flags(!mp.lightOff, mp.wheelLightOff, mp.smooth, mp.ledSelect, mp.powerSaveMode),
      0,
      mp.buttonChange ?? 1,
      mp.wheelToButton ?? 10,
      mp.buttonToWheel ?? 10,
      255,
      8,
    ],
  );
  // A light that could not be decoded is kept as its 8 raw bytes and written back unchanged. A
  // decoded light wins if both are given.
  report.set(option.light ? lightToBytes(lightCodes, option.light) : (option.unknownLight ?? []), lightPlace);
  // Mice have the times for Bluetooth first, unlike keyboards.
  report.set([sleep.time_bt, sleep.deepTime_bt, sleep.time_24, sleep.deepTime_24].flatMap(lowHigh), 40);
  report.set([mp.xSensitivity ?? 100, mp.ySensitivity ?? 100, mp.liftCutOff ?? 0, mp.angelSnap ? 1 : 0], 50);
  report.set([...colors, option.chargingSwitch ? 1 : 0], 54);
  return report;
}

/**
 * A rate code without an entry, such as the 0 written when no rate was given, reads as 125. The
 * reply must reach byte 60, because a missing byte would be undefined in spite of its type.
 */
export function optionIn(reply: Uint8Array): MouseOption0 {
  const at = (place: number) => reply[place]!;
  const word = at(12);
  const light = lightAt(lightCodes, reply, lightPlace);
  return {
    profile: at(8),
    currentReportRate: rateOfCode(at(9)) ?? lowestRate,
    debounce: at(10),
    mp: {
      lightOff: !isSet(word, 0),
      wheelLightOff: isSet(word, 1),
      smooth: isSet(word, 2),
      ledSelect: isSet(word, 3),
      powerSaveMode: isSet(word, 4),
      buttonChange: at(14),
      wheelToButton: at(15),
      buttonToWheel: at(16),
      xSensitivity: at(50),
      ySensitivity: at(51),
      liftCutOff: at(52),
      angelSnap: at(53) === 1,
      FPS: at(54) === 1,
    },
    ...(light ? { light } : { unknownLight: [...reply.subarray(lightPlace, lightPlace + lightSize)] }),
    sleep: {
      time_bt: number16(reply, 40),
      deepTime_bt: number16(reply, 42),
      time_24: number16(reply, 44),
      deepTime_24: number16(reply, 46),
    },
    batteryColors: [ColorUtil.rgbToNum(at(54), at(55), at(56)), ColorUtil.rgbToNum(at(57), at(58), at(59))],
    chargingSwitch: at(60) === 1,
  };
}
