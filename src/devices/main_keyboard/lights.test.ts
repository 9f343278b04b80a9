/*
 * Checks the packets and replies for the main light, the side light, pictures of single keys and
 * animations, against a keyboard that records what it is sent. `light` gives a basic setting that
 * cases vary, and the write and read tables share one byte order, so they can be held against each
 * other. A case may carry a `model`, whose fields are put over those of the keyboard to try other
 * colour codes.
 */
import { describe, expect, test, vi } from 'vitest';
import { type Report, recordKeyboard } from '../testing/recording_keyboard';
import type { KeyColor, LightSetting } from '../types';
import type { CommonKbVq5088 } from './common_kb_vq5088';

const light = (type: string, fields: Partial<LightSetting> = {}): LightSetting => ({
  type,
  bright: 4,
  speed: 1,
  option: 1,
  dazzle: false,
  rgb: 0xff0000,
  ...fields,
});
/** A model whose colour codes are exchanged, with 0 and a palette of its own. */
const ownColors = { DAZZLE: 7, NORMAL: 0, COMMONCOLOR: { 1: 0x7700ff } };

type WriteCase = [name: string, LightSetting, packet: Report, model?: object];

describe('main light', () => {
  // After the command come effect, speed, brightness, colour byte, red, green and blue, then 255
  // minus the sum of all these, cut to a byte. Speed is turned round and cut: 1 gives 4 - 1 = 3,
  // and 1.5 gives 2. The colour byte is the option times 16 plus a code: 16 + 7 = 23 for one
  // colour, 16 + 8 = 24 for cycling ones, and 16 + 0 with `ownColors`.
  test.each<WriteCase>([
    ['one colour', light('LightWave'), [7, 4, 3, 4, 23, 255, 0, 0, 215]],
    ['cycling colours', light('LightWave', { dazzle: true }), [7, 4, 3, 4, 24, 255, 0, 0, 214]],
    ['half a speed step', light('LightWave', { speed: 1.5 }), [7, 4, 2, 4, 23, 255, 0, 0, 216]],
    [
      'slowest, white',
      light('LightAlwaysOn', { speed: 0, rgb: 0xffffff }),
      [7, 1, 4, 4, 23, 250, 255, 250, 229],
    ],
    ['the user picture', light('LightUserPicture', { option: 2 }), [7, 13, 3, 4, 32, 0, 200, 200, 52]],
    ['music in one colour', light('LightMusicFollow3'), [7, 20, 3, 4, 20, 255, 0, 0, 202]],
    ['music in all colours', light('LightMusicFollow2', { dazzle: true }), [7, 22, 3, 4, 16, 255, 0, 0, 204]],
    ['the colours of the display', light('LightScreenColor'), [7, 21, 3, 4, 0, 255, 0, 0, 221]],
    ['an effect that the chip lacks', light('LightOther'), [7, 0, 3, 4, 23, 255, 0, 0, 219]],
    ['another model', light('LightWave'), [7, 4, 3, 4, 16, 255, 0, 0, 222], ownColors],
  ])('writes %s', async (_, setting, packet, model = {}) => {
    const { keyboard, sent, pauses } = recordKeyboard();
    expect(await Object.assign(keyboard, model).setLightSetting(setting)).toBe(true);
    expect(sent).toEqual([packet]);
    expect(pauses).toEqual([100]);
  });

  // White travels as 250, 255, 250 and must come back as 0xffffff. The low half of the colour byte
  // can name a preset: 19 is 16 + 3, which gives green whatever the 9, 9, 9 after it say. Music
  // effects have codes of their own, 0 for all colours and 4 for one.
  test.each<[name: string, reply: Report, result: LightSetting | undefined, model?: object]>([
    ['one colour', [0, 4, 3, 4, 23, 255, 0, 0], light('LightWave')],
    ['cycling colours', [0, 4, 3, 4, 24, 255, 0, 0], light('LightWave', { dazzle: true })],
    ['white', [0, 1, 4, 4, 23, 250, 255, 250], light('LightAlwaysOn', { speed: 0, rgb: 0xffffff })],
    ['a preset colour', [0, 4, 3, 4, 19, 9, 9, 9], light('LightWave', { rgb: 0x00ff00 })],
    ['music in one colour', [0, 22, 3, 4, 20, 0, 255, 0], light('LightMusicFollow2', { rgb: 0x00ff00 })],
    ['music in all colours', [0, 20, 3, 4, 16, 255, 0, 0], light('LightMusicFollow3', { dazzle: true })],
    ['music in a preset colour', [0, 20, 3, 4, 21, 9, 9, 9], light('LightMusicFollow3', { rgb: 0x0000ff })],
    [
      'music in a colour of its own, whatever the palette',
      [0, 20, 3, 4, 23, 9, 9, 9],
      light('LightMusicFollow3', { rgb: 0x090909 }),
      { COMMONCOLOR: { 7: 0xffffff } },
    ],
    ['an unknown effect', [0, 26, 3, 4, 23], undefined],
    ['another model', [0, 4, 3, 4, 16, 255, 0, 0], light('LightWave'), ownColors],
    [
      'the palette of another model',
      [0, 4, 3, 4, 17, 255, 0, 0],
      light('LightWave', { rgb: 0x7700ff }),
      ownColors,
    ],
  ])('reads %s', async (_, reply, result, model = {}) => {
    const { keyboard, sent } = recordKeyboard({}, { answer: () => reply });
    // Unlike toEqual, this also fails on extra fields that are undefined.
    expect(await Object.assign(keyboard, model).getLightSetting()).toStrictEqual(result);
    expect(sent).toEqual([[135, 0, 0, 0, 0, 0, 0, 120]]);
  });
});

