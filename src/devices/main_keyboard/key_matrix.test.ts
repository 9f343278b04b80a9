/*
 * Checks how key layers, Fn layers and macros turn into packets and back, against a keyboard that
 * records what it is sent. `recordBoard` puts the small `board` in place of the common layers, so
 * positions can be counted by hand, and `pagesOf` plays the device for reads. In the expected
 * packets, byte 7 is 255 minus the sum of the bytes before it, cut to a byte: 10 + 1 + 0 + 0 + 0 +
 * 1 + 2 = 14 gives 241. Data follows from byte 8, and zeros at the end are left out.
 */
import { describe, expect, test } from 'vitest';
import { type Report, recordKeyboard } from '../testing/recording_keyboard';
import type { KeyConfig, MacroEvent } from '../types';
import { mainDefaultMatrix } from './main_default_matrix';

const emptyCells = (count: number) => Array<number>(count * 4).fill(0);
/**
 * A plain number is a key code and stands in the third byte of its cell: `cells(4)` is [0, 0, 4,
 * 0].
 */
const cells = (...keys: (number | number[])[]) =>
  keys.flatMap((key) => (typeof key === 'number' ? [0, 0, key, 0] : key));
/** A small board: A, an empty place, A again, Fn, a light key, a shortcut; then nothing. */
const board = [...cells(4, 0, 4, [10, 1, 0, 0], [13, 1, 0, 0], [0, 0, 227, 7]), ...emptyCells(122)];

const lightKey = 0x0d010000;
/**
 * `index` picks among cells with the same factory code: on the board, original 4 is position 0
 * with index 0 and position 2 with index 1.
 */
const combo = (key: number, original = 4, index = 0): KeyConfig => ({
  type: 'combo',
  original,
  index,
  skey: 0,
  key,
  key2: 0,
});
/**
 * `events` counts pairs of a key press and a delay of 5. In a packet a pair is 4 and 133, the
 * delay with the top bit set for down, after two bytes for the repeat count. Without a slot,
 * `macroIndex` is left out altogether.
 */
const macro = (slot?: number, events = 1): KeyConfig => ({
  type: 'ConfigMacro',
  original: 4,
  index: 1,
  macroType: 'touch_repeat',
  macro: Array.from({ length: events }, (): MacroEvent[] => [
    { type: 'keyboard', action: 'down', value: 4 },
    { type: 'delay', value: 5 },
  ]).flat(),
  repeatCount: 3,
  ...(slot !== undefined && { macroIndex: slot }),
});

function recordBoard(answers: Parameters<typeof recordKeyboard>[1] = {}) {
  const recorded = recordKeyboard({}, answers);
  recorded.keyboard.defaultMatrix = board;
  return recorded;
}

/** Answers questions for pages, found by the byte that carries the page, from one list of bytes. */
const pagesOf = (bytes: number[], pageByte: number) => (question: Report) => {
  const page = question[pageByte] ?? 0;
  return [...bytes.slice(page * 64, page * 64 + 64), ...Array(64).fill(0)].slice(0, 64);
};

test('a board without layers of its own has the common ones', () => {
  expect(mainDefaultMatrix).toHaveLength(512);
  const { keyboard } = recordKeyboard();
  expect(keyboard.findIndexInDefaultMatrix(41)).toBe(0);
  expect(keyboard.findIndexInDefaultMatrix(79)).toBe(99);
  expect(keyboard.findHidWithIndexInMatrix(75)).toBe(0x0a010000);
});

test('positions are found by the factory cells, empty and doubled ones included', () => {
  const { keyboard } = recordBoard();
  const find = (code: number, index?: number) => keyboard.findIndexInDefaultMatrix(code, index);
  expect([find(4), find(4, 1), find(4, 2)]).toEqual([0, 2, undefined]);
  // Empty places count as cells with the code 0: position 1 is the first, and from 6 on the rest
  // of the board is empty.
  expect([find(0), find(0, 1), find(0, 2)]).toEqual([1, 6, 7]);
  // The shortcut cell is found by 0xe307, its bytes 227 and 7, as well as by -980, but the way
  // back gives -980.
  expect([find(0x0a010000), find(lightKey), find(-980), find(0xe307)]).toEqual([3, 4, 5, 5]);
  expect([0, 1, 3, 5].map((position) => keyboard.findHidWithIndexInMatrix(position))).toEqual([
    4, 0, 0x0a010000, -980,
  ]);
});

