/**
 * Describes what the lights of keyboards and light strips can do, as ready lists of effects with
 * their controls. `effect` joins a type with one of the shared control sets, list functions such
 * as `standard` and `offFirst` build fresh lists, and the `with...` helpers return changed lists
 * without touching the one given. `layout` wraps the result for export. All of this runs once at
 * module load, and since the exported objects may be changed in place afterwards, no effect, list
 * or options array may be used in two layouts.
 */
export interface LightEffect {
  type: string;
  /** Number of brightness steps; without it the effect has no brightness. */
  maxValue?: number;
  /** Number of speed steps; without it the effect has no speed. */
  maxSpeed?: number;
  /** Labels of directions or patterns; a position without a label is not offered. */
  options?: (string | undefined)[];
  /** A single colour can be picked. */
  rgb?: boolean;
  /** The effect starts in multicolour mode. */
  dazzle?: boolean;
}

/** What a model's light can do. Models share the object, and device records replace `types` on it. */
export interface LightLayout {
  isRgb: boolean;
  /** In display order. */
  types: LightEffect[];
}

/**
 * `type` and `options` are left out because `effect` takes them as arguments of their own.
 */
type Controls = Omit<LightEffect, 'type' | 'options'>;

/**
 * These control sets are shared constants. `effect` spreads them into a new object, so a later
 * change to one effect does not reach the others.
 */
const full: Controls = { maxValue: 4, maxSpeed: 4, rgb: true, dazzle: true };
const steady: Controls = { maxValue: 4, rgb: true, dazzle: true };
const plain: Controls = { maxValue: 4, maxSpeed: 4 };
const bright: Controls = { maxValue: 4 };
/**
 * The later `maxSpeed` wins over the spread one: four speed steps become three, and the rest
 * stays.
 */
const fullSlow: Controls = { ...full, maxSpeed: 3 };
const plainSlow: Controls = { ...plain, maxSpeed: 3 };
/**
 * Has `dazzle` without `rgb`: it starts in multicolour mode, but no single colour can be picked.
 */
const waveSlow: Controls = { maxValue: 4, maxSpeed: 3, dazzle: true };

/**
 * Without labels the `options` property is absent, not an empty array. An `undefined` label still
 * counts and holds its position.
 */
const effect = (type: string, controls: Controls = {}, ...options: (string | undefined)[]): LightEffect =>
  options.length > 0 ? { type, ...controls, options } : { type, ...controls };

// The lists are functions so that each layout gets effects of its own.
const standard = (): LightEffect[] => [
  effect('LightWave', full, '向右', '向左', '向下', '向上'),
  effect('LightRipple', full),
  effect('LightRaindrop', full),
  effect('LightSnake', full, 'Z字形', '回形'),
  effect('LightPressAction', full),
  effect('LightConverage', full),
  effect('LightSineWave', full),
  effect('LightKaleidoscope', full, '向外', '向内'),
  effect('LightPressActionOff', full),
  effect('LightLineWave', full, '向右', '向左'),
  effect('LightLaser', full),
  effect('LightCircleWave', full, '逆时针', '顺时针'),
  effect('LightDazzing', full),
  effect('LightRainDown', full),
  effect('LightMeteor', full),
  effect('LightAlwaysOn', steady),
  effect('LightBreath', full),
  effect('LightNeon', plain),
  effect('LightUserPicture', bright, '图案1', '图案2', '图案3', '图案4', '图案5'),
  effect('LightMusicFollow2', steady, 'upright', 'separate', 'intersect'),
  effect('LightScreenColor', bright),
];

/**
 * LightOff must stay first, since `keyLightNoOff` drops the first entry by position. LightWave has
 * two blank labels so that 向下 and 向上 keep the indexes 2 and 3 that they have in `standard`.
 */
const offFirst = (): LightEffect[] => [
  effect('LightOff'),
  effect('LightAlwaysOn', steady),
  effect('LightBreath', full),
  effect('LightMeteor', full),
  effect('LightRipple', full),
  effect('LightTrain', full),
  effect('LightRainDown', full),
  effect('LightConverage', full),
  effect('LightSnake', full, 'Z字形', '回形'),
  effect('LightNeon', plain),
  effect('LightWave', full, undefined, undefined, '向下', '向上'),
  effect('LightRaindrop', full),
  effect('LightPressAction', full),
  effect('LightSineWave', full),
  effect('LightKaleidoscope', full, '向外', '向内'),
  effect('LightLineWave', plain),
  effect('LightLaser', full),
  effect('LightCircleWave', full, '逆时针', '顺时针'),
  effect('LightDazzing', full),
  effect('LightPressActionOff', full),
  effect('LightFireWorks', full, '向右', '向左'),
  effect('LightUserPicture', bright, '图案1', '图案2', '图案3', '图案4', '图案5'),
  effect('LightMusicFollow2', steady, 'upright'),
  effect('LightScreenColor', bright),
];

