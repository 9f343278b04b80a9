import { ColorUtil } from '../../common';
import type { LightSetting } from '../types';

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

export interface SideLightCodes extends LightCodes {
  /** Effect names of the side light by their numbers. */
  SIDELIGHTLIST: Readonly<Record<number, string>>;
  /**
   * Colours by the further effect numbers that the keyboard chooses by itself, each a steady light. Without this
   * table such an effect is not understood.
   */
  sideLightPresets?: Readonly<Record<number, number>>;
  /** Its effects run in many colours, whatever is asked for. */
  isSideLightMulticolour?: boolean;
}

/** Effects of the main light that every firmware numbers alike. */
export const commonLightEffects: Readonly<Record<number, string>> = {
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

/** Effects that every side light has, and the light of some mice. */
export const commonSideLightEffects: Readonly<Record<number, string>> = {
  0: 'LightOff',
  1: 'LightAlwaysOn',
  2: 'LightBreath',
  3: 'LightNeon',
  4: 'LightWave',
  5: 'LightSnake',
};

/** Nothing for an effect that the light does not have. */
export const numberOfEffect = (effects: Readonly<Record<number, string>>, type: string) =>
  Object.keys(effects)
    .map(Number)
    .find((number) => effects[number] === type);

/** White travels as a colour of its own. */
const white = 0xffffff;
const whiteOfDevice = 0xfafffa;

export function colorBytes(rgb: number | undefined): number[] {
  const { r, g, b } = ColorUtil.numToRgb(rgb === white ? whiteOfDevice : (rgb ?? 0));
  return [r, g, b];
}

const followsMusic = (type: string) => type.startsWith('LightMusicFollow');

/** Effects that follow the music have colour codes of their own. */
const musicCodes = { DAZZLE: 0, NORMAL: 4 };
const codesOfEffect = (codes: Pick<LightCodes, 'DAZZLE' | 'NORMAL'>, type: string) =>
  followsMusic(type) ? musicCodes : codes;

export function colorCode(codes: LightCodes, { type, dazzle }: LightSetting): number {
  const { DAZZLE, NORMAL } = codesOfEffect(codes, type);
  return dazzle ? DAZZLE : NORMAL;
}

/** The variant of the effect and its colour code share a byte. */
function effectByte(codes: LightCodes, light: LightSetting): number {
  const { type, option } = light;
  if (type === 'LightScreenColor') return 0;
  if (type === 'LightUserPicture') return option << 4;
  return (option << 4) | colorCode(codes, light);
}

/** What follows the command that writes the main light. */
export const mainLightBytes = (codes: MainLightCodes, light: LightSetting): number[] => [
  numberOfEffect(codes.LightList, light.type) ?? 0,
  codes.MAXSPEED - light.speed,
  light.bright,
  effectByte(codes, light),
  ...(light.type === 'LightUserPicture' ? [0, 200, 200] : colorBytes(light.rgb)),
];

/** What follows the command that writes the side light, whose speed counts from the other end. */
export function sideLightBytes(codes: SideLightCodes, light: LightSetting): number[] {
  const effect = numberOfEffect(codes.SIDELIGHTLIST, light.type);
  return [
    effect ?? 0,
    light.speed,
    light.bright,
    sideEffectByte(codes, effect === undefined ? { ...light, type: 'LightOff' } : light),
    ...colorBytes(light.rgb),
  ];
}

function sideEffectByte(codes: SideLightCodes, light: LightSetting): number {
  if (codes.isSideLightMulticolour)
    return effectByte(codes, { ...light, dazzle: light.dazzle || !followsMusic(light.type) });
  return light.type === 'LightNeon' ? 8 : effectByte(codes, light);
}

/** The second byte of the reply is the number of the effect. Nothing for one that is not among the effects. */
export function decodeLight(
  codes: LightCodes,
  reply: Uint8Array,
  effects: Readonly<Record<number, string>>,
): LightSetting | undefined {
  const [, effect = 0, speed = 0, bright = 0, variant = 0] = reply;
  const type = effects[effect];
  if (type === undefined) return undefined;
  const { DAZZLE, NORMAL } = codesOfEffect(codes, type);
  const code = variant & 0x0f;
  // Some boards tell the usual code for one colour with music as well.
  const usesPalette = ![DAZZLE, NORMAL, codes.NORMAL].includes(code);
  return {
    type,
    bright,
    speed,
    rgb: (usesPalette ? codes.COMMONCOLOR[code] : undefined) ?? ownColor(reply),
    dazzle: code === DAZZLE,
    option: variant >> 4,
  };
}

function ownColor([, , , , , r = 0, g = 0, b = 0]: Uint8Array): number {
  const color = ColorUtil.rgbToNum(r, g, b);
  return color === whiteOfDevice ? white : color;
}

export function mainLightIn(codes: MainLightCodes, reply: Uint8Array): LightSetting | undefined {
  const light = decodeLight(codes, reply, codes.LightList);
  return light && { ...light, speed: codes.MAXSPEED - light.speed };
}

export function sideLightIn(codes: SideLightCodes, reply: Uint8Array): LightSetting | undefined {
  const light = decodeLight(codes, reply, codes.SIDELIGHTLIST);
  if (light)
    return {
      ...light,
      dazzle: light.dazzle || (!!codes.isSideLightMulticolour && !followsMusic(light.type)),
    };
  if (!codes.sideLightPresets) return undefined;
  const [, effect = 0, speed = 0, bright = 0, variant = 0] = reply;
  const rgb = codes.sideLightPresets[effect] ?? ownColor(reply);
  return { type: 'LightAlwaysOn', bright, speed, rgb, dazzle: false, option: variant >> 4 };
}
