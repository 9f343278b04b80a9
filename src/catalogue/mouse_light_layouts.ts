/*
 * Builds the light layouts of mice from a few shared effects. `moving` makes a new effect at each
 * call, while `steady` and `off` are single objects that several layouts may hold, so none of them
 * should be changed in place.
 */
import type { LightEffect, LightLayout } from '../keys';

const steady: LightEffect = { type: 'LightAlwaysOn', maxValue: 4 };
const off: LightEffect = { type: 'LightOff' };
const colours = { rgb: true, dazzle: true };
const moving = (type: string, maxSpeed: number): LightEffect => ({ type, maxValue: 4, maxSpeed });

export const mouseBasicLightLayout: LightLayout = {
  isRgb: true,
  types: [steady, moving('LightBreath', 3), moving('LightNeon', 3)],
};

/**
 * Spreading `colours` makes a copy with both colour flags; `LightNeon` and `off` go without them.
 */
export const mouseSnakeLightLayout: LightLayout = {
  isRgb: true,
  types: [
    { ...moving('LightWave', 4), ...colours },
    moving('LightNeon', 4),
    { ...moving('LightSnake', 4), ...colours },
    { ...steady, ...colours },
    { ...moving('LightBreath', 4), ...colours },
    off,
  ],
};

export const mouseWaveLightLayout: LightLayout = {
  isRgb: true,
  types: [
    { ...moving('LightWave', 4), ...colours },
    { ...steady, ...colours },
    { ...moving('LightBreath', 4), ...colours },
    moving('LightNeon', 4),
    off,
  ],
};
