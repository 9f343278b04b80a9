/*
 * Checks the light layouts as they stand after module load: how many effects each has, that no two
 * share an object, and that the helpers put effects, options and steps in the right places. The
 * checks run over every value the module exports, so a new layout is covered without being added
 * to `all`.
 */
import { describe, expect, it } from 'vitest';
import * as lightLayouts from './light_layouts';

const { keyLightOffFirst, keyLightSevenSteps, keyLightStandard, keyLightStandardWithOff } = lightLayouts;
const all = Object.entries(lightLayouts);
const effectOf = (layout: lightLayouts.LightLayout, type: string) =>
  layout.types.find((entry) => entry.type === type);

describe('light layouts', () => {
  it('are complete', () => {
    // The whole object is compared, so a layout that is added, renamed or removed must be changed
    // here too.
    expect(Object.fromEntries(all.map(([name, { types }]) => [name, types.length]))).toEqual({
      keyLightStandard: 21,
      keyLightStandardWithOff: 22,
      keyLightStandardUserColor: 22,
      keyLightThreePictures: 21,
      keyLightThreePicturesB: 21,
      keyLightThreePicturesUserColor: 22,
      keyLightThreePicturesUserColorB: 22,
      keyLightSevenSteps: 21,
      keyLightOffFirst: 24,
      keyLightOffFirstAllWaves: 24,
      keyLightNoOff: 23,
      stripLightSteadyFirst: 5,
      stripLightSnake: 6,
      stripLightSnakeFast: 6,
      stripLightSnakeOffLast: 6,
      stripLightMusic: 6,
      stripLightMusicFast: 6,
      stripLightBasic: 4,
      stripLightNoOff: 4,
      stripLightPlain: 3,
      stripLightOffSecond: 5,
    });
    expect(new Set(all.flatMap(([, { types }]) => types.map((entry) => entry.type))).size).toBe(25);
  });

  it('share nothing, since a device record changes them in place', () => {
    // Gathers the four kinds of object that could be shared: layout, list, effect and options.
    const parts = all.flatMap(([, layout]) => [
      layout,
      layout.types,
      ...layout.types,
      ...layout.types.flatMap((entry) => (entry.options ? [entry.options] : [])),
    ]);
    // A set compares objects by identity, so one object used in two places makes it smaller than
    // the list.
    expect(new Set(parts).size).toBe(parts.length);
    expect(parts.some(Object.isFrozen)).toBe(false);
  });

  it('keep the value of an option where those before it are not offered', () => {
    expect(effectOf(keyLightOffFirst, 'LightWave')?.options).toEqual([undefined, undefined, '向下', '向上']);
  });

  it('put the effects and their steps where they belong', () => {
    // LightAlwaysOn stands at index 15 in the standard list; LightOff takes that index and moves
    // it to 16.
    expect(keyLightStandardWithOff.types[15]).toEqual({ type: 'LightOff' });
    expect(effectOf(keyLightStandard, 'LightUserPicture')?.options).toHaveLength(5);
    // There is no `maxSpeed` here: changing the steps must not give an effect a control it lacked.
    expect(effectOf(keyLightSevenSteps, 'LightUserPicture')).toEqual({
      type: 'LightUserPicture',
      maxValue: 7,
      options: ['图案1', '图案2', '图案3'],
    });
    expect(effectOf(lightLayouts.stripLightSnakeFast, 'LightNeon')).toEqual({
      type: 'LightNeon',
      maxValue: 4,
      maxSpeed: 4,
    });
  });
});
