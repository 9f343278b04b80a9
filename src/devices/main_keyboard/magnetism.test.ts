/*
 * Checks how the keyboard object turns magnetic key settings into reports and reads them back,
 * against a recorded keyboard instead of a device. The recorder collects reports in sent and waits
 * in pauses, while answer and accept decide what the keyboard replies or refuses. Many cases
 * depend on the order of the reports and on what the object remembers of earlier reads and writes,
 * so several empty sent between two steps to see the later one alone.
 */
import { describe, expect, test } from 'vitest';
import type { FirmwareVersions } from '../../driver_link';
import { type Report, recordKeyboard } from '../testing/recording_keyboard';
import type { MagnetismMode } from '../types';

const emptyCells = (count: number) => Array<number>(count * 4).fill(0);
/** A, B, a light key without a mode, A again, a shortcut; then nothing. */
const board = [0, 0, 4, 0, 0, 0, 5, 0, 19, 3, 2, 0, 0, 0, 4, 0, 0, 0, 227, 7, ...emptyCells(123)];

/**
 * The two versions lie on either side of a limit: both work with 100 steps to the millimetre, but
 * of the two only this one has a top dead zone.
 */
const modern: FirmwareVersions = { usb: 0x400 };
const older: FirmwareVersions = { usb: 0x3ff };

function recordBoard(
  version: FirmwareVersions = older,
  {
    isSwitchReplaceable = false,
    ...answers
  }: Parameters<typeof recordKeyboard>[1] & { isSwitchReplaceable?: boolean } = {},
) {
  const recorded = recordKeyboard({ magnetism: true, version, other: { isSwitchReplaceable } }, answers);
  recorded.keyboard.defaultMatrix = board;
  return recorded;
}

/**
 * Key A at position 0. At 100 steps to the millimetre its travel goes out as 115, its lift travel
 * as 280, in the two bytes 24 and 1, and its dead zone as 30.
 */
const plain: MagnetismMode = {
  mode: 'normal',
  option: 'normal',
  original: 4,
  index: 0,
  fire: false,
  firePressTravel: 0.2,
  fireLiftTravel: 0.3,
  travel: 1.15,
  liftTravel: 2.8,
  deadZoneTravel: 0.3,
};

describe('travel', () => {
  // The number of steps changes at 0x300 and at 0x500. An rf version of 0x300 beside usb 0x500
  // brings it down to 100 but leaves the top dead zone, and an rf of 0 does not lower it.
  test.each<[FirmwareVersions, multiplier: number, hasTopDeadZone: boolean]>([
    [{}, 10, false],
    [{ usb: 0x2ff }, 10, false],
    [{ usb: 0x300 }, 100, false],
    [{ usb: 0x4ff }, 100, true],
    [{ usb: 0x500 }, 200, true],
    [{ usb: 0x500, rf: 0x300 }, 100, true],
    [{ usb: 0x300, rf: 0 }, 100, false],
  ])('firmware %j has %i steps to the millimetre', (version, multiplier, hasTopDeadZone) => {
    const { keyboard } = recordBoard({});
    // The versions arrive in the record after the keyboard object was made.
    keyboard.deviceType.version = version;
    expect(keyboard.get磁轴行程步进倍数()).toBe(multiplier);
    expect(keyboard.get支持顶部死区()).toBe(hasTopDeadZone);
  });

  test('no distance is read or written while the version is unknown', async () => {
    // The empty record has to be passed, since leaving it out would bring in the default version.
    // Without a version a step has no known length, so not even a question may go out.
    const { keyboard, sent } = recordBoard({});
    expect(await keyboard.getMultiMagnetismInfo()).toBeUndefined();
    expect(await keyboard.setMagnetismInfoSimple(plain)).toBe(false);
    expect(await keyboard.setMultiMagnetismInfo([plain])).toBe(false);
    expect(sent).toEqual([]);
  });

  // A distance must survive ten rounds of writing and reading. In floating point 1.15 * 100 is
  // 114.99999999999999, so cutting instead of rounding would send 114 and lose a step.
  test.each([10, 100, 200, 1000])('at %i steps to the millimetre no value drifts', (multiplier) => {
    const { keyboard } = recordBoard();
    keyboard.get磁轴行程步进倍数 = () => multiplier;
    const decimals = String(1 / multiplier).split('.')[1]!.length;
    for (let steps = 0; steps <= 4 * multiplier; steps++) {
      const chosen = Number((steps / multiplier).toFixed(decimals));
      let value = chosen;
      for (let round = 0; round < 10; round++) value = keyboard.toRawDistance(0, value) / multiplier;
      expect(value).toBe(chosen);
      expect(keyboard.toRawDistance(0, chosen)).toBe(steps);
    }
  });
});

