/*
 * Turns light settings into packets for the keyboard and its replies back into settings, for the
 * main light and the side light. Both lights share the helpers, so what the setters pack, the
 * substitute for white and the byte of option and colour code, has to match what decodeLight
 * unpacks. The main light counts speed downwards from MAXSPEED, so the value is turned round on
 * the way out and again on the way in; the side light's speed passes unchanged.
 */
import { ColorUtil } from '../../common';
import { CheckSumType } from '../../driver_link';
import type { LightSetting } from '../types';
import type { MainKeyboard } from './main_keyboard';
import { ask, packet, sendSetting } from './packets';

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

/**
 * Looks from the name to the number; a type that the table lacks gives 0, which is LightOff in the
 * tables here.
 */
const numberOfEffect = (effects: Readonly<Record<number, string>>, type: string) =>
  Number(Object.keys(effects).find((number) => effects[Number(number)] === type) ?? 0);

/** White travels as a colour of its own. */
const white = 0xffffff;
/**
 * Goes out wherever white is chosen, and decodeLight turns it back, so a setting of exactly
 * 0xfafffa is read back as white.
 */
const whiteOfDevice = 0xfafffa;

function colorBytes(rgb: number | undefined): number[] {
  const { r, g, b } = ColorUtil.numToRgb(rgb === white ? whiteOfDevice : (rgb ?? 0));
  return [r, g, b];
}

const followsMusic = (type: string) => type === 'LightMusicFollow3' || type === 'LightMusicFollow2';

/** The colour code shares a byte with the variant of the effect. */
function colorCodeOf(keyboard: MainKeyboard, { type, dazzle }: LightSetting): number {
  // With music the low half of the byte is 0 for dazzle and 4 without, whatever codes the keyboard
  // has for its other effects; decodeLight makes the same exception for dazzle.
  if (followsMusic(type)) return dazzle ? 0 : 4;
  return dazzle ? keyboard.DAZZLE : keyboard.NORMAL;
}

function mainEffectByte(keyboard: MainKeyboard, light: LightSetting): number {
  if (light.type === 'LightScreenColor') return 0;
  if (light.type === 'LightUserPicture') return light.option << 4;
  // Option in the high four bits, colour code in the low four: option 2 with code 4 gives 0x24,
  // which decodeLight splits into 2 and 4 again.
  return (light.option << 4) | colorCodeOf(keyboard, light);
}

export const setLightSetting = (keyboard: MainKeyboard, light: LightSetting) =>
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

/**
 * LightNeon sends a fixed 8 in the effect byte, so neither its option nor its dazzle reaches the
 * keyboard.
 */
export const setSideLightSetting = (keyboard: MainKeyboard, light: LightSetting) =>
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
  keyboard: MainKeyboard,
  reply: Uint8Array | undefined,
  effects: Readonly<Record<number, string>>,
): LightSetting | undefined {
  const type = reply && effects[reply[1]];
  if (!reply || type === undefined) return undefined;
  const [, , speed, bright, effect, r, g, b] = reply;
  const colorCode = effect & 0x0f;
  // A code other than the keyboard's own two picks a colour from COMMONCOLOR; one without an entry
  // there falls back to the three colour bytes of the reply.
  const usesPalette = colorCode !== keyboard.DAZZLE && colorCode !== keyboard.NORMAL;
  const ownColor = ColorUtil.rgbToNum(r, g, b);
  return {
    type,
    bright,
    speed,
    rgb:
      (usesPalette ? keyboard.COMMONCOLOR[colorCode] : undefined) ??
      (ownColor === whiteOfDevice ? white : ownColor),
    dazzle: colorCode === (followsMusic(type) ? 0 : keyboard.DAZZLE),
    option: effect >> 4,
  };
}

export async function getLightSetting(keyboard: MainKeyboard): Promise<LightSetting | undefined> {
  const reply = await ask(keyboard, packet([keyboard.FEA_CMD_GET_LEDPARAM]));
  const light = decodeLight(keyboard, reply, keyboard.LightList);
  return light && { ...light, speed: keyboard.MAXSPEED - light.speed };
}

export const getSideLightSetting = async (keyboard: MainKeyboard) =>
  decodeLight(keyboard, await ask(keyboard, packet([keyboard.FEA_CMD_GET_SLEDPARAM])), sideLightEffects);
