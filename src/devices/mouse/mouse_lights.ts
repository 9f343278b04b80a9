import {
  colorBytes,
  colorCode,
  decodeLight,
  type LightCodes,
  numberOfEffect,
} from '../shared_operations/lights';
import type { LightSetting } from '../types';

/** Effect names of a chip family by their numbers, and its preset colours. */
export interface MouseLightCodes extends LightCodes {
  /** Top of the speed scale, which mice count from the other end. */
  MAXSPEED: number;
  effects: Readonly<Record<number, string>>;
}

export const commonLightCodes = { MAXSPEED: 4, NORMAL: 7, DAZZLE: 8 };

export function lightToBytes(codes: MouseLightCodes, light: LightSetting): number[] {
  const { type, speed, bright, option, rgb } = light;
  return [
    numberOfEffect(codes.effects, type) ?? 0,
    codes.MAXSPEED - speed,
    bright,
    (option << 4) | colorCode(codes, light),
    ...colorBytes(rgb),
  ];
}

/** The effect's number stands at the given place. Nothing for one that the program does not know. */
export function lightAt(codes: MouseLightCodes, reply: Uint8Array, place: number): LightSetting | undefined {
  const light = decodeLight(codes, reply.subarray(place - 1), codes.effects);
  return light && { ...light, speed: codes.MAXSPEED - light.speed };
}