describe('side light', () => {
  // Speed goes out as it is here, 1 as 1, not turned round as for the main light. Neon gives 8,
  // the code for all colours with no option, although its setting asks for option 2 and no dazzle.
  test.each<WriteCase>([
    [
      'white',
      { type: 'LightBreath', speed: 2, bright: 3, option: 0, dazzle: true, rgb: 0xffffff },
      [8, 2, 2, 3, 8, 250, 255, 250, 245],
    ],
    ['a snake', light('LightSnake'), [8, 5, 1, 4, 23, 255, 0, 0, 215]],
    [
      'neon, always in all colours',
      light('LightNeon', { option: 2, rgb: 0x00ff00 }),
      [8, 3, 1, 4, 8, 0, 255, 0, 232],
    ],
    ['music', light('LightMusicFollow2'), [8, 6, 1, 4, 20, 255, 0, 0, 217]],
  ])('writes %s', async (_, setting, packet) => {
    const { keyboard, sent } = recordKeyboard();
    expect(await keyboard.setSideLightSetting(setting)).toBe(true);
    expect(sent).toEqual([packet]);
  });

  test.each<[name: string, reply: Report, result: LightSetting | undefined]>([
    ['a snake', [0, 5, 1, 4, 23, 255, 0, 0], light('LightSnake')],
    ['a preset colour', [0, 1, 1, 4, 21, 9, 9, 9], light('LightAlwaysOn', { rgb: 0x0000ff })],
    ['an unknown effect', [0, 7, 1, 4, 23], undefined],
  ])('reads %s', async (_, reply, result) => {
    const { keyboard, sent } = recordKeyboard({}, { answer: () => reply });
    expect(await keyboard.getSideLightSetting()).toStrictEqual(result);
    expect(sent).toEqual([[136, 0, 0, 0, 0, 0, 0, 119]]);
  });
});

test('a silent keyboard tells no light', async () => {
  const { keyboard } = recordKeyboard();
  expect(await keyboard.getLightSetting()).toBeUndefined();
  expect(await keyboard.getLightPic(0)).toBeUndefined();
});

describe('colours of single keys', () => {
  /** Escape stands at position 0, the right arrow at position 99. */
  const colors: KeyColor[] = [
    { hid: 41, index: 0, rgb: 0x010203 },
    { hid: 79, index: 0, rgb: 0x040506 },
    { hid: 41, index: 1, rgb: 0xffffff },
  ];

  test('a picture goes out in seven pages', async () => {
    const { keyboard, sent } = recordKeyboard();
    expect(await keyboard.setLightPic(colors, 2)).toBe(true);
    expect(sent).toHaveLength(7);
    expect(sent[0]).toEqual([12, 2, 255, 0, 56, 0, 0, 186, 1, 2, 3]);
    // A position takes three bytes, so the right arrow starts at byte 99 * 3 = 297 = 5 * 56 + 17,
    // after 17 zeros of page 5. The last page has 42 bytes, and 6 * 56 + 42 = 378 is room for 126
    // positions.
    expect(sent[5]).toEqual([12, 2, 255, 5, 56, 0, 0, 181, ...Array(17).fill(0), 4, 5, 6]);
    expect(sent[6]).toEqual([12, 2, 255, 6, 42, 1, 0, 193]);
  });

  test('and comes back in six, every key with a colour', async () => {
    const { keyboard, sent } = recordKeyboard(
      {},
      { answer: ([, , , page = 0]) => [1, 2, 3, ...Array(60).fill(0), page] },
    );
    const read = (await keyboard.getLightPic(2))!;
    // Replies have 64 bytes, so six pages hold 384, or 128 positions. The 83 that have a key give
    // a record, with rgb 0 where no colour is set.
    expect(read).toHaveLength(83);
    expect(read.slice(0, 2)).toEqual([colors[0], { hid: 53, index: 0, rgb: 0 }]);
    expect(sent).toHaveLength(6);
    expect(sent[5]).toEqual([140, 2, 255, 5, 0, 0, 0, 109]);
  });

  test('an animation is started once and then sent frame by frame', async () => {
    const { keyboard, sent, pauses } = recordKeyboard();
    const progress = vi.fn();
    expect(await keyboard.setUserGifStart()).toBe(true);
    expect(pauses).toEqual([300]);
    const frame = { currentFrame: 3, frameNum: 4, frameDelay: 300, picArr: colors };
    expect(await keyboard.setUserGif(frame, progress)).toBe(true);
    expect(sent[0]).toEqual([18, 0, 0, 0, 0, 0, 0, 237]);
    // Byte 1 is the frame, byte 2 the page and byte 4 the number of frames; then comes the delay,
    // low byte first: 44 + 1 * 256 = 300. There is no end mark, so the last page differs in its
    // header just by page and checksum.
    expect(sent[1]).toEqual([18, 3, 0, 1, 4, 44, 1, 184, 1, 2, 3]);
    expect(sent[7]).toEqual([18, 3, 6, 1, 4, 44, 1, 178]);
    expect(progress.mock.calls).toEqual([[1]]);
  });

  test.each<[name: string, write: (k: CommonKbVq5088) => Promise<boolean>]>([
    ['picture', (k) => k.setLightPic(colors)],
    ['frame', (k) => k.setUserGif({ currentFrame: 0, frameNum: 1, frameDelay: 0, picArr: colors })],
  ])('a refused page ends a %s', async (_, write) => {
    let pages = 0;
    // Two pages are accepted and the third is refused. It still counts as sent, and nothing may
    // follow it.
    const { keyboard, sent } = recordKeyboard({}, { accept: () => ++pages < 3 });
    expect(await write(keyboard)).toBe(false);
    expect(sent).toHaveLength(3);
  });
});