describe('one key', () => {
  // In a key packet, byte 1 is the profile, byte 2 the position on the board, byte 5 the mark of
  // the last cell and byte 6 the third argument. A forbidden key has a cell of zeros, so its
  // packet ends with the checksum.
  test.each<[name: string, config: KeyConfig, packets: Report[]]>([
    ['a combination', combo(0x0300e900), [[10, 1, 0, 0, 0, 1, 2, 241, 3, 0, 233]]],
    ['the second of a kind', combo(5, 4, 1), [[10, 1, 2, 0, 0, 1, 2, 239, 0, 0, 5]]],
    ['a light key', { type: 'forbidden', original: lightKey, index: 0 }, [[10, 1, 4, 0, 0, 1, 2, 237]]],
    [
      'a hold time that is cut to a byte',
      { type: 'ConfigMT', original: 4, index: 0, keyCode: 5, keyCode2: 6, time: 155 },
      [[10, 1, 0, 0, 0, 1, 2, 241, 24, 5, 6, 15]],
    ],
    [
      'a macro and its slot',
      macro(7),
      [
        [11, 7, 0, 56, 1, 0, 0, 180, 3, 0, 4, 133],
        [10, 1, 2, 0, 0, 1, 2, 239, 9, 2, 7],
      ],
    ],
    [
      'an empty macro, which takes the place of the one in its slot',
      { ...macro(7, 0), repeatCount: 0 } as KeyConfig,
      [
        [11, 7, 0, 56, 1, 0, 0, 180, 1],
        [10, 1, 2, 0, 0, 1, 2, 239, 9, 2, 7],
      ],
    ],
  ])('%s', async (_, config, packets) => {
    const { keyboard, sent } = recordBoard();
    expect(await keyboard.setKeyConfigSimple(config, 1, 2)).toBe(true);
    expect(sent).toEqual(packets);
  });

  test('only the last of several cells is marked', async () => {
    const { keyboard, sent } = recordBoard();
    await keyboard.setKeyConfigSimple(combo(5), 0, 0, false);
    expect(sent).toEqual([[10, 0, 0, 0, 0, 0, 0, 245, 0, 0, 5]]);
  });

  test.each<[name: string, config: KeyConfig]>([
    ['a key that the board lacks', combo(5, 9)],
    ['a function without a name', { type: 'ConfigFunction', original: 4, index: 0, key: 'none' }],
  ])('%s is not sent', async (_, config) => {
    // A missing position or a missing cell ends the call before the first packet. The key layer
    // reports this with false, the Fn layer with undefined.
    const { keyboard, sent } = recordBoard();
    expect(await keyboard.setKeyConfigSimple(config, 0)).toBe(false);
    expect(await keyboard.setFnKeyConfigSimple(config, 0, 'win')).toBeUndefined();
    expect(sent).toEqual([]);
  });

  test('a macro without a slot cannot be encoded, and without its macro no key plays a slot', async () => {
    await expect(recordBoard().keyboard.setKeyConfigSimple(macro(), 0)).rejects.toThrow('写入宏失败');
    const { keyboard, sent } = recordBoard({ accept: ([command]) => command !== 11 });
    expect(await keyboard.setKeyConfigSimple(macro(1), 0)).toBe(false);
    expect(await keyboard.setFnKeyConfigSimple(macro(1), 0, 'win')).toBeUndefined();
    expect(sent.map(([command]) => command)).toEqual([11, 11]);
  });
});