/** Replaces the options of one effect. */
const withOptions = (types: LightEffect[], type: string, ...options: string[]): LightEffect[] =>
  types.map((entry) => (entry.type === type ? { ...entry, options } : entry));

const threePictures = () => withOptions(standard(), 'LightUserPicture', '图案1', '图案2', '图案3');

/**
 * Adds a new LightOff before the entry of the given type. If the list has no such entry, it comes
 * back with the same effects and no LightOff.
 */
const withOffBefore = (types: LightEffect[], type: string): LightEffect[] =>
  types.flatMap((entry) => (entry.type === type ? [effect('LightOff'), entry] : [entry]));

/**
 * Sets a step count only where there is one already; spreading `undefined` adds nothing. With 7
 * steps, `{ maxValue: 4 }` becomes `{ maxValue: 7 }` and gets no speed, and LightOff stays bare.
 */
const withSteps = (types: LightEffect[], steps: number): LightEffect[] =>
  types.map((entry) => ({
    ...entry,
    ...(entry.maxValue && { maxValue: steps }),
    ...(entry.maxSpeed && { maxSpeed: steps }),
  }));

/**
 * Keeps the given array without copying it, so each call needs a list that nothing else holds.
 */
const layout = (types: LightEffect[]): LightLayout => ({ isRgb: true, types });

export const keyLightStandard = layout(standard());
export const keyLightStandardWithOff = layout(withOffBefore(standard(), 'LightAlwaysOn'));
/**
 * LightUserColor has no controls here, while the three-picture layouts give it four brightness
 * steps.
 */
export const keyLightStandardUserColor = layout([...standard(), effect('LightUserColor')]);
export const keyLightThreePictures = layout(threePictures());
/**
 * Equal in content to the layout above but built by a second call, so changing one leaves the
 * other as it was.
 */
export const keyLightThreePicturesB = layout(threePictures());
export const keyLightThreePicturesUserColor = layout([...threePictures(), effect('LightUserColor', bright)]);
export const keyLightThreePicturesUserColorB = layout([...threePictures(), effect('LightUserColor', bright)]);
export const keyLightSevenSteps = layout(withSteps(threePictures(), 7));
export const keyLightOffFirst = layout(offFirst());
/**
 * Fills the two blank wave directions; the other 23 effects are those of `keyLightOffFirst`.
 */
export const keyLightOffFirstAllWaves = layout(
  withOptions(offFirst(), 'LightWave', '向右', '向左', '向下', '向上'),
);
export const keyLightNoOff = layout(offFirst().slice(1));

const snake = (): LightEffect[] => [
  effect('LightWave', fullSlow),
  effect('LightSnake', fullSlow),
  effect('LightOff'),
  effect('LightAlwaysOn', steady),
  effect('LightBreath', fullSlow),
  effect('LightNeon', plainSlow),
];
/**
 * A function, because two strip layouts use this effect and each needs its own object.
 */
const music = () => effect('LightMusicFollow2', steady, 'upright', 'separate', 'intersect');

export const stripLightSteadyFirst = layout([
  effect('LightAlwaysOn', steady),
  effect('LightBreath', fullSlow),
  effect('LightNeon', plainSlow),
  effect('LightWave', full),
  effect('LightOff'),
]);
export const stripLightSnake = layout(snake());
/**
 * Only the speeds change, from 3 to 4; the brightness steps are 4 already.
 */
export const stripLightSnakeFast = layout(withSteps(snake(), 4));
/**
 * Takes LightOff out of the middle and adds a new one at the end, so the count stays six.
 */
export const stripLightSnakeOffLast = layout([
  ...snake().filter((entry) => entry.type !== 'LightOff'),
  effect('LightOff'),
]);
export const stripLightMusic = layout([
  effect('LightWave', waveSlow),
  effect('LightAlwaysOn', steady),
  effect('LightBreath', fullSlow),
  effect('LightNeon', plainSlow),
  effect('LightOff'),
  music(),
]);
export const stripLightMusicFast = layout([
  effect('LightWave', full),
  effect('LightNeon', plain),
  effect('LightAlwaysOn', steady),
  effect('LightBreath', full),
  effect('LightOff'),
  music(),
]);
export const stripLightBasic = layout([
  effect('LightWave', full),
  effect('LightNeon', plain),
  effect('LightAlwaysOn', steady),
  effect('LightOff'),
]);
export const stripLightNoOff = layout([
  effect('LightWave', waveSlow),
  effect('LightAlwaysOn', steady),
  effect('LightBreath', fullSlow),
  effect('LightNeon', plainSlow),
]);
export const stripLightPlain = layout([
  effect('LightWave', plain),
  effect('LightSnake', plain),
  effect('LightOff'),
]);
export const stripLightOffSecond = layout([
  effect('LightWave', fullSlow),
  effect('LightOff'),
  effect('LightAlwaysOn', steady),
  effect('LightBreath', fullSlow),
  effect('LightNeon', plainSlow),
]);
