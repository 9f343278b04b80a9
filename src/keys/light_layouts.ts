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

export interface LightLayout {
  isRgb: boolean;
  /** In display order. Device records replace the list on the shared object, so it stays writable. */
  types: LightEffect[];
}
export const keyLightStandard: LightLayout = { isRgb: true, types: [] };
export const keyLightStandardWithOff: LightLayout = { isRgb: true, types: [] };
export const keyLightStandardUserColor: LightLayout = { isRgb: true, types: [] };
export const keyLightThreePictures: LightLayout = { isRgb: true, types: [] };
export const keyLightThreePicturesB: LightLayout = { isRgb: true, types: [] };
export const keyLightThreePicturesUserColor: LightLayout = { isRgb: true, types: [] };
export const keyLightThreePicturesUserColorB: LightLayout = { isRgb: true, types: [] };
export const keyLightSevenSteps: LightLayout = { isRgb: true, types: [] };
export const keyLightOffFirst: LightLayout = { isRgb: true, types: [] };
export const keyLightOffFirstAllWaves: LightLayout = { isRgb: true, types: [] };
export const keyLightNoOff: LightLayout = { isRgb: true, types: [] };
export const stripLightSteadyFirst: LightLayout = { isRgb: true, types: [] };
export const stripLightSnake: LightLayout = { isRgb: true, types: [] };
export const stripLightSnakeFast: LightLayout = { isRgb: true, types: [] };
export const stripLightSnakeOffLast: LightLayout = { isRgb: true, types: [] };
export const stripLightMusic: LightLayout = { isRgb: true, types: [] };
export const stripLightMusicFast: LightLayout = { isRgb: true, types: [] };
export const stripLightBasic: LightLayout = { isRgb: true, types: [] };
export const stripLightNoOff: LightLayout = { isRgb: true, types: [] };
export const stripLightPlain: LightLayout = { isRgb: true, types: [] };
export const stripLightOffSecond: LightLayout = { isRgb: true, types: [] };