describe('a whole layer', () => {
  // Records are set one after the other, so of the two for position 2 the later one wins with 7.
  // Key 99 has no place on the board and is passed over; the light key becomes zeros.
  const configs = [
    combo(9, 4, 1),
    combo(7, 4, 1),
    combo(8, 99),
    { type: 'forbidden', original: lightKey, index: 0 } as const,
  ];
  /** The first 56 bytes of the board with the records in their places. */
  const firstPage = cells(4, 0, 7, [10, 1, 0, 0], [0, 0, 0, 0], [0, 0, 227, 7]).slice(0, -1);

  test('key layer', async () => {
    const { keyboard, sent, pauses } = recordBoard();
    expect(await keyboard.setKeyConfig(configs, 1, 2)).toBe(true);
    // 128 cells make 512 bytes, sent 56 at a time: nine full pages and one of 8 bytes, which byte
    // 5 marks as the last.
    expect(sent).toHaveLength(10);
    expect(sent[0]).toEqual([10, 1, 255, 0, 56, 0, 2, 187, ...firstPage, 7]);
    expect(sent[1]).toEqual([10, 1, 255, 1, 56, 0, 2, 186]);
    expect(sent[9]).toEqual([10, 1, 255, 9, 8, 1, 2, 225]);
    expect(pauses).toEqual([100]);
  });

  test('Fn layer', async () => {
    const { keyboard, sent } = recordBoard();
    expect(await keyboard.setFnKeyConfig(configs, 1, 'ios')).toBe(true);
    expect(sent).toHaveLength(10);
    // System and profile both come before the 255 here, so the page moves to byte 4 and the end
    // mark to byte 6.
    expect(sent[0]).toEqual([16, 3, 1, 255, 0, 56, 0, 180, ...firstPage, 7]);
    expect(sent[9]).toEqual([16, 3, 1, 255, 9, 0, 1, 226]);
  });

  test('macros go first, and a refused page ends the write', async () => {
    // Byte 3 is the page in a layer packet but 56 in a macro packet, so the macro passes and the
    // third page is refused.
    const { keyboard, sent } = recordBoard({ accept: (report) => report[3] !== 2 });
    expect(await keyboard.setKeyConfig([macro(3)])).toBe(false);
    expect(sent.map(([command, , , page]) => [command, page])).toEqual([
      [11, 56],
      [10, 0],
      [10, 1],
      [10, 2],
    ]);
  });

  test('a macro that does not fit its slot leaves the layer as it is', async () => {
    const { keyboard, sent } = recordBoard();
    // 128 pairs would make 2 + 128 * 2 = 258 bytes, two more than the longest macro that is taken.
    // Macros are written before the pages, so the layer is not touched.
    expect(await keyboard.setKeyConfig([macro(3, 128)])).toBe(false);
    expect(sent).toEqual([]);
  });
});

