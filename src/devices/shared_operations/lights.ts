import { ColorUtil } from '../../common';
import { CheckSumType } from '../../driver_link';
import type { LightSetting } from '../types';
import { ask, packet, type Speaks, sendSetting } from './packets';

export interface LightCodes {
  /** Colour code for cycling colours. */
  DAZZLE: number;
  /** Colour code for one colour of the user's choice. */
  NORMAL: number;
  /** The preset colours that the other colour codes stand for. */
  COMMONCOLOR: Readonly<Record<number, number>>;
}

export interface MainLightCodes extends LightCodes {
  /** Top of the speed scale of the main light. */
  MAXSPEED: number;
  /** Effect names of the main light by their numbers. */
  LightList: Readonly<Record<number, string>>;
}

/** Effect names of the main light by the numbers of the firmware. */
export const mainLightEffects: Readonly<Record<number, string>> = {
  0: 'LightOff',
  1: 'LightAlwaysOn',
  2: 'LightBreath',
  3: 'LightNeon',
  4: 'LightWave',
  5: 'LightRipple',
  6: 'LightRaindrop',
  7: 'LightSnake',
  8: 'LightPressAction',
  9: 'LightConverage',
  10: 'LightSineWave',
  11: 'LightKaleidoscope',
  12: 'LightLineWave',
  13: 'LightUserPicture',
  14: 'LightLaser',
  15: 'LightCircleWave',
  16: 'LightDazzing',
  17: 'LightRainDown',
  18: 'LightMeteor',
  19: 'LightPressActionOff',
  20: 'LightMusicFollow3',
  21: 'LightScreenColor',
  22: 'LightMusicFollow2',
  23: 'LightTrain',
  24: 'LightFireWorks',
  25: 'LightUserColor',
};

/** Colours by the codes that stand for them. */
export const presetColors: Readonly<Record<number, number>> = {
  0: 0xff0000,
  1: 0xff8000,
  2: 0xffff00,
  3: 0x00ff00,
  4: 0x00ffff,
  5: 0x0000ff,
  6: 0xff00ff,
};

const sideLightEffects: Readonly<Record<number, string>> = {
  0: 'LightOff',
  1: 'LightAlwaysOn',
  2: 'LightBreath',
  3: 'LightNeon',
  4: 'LightWave',
  5: 'LightSnake',
  6: 'LightMusicFollow2',
};

const numberOfEffect = (effects: Readonly<Record<number, string>>, type: string) =>
  Number(Object.keys(effects).find((number) => effects[Number(number)] === type) ?? 0);

/** White travels as a colour of its own. */
const white = 0xffffff;
const whiteOfDevice = 0xfafffa;

function colorBytes(rgb: number | undefined): number[] {
  const { r, g, b } = ColorUtil.numToRgb(rgb === white ? whiteOfDevice : (rgb ?? 0));
  return [r, g, b];
}

const followsMusic = (type: string) => type === 'LightMusicFollow3' || type === 'LightMusicFollow2';

/** The colour code shares a byte with the variant of the effect. */
function colorCodeOf(codes: LightCodes, { type, dazzle }: LightSetting): number {
  if (followsMusic(type)) return dazzle ? 0 : 4;
  return dazzle ? codes.DAZZLE : codes.NORMAL;
}

function mainEffectByte(codes: LightCodes, light: LightSetting): number {
  if (light.type === 'LightScreenColor') return 0;
  if (light.type === 'LightUserPicture') return light.option << 4;
  return (light.option << 4) | colorCodeOf(codes, light);
}

export const setLightSetting = (keyboard: Speaks<'SET_LEDPARAM'> & MainLightCodes, light: LightSetting) =>
  sendSetting(
    keyboard,
    packet([
      keyboard.FEA_CMD_SET_LEDPARAM,
      numberOfEffect(keyboard.LightList, light.type),
      keyboard.MAXSPEED - light.speed,
      light.bright,
      mainEffectByte(keyboard, light),
      ...(light.type === 'LightUserPicture' ? [0, 200, 200] : colorBytes(light.rgb)),
    ]),
    { checksum: CheckSumType.Bit8 },
  );

export const setSideLightSetting = (keyboard: Speaks<'SET_SLEDPARAM'> & LightCodes, light: LightSetting) =>
  sendSetting(
    keyboard,
    packet([
      keyboard.FEA_CMD_SET_SLEDPARAM,
      numberOfEffect(sideLightEffects, light.type),
      light.speed,
      light.bright,
      light.type === 'LightNeon' ? 8 : (light.option << 4) | colorCodeOf(keyboard, light),
      ...colorBytes(light.rgb),
    ]),
    { checksum: CheckSumType.Bit8 },
  );

function decodeLight(
  codes: LightCodes,
  reply: Uint8Array | undefined,
  effects: Readonly<Record<number, string>>,
): LightSetting | undefined {
  const type = reply && effects[reply[1]];
  if (!reply || type === undefined) return undefined;
  const [, , speed, bright, effect, r, g, b] = reply;
  const colorCode = effect & 0x0f;
  const usesPalette = colorCode !== codes.DAZZLE && colorCode !== codes.NORMAL;
  const ownColor = ColorUtil.rgbToNum(r, g, b);
  return {
    type,
    bright,
    speed,
    rgb:
      (usesPalette ? codes.COMMONCOLOR[colorCode] : undefined) ??
      (ownColor === whiteOfDevice ? white : ownColor),
    dazzle: colorCode === (followsMusic(type) ? 0 : codes.DAZZLE),
    option: effect >> 4,
  };
}

export async function getLightSetting(
  keyboard: Speaks<'GET_LEDPARAM'> & MainLightCodes,
): Promise<LightSetting | undefined> {
  const reply = await ask(keyboard, packet([keyboard.FEA_CMD_GET_LEDPARAM]));
  const light = decodeLight(keyboard, reply, keyboard.LightList);
  return light && { ...light, speed: keyboard.MAXSPEED - light.speed };
}

export const getSideLightSetting = async (keyboard: Speaks<'GET_SLEDPARAM'> & LightCodes) =>
  decodeLight(keyboard, await ask(keyboard, packet([keyboard.FEA_CMD_GET_SLEDPARAM])), sideLightEffects);