describe('one key', () => {
  const write = async (
    mode: MagnetismMode,
    previous?: MagnetismMode,
    ...board: Parameters<typeof recordBoard>
  ) => {
    const { keyboard, sent, pauses } = recordBoard(...board);
    expect(await keyboard.setMagnetismInfoSimple(mode, previous)).toBe(true);
    return { sent, pauses };
  };

  test('without a previous mode every value goes out, the mode first', async () => {
    const { sent, pauses } = await write({ ...plain, index: 1 });
    // A report starts with command, operation, list flag, position, last flag and two zeros. The
    // eighth byte is the low byte of 255 less their sum: 101 + 7 + 3 = 111 gives 144. Expected
    // reports end at their last byte other than zero, so mode 0 and the high byte of 115 do not
    // show. Position 3 is the second A.
    expect(sent).toEqual([
      [101, 7, 0, 3, 0, 0, 0, 144],
      [101, 0, 0, 3, 0, 0, 0, 151, 115],
      [101, 1, 0, 3, 0, 0, 0, 150, 24, 1],
      [101, 6, 0, 3, 1, 0, 0, 144, 30],
    ]);
    expect(pauses).toEqual([100]);
  });

  const operations = async (...args: Parameters<typeof write>) =>
    (await write(...args)).sent.map(([, operation, , , last]) => [operation, last ?? 0]);
  const fire = { ...plain, fire: true };
  // Each pair in the last column is an operation and its last flag, which stands on the final
  // report alone. Turning rapid trigger on brings its two distances when the previous ones were 0,
  // but the mode alone when they were undefined. New distances of 0 are not written.
  test.each<[name: string, mode: MagnetismMode, previous: MagnetismMode | undefined, operations: number[][]]>(
    [
      ['nothing new', plain, plain, []],
      ['another travel', { ...plain, travel: 1 }, plain, [[0, 1]]],
      [
        'rapid trigger, which had no distances',
        fire,
        { ...plain, firePressTravel: 0, fireLiftTravel: 0 },
        [
          [7, 0],
          [2, 0],
          [3, 1],
        ],
      ],
      [
        'rapid trigger, whose distances the previous mode lacks',
        fire,
        { ...plain, firePressTravel: undefined, fireLiftTravel: undefined },
        [[7, 1]],
      ],
      ['distances of 0', { ...fire, firePressTravel: 0, fireLiftTravel: 0 }, fire, []],
      ['another distance', { ...fire, fireLiftTravel: 1 }, fire, [[3, 1]]],
      ['rapid trigger off', plain, fire, [[7, 1]]],
      [
        'a dynamic keystroke',
        {
          ...plain,
          travel: undefined,
          liftTravel: undefined,
          deadZoneTravel: undefined,
          option: 'dks',
          dynamicTravel: 1,
          triggerModes: [1, 2, 3, 4],
        },
        plain,
        [
          [7, 0],
          [4, 0],
          [8, 1],
        ],
      ],
      ['a top dead zone that the firmware lacks', { ...plain, topDeadZoneTravel: 1 }, plain, []],
    ],
  )('%s', async (_, mode, previous, expected) => {
    expect(await operations(mode, previous)).toEqual(expected);
  });

  test('what is not known of the key is left alone', async () => {
    const { keyboard, sent } = recordBoard();
    expect(await keyboard.setMagnetismInfoSimple({ original: 4, index: 0, travel: 1 })).toBe(true);
    expect(await keyboard.setMagnetismInfoSimple({ original: 4, index: 0, fire: true })).toBe(true);
    // Without an option the mode byte cannot be formed, so fire alone sends nothing and still
    // counts as success; the one report is the travel of the first call.
    expect(sent.map(([, operation]) => operation)).toEqual([0]);
  });

  test('values of one byte are cut and limited to it', async () => {
    const mode: MagnetismMode = { ...plain, option: 'mt', mt_time: 155, topDeadZoneTravel: 3 };
    // 155 ms become 15 steps of 10 ms, and the rest is cut. 3 mm would be 300 steps and stop at
    // 255.
    expect((await write(mode, { ...plain, option: 'mt' }, modern)).sent).toEqual([
      [101, 5, 0, 0, 0, 0, 0, 149, 15],
      [101, 251, 0, 0, 1, 0, 0, 158, 255],
    ]);
    const long = await write({ ...mode, mt_time: 9999 }, mode);
    expect(long.sent).toEqual([[101, 5, 0, 0, 1, 0, 0, 148, 255]]);
  });

  test('the switch type goes out by itself, where switches can be exchanged', async () => {
    const mode = { ...plain, 轴体: '磁玉pro' };
    const replaceable = await write(mode, plain, older, { isSwitchReplaceable: true });
    expect(replaceable.sent).toEqual([[101, 252, 0, 0, 1, 0, 0, 157, 2]]);
    expect((await write(mode, plain)).sent).toEqual([]);
  });

  test('unknown keys and refused packets give false', async () => {
    // Key 99 is not on the board, so that call ends before it sends; a refused report ends the
    // series after the first.
    const { keyboard, sent } = recordBoard(older, { accept: () => false });
    expect(await keyboard.setMagnetismInfoSimple({ ...plain, original: 99 })).toBe(false);
    expect(sent).toEqual([]);
    expect(await keyboard.setMagnetismInfoSimple(plain)).toBe(false);
    expect(sent).toHaveLength(1);
  });
});