describe('reading a layer', () => {
  // Position 1 is empty on the board, so the 9 there gives no record. Position 2 names its own key
  // 4, which makes it half of a pair. Position 3 names 9 while the low byte of its code is 0, so
  // it stays recoil control.
  const layer = [...cells(4, 9, [22, 6, 4, 0], [22, 4, 9, 0], [0, 0, 3, 0], 5), ...emptyCells(122)];
  const configs = [
    { type: 'ConfigSnap', original: 4, index: 1, number: 6, keyCode: 4 },
    {
      type: 'ConfigControlRecoil',
      original: 0x0a010000,
      index: 0,
      method: 'normal',
      gunIndex: 9,
      bulletCount: 0,
      bulletValue: [],
    },
    { type: 'combo', original: lightKey, index: 0, skey: 0, key: 3, key2: 0 },
    { type: 'combo', original: -980, index: 0, skey: 0, key: 5, key2: 0 },
  ];

  test('key layer, by all pages or by those that hold a key', async () => {
    const { keyboard, sent } = recordBoard({ answer: pagesOf(layer, 3) });
    const pages = () => sent.splice(0).map(([, , , page]) => page);
    expect(await keyboard.getKeyConfig(1, 2)).toEqual(configs);
    expect(sent[0]).toEqual([138, 1, 255, 0, 2, 0, 0, 115]);
    expect(pages()).toEqual([0, 1, 2, 3, 4, 5, 6, 7]);
    keyboard.asksForEmptyPages = false;
    expect(await keyboard.getKeyConfig(1, 2, [])).toEqual(configs);
    expect(pages()).toEqual([0]);
    keyboard.defaultMatrix = keyboard.defaultMatrix.with(-2, 44);
    await keyboard.getKeyConfig(1, 2, []);
    expect(pages()).toEqual([0, 7]);
  });

  test('Fn layer, told by its difference from the key layer', async () => {
    const { keyboard, sent } = recordBoard({ answer: pagesOf(layer, 4) });
    // This shows which layer is compared: measured against `defaultFnMatrix`, nothing would differ
    // and no record would come out.
    keyboard.defaultFnMatrix = layer;
    expect(await keyboard.getFnKeyConfig(1, 'android')).toEqual(configs);
    expect(sent[0]).toEqual([144, 2, 1, 255, 0, 0, 0, 109]);
    expect(sent.map(([, , , , page]) => page)).toEqual([0, 1, 2, 3, 4, 5, 6, 7]);
  });

  test('lost pages are asked for again, and a page that stays lost makes the read fail', async () => {
    const losing = (losses: number) => {
      let left = losses;
      const answer = pagesOf(layer, 3);
      return recordBoard({
        // `left` falls only with questions for page 0, so two losses are made good by the third
        // question and three end the read.
        answer: (question) => (question[3] === 0 && left-- > 0 ? undefined : answer(question)),
      });
    };
    expect(await losing(2).keyboard.getKeyConfig(0)).toEqual(configs);
    expect(await losing(3).keyboard.getKeyConfig(0)).toBeUndefined();
  });

  test('a macro comes with its events, ready to be written again', async () => {
    const withMacro = [
      ...cells([9, 2, 7, 0], 0, 4, [10, 1, 0, 0], [13, 1, 0, 0], [0, 0, 227, 7]),
      ...emptyCells(122),
    ];
    // The count is 3, low byte first. [4, 133] is down with a delay of 5. When the low seven bits
    // are 0, the delay follows in two more bytes: [4, 0, 0, 0] is up with 0, and [5, 0x80, 44, 1]
    // is down with 44 + 1 * 256 = 300.
    const slot = [3, 0, 4, 133, 4, 0, 0, 0, 5, 0x80, 44, 1];
    const layerPages = pagesOf(withMacro, 3);
    const { keyboard, sent } = recordBoard({
      answer: (question) => (question[0] === 139 ? pagesOf(slot, 2)(question) : layerPages(question)),
    });
    const [config] = (await keyboard.getKeyConfig(0))!;
    expect(config).toEqual({
      type: 'ConfigMacro',
      original: 4,
      index: 0,
      macroType: 'touch_repeat',
      macroIndex: 7,
      repeatCount: 3,
      macro: [
        { type: 'keyboard', action: 'down', value: 4 },
        { type: 'delay', value: 5 },
        { type: 'keyboard', action: 'up', value: 4 },
        { type: 'delay', value: 0 },
        { type: 'keyboard', action: 'down', value: 5 },
        { type: 'delay', value: 300 },
      ],
    });
    expect(sent.filter(([command]) => command !== 138)).toEqual([[139, 7, 0, 0, 0, 0, 0, 109]]);

    // An unanswered macro question makes the whole layer undefined, so that no record passes for
    // one with an empty macro.
    const mute = recordBoard({
      answer: (question) => (question[0] === 139 ? undefined : layerPages(question)),
    });
    expect(await mute.keyboard.getKeyConfig(0)).toBeUndefined();
  });

  test('a key with a slot that there is not has no macro, and hides no other key', async () => {
    const layer = [
      ...cells([9, 2, 50, 0], 0, 5, [10, 1, 0, 0], [13, 1, 0, 0], [0, 0, 227, 7]),
      ...emptyCells(122),
    ];
    const { keyboard } = recordBoard({ answer: pagesOf(layer, 3) });
    // Unlike a macro whose read fails, slot 50 just leaves an empty macro, and the record of the
    // second key still follows.
    expect(await keyboard.getKeyConfig(0)).toMatchObject([{ type: 'ConfigMacro', macro: [] }, { key: 5 }]);
  });

  test('a layer of another length has no records', async () => {
    // Four bytes cannot be compared with a layer of 512. The list is empty, since undefined stands
    // for a read that failed.
    expect(await recordBoard().keyboard.matrixToConfigValues([0, 0, 5, 0])).toEqual([]);
  });
});

