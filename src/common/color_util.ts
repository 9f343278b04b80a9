export interface Rgb {
  r: number;
  g: number;
  b: number;
}

/** Hue in degrees, saturation and value as fractions. */
export interface Hsv {
  h: number;
  s: number;
  v: number;
}

function numToRgb(color: number): Rgb {
  return { r: (color & 0xff0000) >> 16, g: (color & 0xff00) >> 8, b: color & 0xff };
}

function rgbToNum(r: number, g: number, b: number): number {
  return (r << 16) | (g << 8) | b;
}

function u8ToHex(byte: number): string {
  return byte > 255 ? 'FF' : byte.toString(16).toUpperCase().padStart(2, '0');
}

function rgbToHex(r: number, g: number, b: number): string {
  return u8ToHex(r) + u8ToHex(g) + u8ToHex(b);
}

function numToHex(color: number): string {
  const { r, g, b } = numToRgb(color);
  return rgbToHex(r, g, b);
}

function numToUiColor(color: number): string {
  return `#${color.toString(16).padStart(6, '0')}`;
}

/** The low bits are dropped, not rounded: screens get exactly these pixels. */
function numToRgb565Num(color: number): number {
  const { r, g, b } = numToRgb(color);
  return ((r >> 3) << 11) | ((g >> 2) << 5) | (b >> 3);
}

// parseInt alone would take a sign, a leading blank or the "0x" of a prefix.
const hexPair = (pair: string): number => Number.parseInt(/^[0-9a-f]*/i.exec(pair)![0] || '0', 16);

/** Reads 3, 4 or 6 digits without "#"; what is no digit counts as 0. */
function hexToRgb(text: string): Rgb {
  const isShort = text.length === 3 || text.length === 4;
  const digits = isShort ? text.replace(/./gs, '$&$&') : text;
  return { r: hexPair(digits.slice(0, 2)), g: hexPair(digits.slice(2, 4)), b: hexPair(digits.slice(4, 6)) };
}

function hsvToRgb(h: number, s: number, v: number): Rgb {
  const toRgb = (r: number, g: number, b: number): Rgb => ({
    r: Math.round(r * 255),
    g: Math.round(g * 255),
    b: Math.round(b * 255),
  });
  if (s === 0) return toRgb(v, v, v);

  const turn = Math.floor(h / 60);
  const f = h / 60 - turn;
  const p = v * (1 - s);
  const q = v * (1 - f * s);
  const t = v * (1 - (1 - f) * s);
  switch (turn % 6) {
    case 0:
      return toRgb(v, t, p);
    case 1:
      return toRgb(q, v, p);
    case 2:
      return toRgb(p, v, t);
    case 3:
      return toRgb(p, q, v);
    case 4:
      return toRgb(t, p, v);
    case 5:
      return toRgb(v, p, q);
    default:
      return toRgb(0, 0, 0); // a negative hue has no colour
  }
}

function rgbToHsv(red: number, green: number, blue: number): Hsv {
  const r = red / 255;
  const g = green / 255;
  const b = blue / 255;
  const max = Math.max(r, g, b);
  const d = max - Math.min(r, g, b);
  const s = max === 0 ? 0 : d / max;
  if (d === 0) return { h: 0, s, v: max };
  if (r === max) return { h: 60 * ((g - b) / d + (g < b ? 6 : 0)), s, v: max };
  if (g === max) return { h: 60 * ((b - r) / d + 2), s, v: max };
  return { h: 60 * ((r - g) / d + 4), s, v: max };
}

function rgbNumToHsv(color: number): Hsv {
  const { r, g, b } = numToRgb(color);
  return rgbToHsv(r, g, b);
}

/** Colour numbers are 0xRRGGBB, as devices and the state hold them. */
export const ColorUtil = {
  numToRgb,
  rgbToNum,
  numToHex,
  hsvToRgb,
  rgbToHsv,
  rgbNumToHsv,
  u8ToHex,
  rgbToHex,
  numToRgb565Num,
  hexToRgb,
  numToUiColor,
};
