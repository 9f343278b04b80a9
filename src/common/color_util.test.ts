/*
 * Pins the colour conversions with literal inputs and results. Most cases test one direction
 * alone, while the colour circle case sends numbers through HSV and back, so both halves must
 * agree. Malformed text and negative hues are pinned as well, since callers get a colour there and
 * no error.
 */
import { describe, expect, it } from 'vitest';
import { ColorUtil } from './color_util';

const rgb = (r: number, g: number, b: number) => ({ r, g, b });

describe('ColorUtil', () => {
  it('packs and unpacks colour numbers, ignoring what lies above them', () => {
    expect(ColorUtil.numToRgb(0x7184f1)).toEqual(rgb(0x71, 0x84, 0xf1));
    expect(ColorUtil.numToRgb(0xffffffff)).toEqual(rgb(255, 255, 255));
    // The masks keep the low 24 bits, and -1 has all of them set, so it reads as white.
    expect(ColorUtil.numToRgb(-1)).toEqual(rgb(255, 255, 255));
    expect(ColorUtil.rgbToNum(0x71, 0x84, 0xf1)).toBe(0x7184f1);
  });

  it('writes colours as text', () => {
    expect(ColorUtil.numToHex(0x7184f1)).toBe('7184F1');
    expect(ColorUtil.numToHex(0)).toBe('000000');
    expect(ColorUtil.rgbToHex(5, 300, 16)).toBe('05FF10');
    expect(ColorUtil.numToUiColor(255)).toBe('#0000ff');
  });

  it.each([
    ['F0A', [255, 0, 170]],
    ['F0A8', [255, 0, 170]],
    ['ff8000', [255, 128, 0]],
    ['', [0, 0, 0]],
    ['zzzzzz', [0, 0, 0]],
    ['1z0000', [1, 0, 0]],
    ['+1 2-3', [0, 0, 0]],
    ['0x0000', [0, 0, 0]],
    ['#12', [0, 0x11, 0x22]],
    ['#FF8000', [0, 0xf8, 0]],
  ] as const)('reads %j leniently', (text, [r, g, b]) => {
    // '#12' has three characters, so it is doubled to '##1122' and its first pair counts as 0.
    // '#FF8000' has seven and is cut as it stands, into '#F', 'F8' and '00'.
    expect(ColorUtil.hexToRgb(text)).toEqual(rgb(r, g, b));
  });

  it.each([
    [0xffffff, 0xffff],
    [0xff0000, 0xf800],
    [0x00ff00, 0x07e0],
    [0x0000ff, 0x001f],
    [0x808080, 0x8410],
    [0x070307, 0x0000],
  ])('drops the low bits of %i for 16-bit screens', (color, rgb565) => {
    // For 0x808080 the parts are 16, 32 and 16, which shift to 0x8000, 0x400 and 0x10.
    expect(ColorUtil.numToRgb565Num(color)).toBe(rgb565);
  });

  it('turns every sixth of the colour circle into itself and back', () => {
    for (const color of [
      0xff0000, 0xff8000, 0x80ff00, 0x00ff80, 0x0080ff, 0x8000ff, 0xff0080, 0x7184f1, 0x333333,
    ]) {
      const { h, s, v } = ColorUtil.rgbNumToHsv(color);
      const { r, g, b } = ColorUtil.hsvToRgb(h, s, v);
      expect(ColorUtil.rgbToNum(r, g, b)).toBe(color);
    }
    expect(ColorUtil.rgbToHsv(0x71, 0x84, 0xf1)).toMatchObject({ h: 231.09375 });
    expect(ColorUtil.rgbToHsv(0, 0, 0)).toEqual({ h: 0, s: 0, v: 0 });
  });

  it('wraps a full turn, and has no colour for a negative hue unless it is grey', () => {
    expect(ColorUtil.hsvToRgb(360, 1, 1)).toEqual(rgb(255, 0, 0));
    // -30 gives turn -1, which matches no case and ends in black. With saturation 0 the grey is
    // returned before any turn is worked out.
    expect(ColorUtil.hsvToRgb(-30, 1, 1)).toEqual(rgb(0, 0, 0));
    expect(ColorUtil.hsvToRgb(-30, 0, 0.5)).toEqual(rgb(128, 128, 128));
  });
});