describe('restoring an Fn key', () => {
  // A combination whose three codes all equal `original` asks for the factory function back.
  const restore = (original: number, index = 0): KeyConfig => ({
    type: 'combo',
    original,
    index,
    skey: original,
    key: original,
    key2: original,
  });
  const windowsLayer = [...cells([3, 0, 233, 0], 0, [20, 0, 0, 0]), ...emptyCells(125)];
  const macLayer = [...cells([3, 0, 234, 0]), ...emptyCells(127)];

  // Byte 1 of the packet is the system: 0 Windows, 1 macOS, 3 iOS. A missing macOS layer and an
  // empty one differ: with undefined the key acts as itself, while [] yields a cell of zeros and a
  // forbidden key.
  test.each<[string, KeyConfig, 'win' | 'mac' | 'ios', layers: object, packet: Report, answer: object]>([
    [
      'Windows',
      restore(4),
      'win',
      {},
      [16, 0, 1, 0, 0, 0, 0, 238, 3, 0, 233],
      { type: 'ConfigFunction', key: '音量加' },
    ],
    [
      'macOS',
      restore(4),
      'mac',
      {},
      [16, 1, 1, 0, 0, 0, 0, 237, 3, 0, 234],
      { type: 'ConfigFunction', key: '音量减' },
    ],
    [
      'iOS, from the Windows layer',
      restore(4),
      'ios',
      {},
      [16, 3, 1, 0, 0, 0, 0, 235, 3, 0, 233],
      { type: 'ConfigFunction', key: '音量加' },
    ],
    [
      'a function that only layers know',
      restore(4, 1),
      'win',
      {},
      [16, 0, 1, 2, 0, 0, 0, 236, 20],
      { type: 'ConfigFunction', key: 'dpi_loop' },
    ],
    [
      'a board without a macOS layer: the key acts as itself',
      restore(4),
      'mac',
      { defaultFnMacMatrix: undefined },
      [16, 1, 1, 0, 0, 0, 0, 237, 0, 0, 4],
      { type: 'combo', skey: 0, key: 4, key2: 0 },
    ],
    [
      'an empty macOS layer',
      restore(4),
      'mac',
      { defaultFnMacMatrix: [] },
      [16, 1, 1, 0, 0, 0, 0, 237],
      { type: 'forbidden' },
    ],
  ])('%s', async (_, config, system, layers, packet, answer) => {
    const { keyboard, sent } = recordBoard();
    Object.assign(keyboard, { defaultFnMatrix: windowsLayer, defaultFnMacMatrix: macLayer }, layers);
    const { original, index } = config;
    expect(await keyboard.setFnKeyConfigSimple(config, 1, system)).toEqual({ original, index, ...answer });
    expect(sent).toEqual([packet]);
  });

  test('other records come back as they were given, with their macro written', async () => {
    const { keyboard, sent } = recordBoard();
    const config = macro(2);
    expect(await keyboard.setFnKeyConfigSimple(config, 0, 'win')).toBe(config);
    expect(sent).toEqual([
      [11, 2, 0, 56, 1, 0, 0, 185, 3, 0, 4, 133],
      [16, 0, 0, 2, 0, 0, 0, 237, 9, 2, 2],
    ]);
    const refusing = recordBoard({ accept: () => false });
    expect(await refusing.keyboard.setFnKeyConfigSimple(config, 0, 'win')).toBeUndefined();
  });
});

describe('a macro slot', () => {
  const write = async (events: number, repeatCount = 1) => {
    const { keyboard, sent } = recordBoard();
    // The record names slot 0 but the call below names 9, and the packets show that the argument
    // counts.
    const config = { ...macro(0, events), repeatCount } as KeyConfig & { type: 'ConfigMacro' };
    const isTaken = await keyboard.setMacro(config, 9);
    return { isTaken, headers: sent.map((report) => report.slice(0, 5)) };
  };

  // Each pair adds two bytes to the two of the count: 10 pairs make 22 and fit one page, 28 make
  // 58 and need two, 127 make 256 and need five. The 56 stays even when fewer bytes are left for
  // the page.
  test.each([
    [0, 0, true, []],
    [0, 5, true, [[11, 9, 0, 56, 1]]],
    [10, 1, true, [[11, 9, 0, 56, 1]]],
    [
      28,
      1,
      true,
      [
        [11, 9, 0, 56, 0],
        [11, 9, 1, 56, 1],
      ],
    ],
    [
      127,
      1,
      true,
      [
        [11, 9, 0, 56, 0],
        [11, 9, 1, 56, 0],
        [11, 9, 2, 56, 0],
        [11, 9, 3, 56, 0],
        [11, 9, 4, 56, 1],
      ],
    ],
    [128, 1, false, []],
  ])('%i events, played %i times', async (events, repeatCount, isTaken, headers) => {
    expect(await write(events, repeatCount)).toEqual({ isTaken, headers });
  });

  test('is read up to the page that ends the macro', async () => {
    // 2 + 40 * 2 = 82 bytes reach 18 bytes into the second page, where the zeros after them end
    // the macro. Each pair becomes a key event and a delay, hence 80.
    const bytes = [1, 0, ...Array.from({ length: 40 }, () => [4, 129]).flat()];
    const { keyboard, sent } = recordBoard({ answer: pagesOf(bytes, 2) });
    expect((await keyboard.getMacro(3))?.macroEvents).toHaveLength(80);
    expect(sent.map((question) => question[2])).toEqual([0, 1]);
  });

  test('is read to its end past a pointer that rests', async () => {
    // This record has four zeros in a row inside, which must not be taken for the end. It adds two
    // events to the 80.
    const rest = [0xf9, 0, 0, 0, 0, 1];
    const bytes = [1, 0, ...rest, ...Array.from({ length: 40 }, () => [4, 129]).flat()];
    const { keyboard } = recordBoard({ answer: pagesOf(bytes, 2) });
    expect((await keyboard.getMacro(3))?.macroEvents).toHaveLength(82);
  });
});
