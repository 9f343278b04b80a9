import { createRequire } from 'node:module';
import { deflateRawSync } from 'node:zlib';
import { type Community, everyBrand, type Sharer } from './community_calls';

// Node finds no names in its older form.
const { GIFEncoder } = createRequire(import.meta.url)('gifenc') as typeof import('gifenc');

/** The simulated keyboard that `npm start` offers, one that plays animations, and one with a screen as well. */
const models = [2116, 3251, 9999];
const frameCount = 12;
const keys = [...'QWERTYUIOP'].map((letter) => `Key${letter}`);

const themes = [
  { title: 'Sunset', description: 'From yellow to deep red', from: [255, 190, 40], to: [170, 20, 60] },
  { title: 'Deep sea', description: '', from: [30, 220, 200], to: [10, 20, 110] },
  { title: '极光', description: '北方的夜晚', from: [90, 255, 140], to: [110, 40, 200] },
];
type Theme = (typeof themes)[number];

/** Something of each kind to look at, in a community that has just begun. */
export function shareFirstWorks(community: Community, users: readonly Sharer[]): void {
  for (const [at, theme] of themes.entries()) {
    const user = users[at % users.length]!;
    const { title, description } = theme;
    const share = (screen_type: string, width: number, height: number, content: Uint8Array | string) =>
      community.share(
        user,
        { title, description, screen_type, width, height, company: everyBrand },
        deflateRawSync(content),
      );
    for (const [place, model] of models.entries()) {
      // The same effect for two models must not be the same file.
      share('keyboard_light_png', model, 0, lightEffect(theme, 1, 80 + place));
      share('keyboard_light_gif', model, 0, lightEffect(theme, frameCount, 80 + place));
    }
    share('GIF', 160, 80, wave(theme, frameCount, 160, 80));
    share('config', models[0]!, 0, JSON.stringify(swappedKeys(title, at)));
    share('macro', models[0]!, 0, JSON.stringify(typedWord(title, at)));
  }
}

const mixed = ({ from, to }: Theme, part: number) =>
  from.map((value, at) => Math.round(value + (to[at]! - value) * part));

/** How much of the second colour a place has, from 0 to 1; the wave comes back to where it began. */
const partAt = (place: number, frame: number) =>
  (1 + Math.sin(2 * Math.PI * (place - frame / frameCount))) / 2;

function lightEffect(theme: Theme, count: number, delay: number): string {
  const frames = Array.from({ length: count }, (_, frame) => ({
    allKey: keys.map((key, at) => {
      const [r, g, b] = mixed(theme, partAt(at / keys.length, frame)) as [number, number, number];
      return { key, rgb: (r << 16) | (g << 8) | b };
    }),
    delay,
  }));
  const preview = Buffer.from(wave(theme, count, 100, 33)).toString('base64');
  return `${JSON.stringify(frames)}|||IMG_DATA_START|||${preview}`;
}

function wave(theme: Theme, count: number, width: number, height: number): Uint8Array {
  const shades = 64;
  const palette = Array.from({ length: shades }, (_, at) => mixed(theme, at / (shades - 1)));
  const gif = GIFEncoder();
  for (let frame = 0; frame < count; frame += 1) {
    const pixels = Uint8Array.from({ length: width * height }, (_, at) => {
      const [x, y] = [at % width, Math.floor(at / width)];
      return Math.round(partAt(x / width + y / height / 4, frame) * (shades - 1));
    });
    gif.writeFrame(pixels, width, height, { palette, delay: 80 });
  }
  gif.finish();
  return gif.bytes();
}

/** By their USB codes: two letters change places. */
function swappedKeys(name: string, at: number) {
  const [one, other] = [4 + at, 20 + at];
  const combo = (original: number, key: number) => ({
    type: 'combo',
    original,
    index: 0,
    skey: 0,
    key,
    key2: 0,
  });
  return { name, value: [combo(one, other), combo(other, one)] };
}

function typedWord(name: string, at: number) {
  const event = ['KeyH', 'KeyI'].flatMap((keyCode) => [
    { type: 'keyboard', keyCode, isDown: true },
    { type: 'delay', delay: 20 + at },
    { type: 'keyboard', keyCode, isDown: false },
    { type: 'delay', delay: 20 + at },
  ]);
  return { id: String(at), name, delay: 1, loopTime: 1, type: '循环次数', event };
}