describe('a SnapKey pair', () => {
  const snap: MagnetismMode = {
    ...plain,
    option: 'snap',
    fire: true,
    bindKeyOriginal: 4,
    bindKeyIndex: 1,
    original: 5,
  };
  test('binds both keys', async () => {
    const { keyboard, sent } = recordBoard();
    expect(await keyboard.setSnapKeySimple(snap, plain)).toBe(true);
    // Both modes go first, then each key gets the position of the other: 1 gets 3 and 3 gets 1.
    // 135 is the SnapKey code 7 with the rapid trigger flag 0x80, which the partner's mode lacks.
    expect(sent).toEqual([
      [101, 7, 0, 1, 0, 0, 0, 146, 135],
      [101, 7, 0, 3, 0, 0, 0, 144, 7],
      [101, 9, 0, 1, 0, 0, 0, 144, 3],
      [101, 9, 0, 3, 1, 0, 0, 141, 1],
    ]);
  });
  test('needs both keys', async () => {
    const { keyboard, sent } = recordBoard();
    expect(await keyboard.setSnapKeySimple({ ...snap, bindKeyIndex: 2 })).toBe(false);
    expect(await keyboard.setSnapKeySimple(plain)).toBe(false);
    expect(sent).toEqual([]);
  });
});

describe('a whole layer', () => {
  const [a, b]: [MagnetismMode, MagnetismMode] = [plain, { ...plain, original: 5, travel: 2.56 }];
  const dks: MagnetismMode = { ...a, option: 'dks', triggerModes: [1, 2, 3, 4], dynamicTravel: 1.5 };
  const snap: MagnetismMode = { ...b, option: 'snap', bindKeyOriginal: 4, bindKeyIndex: 1 };
  const exchangeable = { isSwitchReplaceable: true };
  /** Operation, whether a list or one key, page or position, last flag. */
  const heads = (sent: Report[]) => sent.map((report) => report.slice(1, 5));
  // One byte for each of the 128 positions takes 3 pages, two bytes take 5.
  const list = (operation: number, pages: number, last = 0) =>
    Array.from({ length: pages }, (_, page) => [operation, 1, page, page === pages - 1 ? last : 0]);

  test('brings every value in pages, then each partner of a pair, the switch types at the end', async () => {
    const { keyboard, sent, pauses } = recordBoard(older, exchangeable);
    expect(await keyboard.setMultiMagnetismInfo([a, { ...a, original: 99 }, snap])).toBe(true);
    // The unknown key 99 is passed over and does not fail the write, unlike in the call for a
    // single key. Operation 9 comes twice, as a list and then by itself for position 1.
    expect(heads(sent)).toEqual([
      ...list(7, 3),
      ...list(0, 5),
      ...list(1, 5),
      ...list(2, 5),
      ...list(3, 5),
      ...list(6, 5),
      ...list(4, 5),
      ...list(5, 3),
      ...list(9, 3),
      [9, 0, 1, 1],
      ...list(252, 3, 1),
    ]);
    expect(sent[3]).toEqual([101, 0, 1, 0, 0, 0, 0, 153, 115, 0, 0, 1]);
    expect(pauses).toEqual([500, 100]);
  });

  test('leaves the types of soldered switches alone, and what the keyboard has told of keys without a mode', async () => {
    const modeWithoutName = 1;
    // Neither 1 nor 9 is the code of an option, so these answers describe a board whose keys have
    // no named mode, with 9 in each byte of the distances.
    const answer = ([, operation, , page]: Report) =>
      Array.from({ length: 64 }, (_, place) =>
        operation === 7 && page === 0 && place === 1 ? modeWithoutName : 9,
      );
    const { keyboard, sent, pauses } = recordBoard(older, { answer });
    await keyboard.getMultiMagnetismInfo();
    sent.length = 0;
    expect(await keyboard.setMultiMagnetismInfo([a])).toBe(true);
    const [modes, , , travels] = sent;
    // Only key A is given. A page covers its neighbours too, so the mode byte of position 1 and
    // its two travel bytes must go back as they were read.
    expect([modes!.slice(8, 10), travels!.slice(8, 12)]).toEqual([
      [0, modeWithoutName],
      [115, 0, 9, 9],
    ]);
    expect(sent.filter(([, operation]) => operation === 252)).toEqual([]);
    expect(pauses).toEqual([100]);
  });

  test('asks for distances that no key had a use for before it writes them, and keeps those of others', async () => {
    // 0x86 is the rapid trigger flag with code 6, which no option has, so this key alone does not
    // make a reading ask for the distances.
    const [namelessWithFire, distance] = [0x86, 9];
    const answer = ([, operation, , page]: Report) =>
      Array.from({ length: 64 }, (_, place) => {
        if (operation !== 7) return distance;
        return page === 0 && place === 1 ? namelessWithFire : 0;
      });
    const { keyboard, sent } = recordBoard(older, { answer });
    const modes = (await keyboard.getMultiMagnetismInfo())!;
    const change = async (values: Partial<MagnetismMode>) => {
      sent.length = 0;
      const changed = modes.map((mode) => (mode.original === 4 ? { ...mode, ...values } : mode));
      expect(await keyboard.setMultiMagnetismInfo(changed)).toBe(true);
      return sent.filter(([command]) => command === 101);
    };
    expect(heads(await change({ travel: 1 }))).toEqual(list(0, 5, 1));
    const written = await change({ travel: 1, fire: true, firePressTravel: 0.2, fireLiftTravel: 0.3 });
    expect(heads(written)).toEqual([...list(7, 3), ...list(2, 5), ...list(3, 5, 1)]);
    // A gets its 20 steps while the second key keeps 9 and 9; the page can carry these only
    // because they were asked for before the write.
    expect([written[0]!.slice(8, 10), written[3]!.slice(8, 12)]).toEqual([
      [0x80, namelessWithFire],
      [20, 0, distance, distance],
    ]);
  });

  // The full write of a and b fills what the object remembers, the callback may change that, and
  // the result holds just what the last write still finds necessary.
  const sentAfter = async (
    first: (keyboard: ReturnType<typeof recordBoard>['keyboard']) => Promise<unknown>,
    modes: MagnetismMode[],
  ) => {
    const { keyboard, sent } = recordBoard(older, exchangeable);
    await keyboard.setMultiMagnetismInfo([a, b]);
    await first(keyboard);
    sent.length = 0;
    expect(await keyboard.setMultiMagnetismInfo(modes)).toBe(true);
    return sent;
  };
  const nothing = async () => {};

  test('leaves out what the keyboard holds already', async () => {
    expect(await sentAfter(nothing, [a, b])).toEqual([]);
    expect(heads(await sentAfter(nothing, [a, { ...b, travel: 3 }]))).toEqual(list(0, 5, 1));
    expect(heads(await sentAfter(nothing, [a, { ...b, fire: true }]))).toEqual([
      ...list(7, 3),
      ...list(2, 5),
      ...list(3, 5, 1),
    ]);
    expect(heads(await sentAfter(nothing, [a, { ...b, option: 'tgl_hold', 轴体: '磁玉' }]))).toEqual([
      ...list(7, 3),
      ...list(252, 3, 1),
    ]);
  });

  // A whole layer is 42 pages here: four lists of 3 and six of 5. Changing to profile 1 makes all
  // of it necessary again, setting profile 0 none. A new pair changes the modes, so their 3 pages
  // are enough to undo it.
  test.each<[name: string, first: Parameters<typeof sentAfter>[0], pages: number]>([
    ['the same travel for one key', (k) => k.setMagnetismInfoSimple(a), 0],
    ['another travel for one key', (k) => k.setMagnetismInfoSimple({ ...a, travel: 3 }), 5],
    ['a new pair', (k) => k.setSnapKeySimple(snap), 3],
    ['the same profile', (k) => k.setCurrentProfile(0), 0],
    ['another profile', (k) => k.setCurrentProfile(1), 42],
    ['a reset, empty lists included', (k) => k.reset(false), 45],
  ])('sends what the keyboard does not hold after %s', async (_, first, pages) => {
    expect(await sentAfter(first, [a, b])).toHaveLength(pages);
  });

  test('triggers of dynamic keystrokes and partners follow one by one', async () => {
    const sent = await sentAfter(nothing, [dks, snap]);
    // The travels are unchanged, so only modes, dynamic travel and partners come in pages. The
    // four triggers of position 0 follow in one report, before the partner of position 1.
    expect(heads(sent)).toEqual([...list(7, 3), ...list(4, 5), ...list(9, 3), [8, 0, 0, 0], [9, 0, 1, 1]]);
    expect(sent[8]).toEqual([101, 9, 1, 0, 0, 0, 0, 144, 0, 3]);
    expect(sent.at(-2)).toEqual([101, 8, 0, 0, 0, 0, 0, 146, 1, 2, 3, 4]);
  });

  test('the last page is marked also when the advanced keys are gone', async () => {
    const sent = await sentAfter((k) => k.setMultiMagnetismInfo([dks, b]), [a, b]);
    expect(heads(sent)).toEqual(list(7, 3, 1));
  });

  test('a write that breaks off leaves nothing to rely on', async () => {
    let isTaken = true;
    const accept = ([, operation]: Report) => isTaken || operation !== 1;
    const { keyboard, sent } = recordBoard(older, { ...exchangeable, accept });
    await keyboard.setMultiMagnetismInfo([a]);
    isTaken = false;
    expect(await keyboard.setMultiMagnetismInfo([{ ...a, travel: 3, liftTravel: 3 }])).toBe(false);
    isTaken = true;
    sent.length = 0;
    await keyboard.setMultiMagnetismInfo([a]);
    // The travel pages were taken before the lift travel was refused. After such a break the full
    // layer goes out, not just the two lists that were being changed.
    expect(sent).toHaveLength(42);
  });
});

describe('reading', () => {
  // Inner keys are byte offsets in the whole list, across its pages. In lists of two bytes a key,
  // position 1 has offsets 2 and 3, so 24 and 1 are 280 steps. The triggers lie in four blocks of
  // 128, one byte a key.
  const byOperation: Record<number, Record<number, number>> = {
    // Modes: A dynamic keystroke, B SnapKey with rapid trigger, the light key, A again hold/tap, shortcut unknown.
    7: { 0: 2, 1: 0x87, 2: 0, 3: 3, 4: 1, 5: 0x84 },
    0: { 2: 115, 3: 0 },
    1: { 2: 24, 3: 1 },
    6: { 2: 30 },
    2: { 2: 20, 0: 1 },
    3: { 2: 30 },
    4: { 0: 150 },
    10: { 0: 1, 128: 2, 256: 3, 384: 4 },
    5: { 3: 20 },
    9: { 1: 3 },
    251: { 1: 10 },
    252: { 0: 2, 1: 40, 3: 78 },
  };
  const answer = ([, operation, , page]: Report) =>
    Array.from({ length: 64 }, (_, i) => byOperation[operation ?? 0]![(page ?? 0) * 64 + i] ?? 0);

  const [aKey, bKey, secondA] = [
    { mode: 'normal', original: 4, index: 0, fire: false, firePressTravel: 0.01, fireLiftTravel: 0 },
    { mode: 'normal', original: 5, index: 0, fire: true, firePressTravel: 0.2, fireLiftTravel: 0.3 },
    { mode: 'normal', original: 4, index: 1, fire: false, firePressTravel: 0, fireLiftTravel: 0 },
  ];
  const snapFields = {
    travel: 1.15,
    liftTravel: 2.8,
    deadZoneTravel: 0.3,
    bindKeyOriginal: 4,
    bindKeyIndex: 1,
  };

  test('asks only for the lists that some key needs', async () => {
    const { keyboard, sent } = recordBoard(older, { answer });
    const modes = (await keyboard.getMultiMagnetismInfo())!;
    expect(modes.slice(0, 3)).toStrictEqual([
      { ...aKey, option: 'dks', dynamicTravel: 1.5, triggerModes: [1, 2, 3, 4] },
      { ...bKey, option: 'snap', ...snapFields },
      { ...secondA, option: 'mt', mt_time: 200 },
    ]);
    // This is position 5, the first empty cell: the light key and the shortcut with its unknown
    // code 1 are left out. The last cell has index 122, being the 123rd empty one.
    expect(modes[3]).toMatchObject({ original: 0, index: 0, option: 'tgl_hold', fire: true });
    expect(modes.at(-1)).toMatchObject({ original: 0, index: 122, option: 'normal' });
    expect(sent).toContainEqual([229, 7, 1, 1, 0, 0, 0, 17]);
    const pages = new Map<number, number>();
    for (const [, operation = 0, , page = 0] of sent) pages.set(operation, page + 1);
    // A Map keeps the order of first entry, so this also fixes the order of the lists. Answers
    // hold 64 bytes, hence 2, 4 or 8 pages for one, two or four bytes a key.
    expect([...pages]).toEqual([
      [7, 2],
      [0, 4],
      [1, 4],
      [6, 4],
      [2, 4],
      [3, 4],
      [4, 4],
      [10, 8],
      [5, 2],
      [9, 2],
    ]);
  });

  test('newer firmware has top dead zones, and some boards switch types', async () => {
    const { keyboard } = recordBoard(modern, { answer, isSwitchReplaceable: true });
    const [first, second, third] = (await keyboard.getMultiMagnetismInfo())!;
    expect(first!.轴体).toBe('磁玉pro');
    expect(second).toStrictEqual({
      ...bKey,
      option: 'snap',
      ...snapFields,
      topDeadZoneTravel: 0.1,
      轴体: '高特',
    });
    expect(third!.轴体).toBe('璞玉轴');
  });

  test('however often a reading gives way, nothing that the keyboard has counts as missing', async () => {
    const { keyboard } = recordBoard(modern, { answer, isSwitchReplaceable: true });
    const expected = await keyboard.getMultiMagnetismInfo();
    for (let moment = 0, isDone = false; !isDone; moment += 1) {
      for (let tries = 0; tries < 10; tries += 1) {
        // Breaks the reading off at its first call of giveWay, later at the second and so on, ten
        // times each, until it gets through.
        let left = moment;
        const giveWay = () => {
          if (left-- === 0) throw new Error('Somebody waits.');
        };
        isDone = await keyboard.getMultiMagnetismInfo({ giveWay }).then(
          () => true,
          () => false,
        );
      }
    }
    expect(await keyboard.getMultiMagnetismInfo()).toEqual(expected);
  });

  test('a shortcut is named by its bytes, so that it is found again', async () => {
    const { keyboard } = recordBoard(older, { answer: () => [] });
    const modes = (await keyboard.getMultiMagnetismInfo())!;
    expect(modes[3]!.original).toBe(0xe307);
    expect(keyboard.findIndexInDefaultMatrix(0xe307)).toBe(4);
  });

  test.each([
    [2, true],
    [3, false],
  ])('after %i lost answers there is a result: %s', async (losses, isRead) => {
    let left = losses;
    // Only questions for the lift travel get lost and use up the count. After two losses the third
    // attempt is answered; after three the whole reading gives undefined, not a partial result.
    const losing = (question: Report) => (question[1] === 1 && left-- > 0 ? undefined : answer(question));
    const { keyboard } = recordBoard(older, { answer: losing });
    expect((await keyboard.getMultiMagnetismInfo()) !== undefined).toBe(isRead);
  });
});
