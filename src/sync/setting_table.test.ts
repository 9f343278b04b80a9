/*
 * Checks how `SettingsInStep` weighs the user's changes against what a device tells. The page and
 * the device are plain objects, joined by a table of three settings: a bare number, a record whose
 * parts stand alone, and a record with a type that counts as a whole. Tests change `page` or
 * `device.holds`, then read, write or pass wishes on to a new visit, and compare both sides with
 * the list of fields written.
 */
import { beforeEach, describe, expect, test } from 'vitest';
import type { WJ } from '../store';
import { SettingsInStep, type SettingTable } from './setting_table';

interface Held {
  debounce: number;
  times: { short: number; long: number };
  light: { type: string; bright: number };
}
/** What it answers; nothing for a question that it misses. */
let device: { holds: Partial<Held>; written: (keyof Held)[]; refuses: boolean; isUnheard?: boolean };

const row = <Field extends keyof Held>(field: Field) => ({
  // Gives the page's own object and no copy, so a later change to a part of it would also change
  // anything that had kept it uncloned.
  of: (wj: WJ) => pageOf(wj)[field],
  show(wj: WJ, value: Held[Field]) {
    pageOf(wj)[field] = value;
  },
  read: async (dev: typeof device) => dev.holds[field],
  async write(dev: typeof device, value: Held[Field]) {
    if (dev.refuses) return false;
    dev.written.push(field);
    dev.holds[field] = value;
    // An unheard device holds the new value although the writer is told false. A refusing one has
    // returned above with its old value.
    return !dev.isUnheard;
  },
});
const table: SettingTable<typeof device, Held> = {
  debounce: row('debounce'),
  times: row('times'),
  light: row('light'),
};

const pageOf = (wj: WJ) => (wj as unknown as { page: Held }).page;
let page: Held;
let settings: SettingsInStep<typeof device, Held>;

beforeEach(() => {
  device = {
    holds: { debounce: 7, times: { short: 60, long: 900 }, light: { type: 'wave', bright: 4 } },
    written: [],
    refuses: false,
  };
  page = { debounce: 1, times: { short: 0, long: 0 }, light: { type: 'off', bright: 0 } };
  settings = new SettingsInStep(table, device, { page } as unknown as WJ);
});

describe('what was never read', () => {
  beforeEach(async () => {
    const { holds } = device;
    // The device is silent for one reading and then gets its values back, so all settings stay
    // unread while it could tell them.
    device.holds = {};
    await settings.read();
    device.holds = holds;
  });

  test('is not written', async () => {
    await settings.write();
    expect(device.written).toEqual([]);
  });

  test('is written once the user has changed it, with the rest of its record from the device', async () => {
    page.debounce = 2;
    page.times.short = 30;
    page.light = { type: 'breath', bright: 1 };
    await settings.write();
    // The short time is laid over a fresh reading, 60 and 900, which keeps the 900 instead of the
    // page's default 0. The light has a type and is written whole, without being read first.
    expect(device.holds).toEqual({
      debounce: 2,
      times: { short: 30, long: 900 },
      light: { type: 'breath', bright: 1 },
    });
    expect(page.times).toEqual({ short: 30, long: 900 });
  });

  test('waits when the device does not tell the rest of its record', async () => {
    page.times.short = 30;
    // The reading before the write brings nothing, and writing the record now would send the
    // page's 0 as the long time.
    delete device.holds.times;
    await settings.write();
    expect(device.written).toEqual([]);
  });
});

describe('a change by the user', () => {
  beforeEach(() => settings.read());

  test('stands against what the device tells, part by part', async () => {
    page.debounce = 2;
    page.times.short = 30;
    // All three settings move at the device. Only the parts that differ from the last reading, 2
    // against 7 and 30 against 60, are the user's; the rest follows the device.
    device.holds = { debounce: 9, times: { short: 61, long: 901 }, light: { type: 'wave', bright: 3 } };
    await settings.read();
    expect(page).toEqual({
      debounce: 2,
      times: { short: 30, long: 901 },
      light: { type: 'wave', bright: 3 },
    });
    await settings.write();
    expect(device.written).toEqual(['debounce', 'times']);
  });

  test('also when it is made while the device is being asked', async () => {
    await settings.take(async () => {
      // The page changes after the question has gone out, so the comparison must be made when the
      // answer is there.
      page.debounce = 2;
      return { debounce: 9 };
    });
    expect(page.debounce).toBe(2);
  });

  test('is not mixed with an effect that the device has turned to', async () => {
    page.light.bright = 1;
    device.holds.light = { type: 'snake', bright: 2 };
    await settings.read('light');
    // The user's brightness belongs to the wave. Laid over the new effect it would give a snake of
    // brightness 1, which nobody chose.
    expect(page.light).toEqual({ type: 'wave', bright: 1 });
  });

  test('is written again until the device takes it', async () => {
    device.refuses = true;
    page.debounce = 2;
    await settings.write();
    device.refuses = false;
    await settings.write();
    // The device took the value in the pass before, so this one has nothing left to write.
    await settings.write();
    expect(device.written).toEqual(['debounce']);
  });
});

test('an answer that is older than a write does not take it back', async () => {
  await settings.read();
  page.debounce = 2;
  let answer = () => {};
  const question = settings.take(async () => {
    // The answer is fixed at 7 here and delivered only after the write has been asked for. Were
    // the write to overtake it, 2 would count as held and unchanged, and the late 7 would replace
    // it on the page.
    const told = { debounce: device.holds.debounce! };
    await new Promise<void>((resolve) => {
      answer = resolve;
    });
    return told;
  });
  const write = settings.write();
  // Lets the question begin, which sets `answer`. Called sooner, it would still be the empty
  // function and the question would never end.
  await Promise.resolve();
  answer();
  await Promise.all([question, write]);
  expect([page.debounce, device.holds.debounce]).toEqual([2, 2]);
});

test('a change that waited for the next visit stands where the device holds what it held then', async () => {
  await settings.read();
  page.debounce = 2;
  page.times = { short: 30, long: 950 };
  const wishes = settings.wishes()!;

  page = { debounce: 1, times: { short: 0, long: 0 }, light: { type: 'off', bright: 0 } };
  settings = new SettingsInStep(table, device, { page } as unknown as WJ);
  // The debounce went from 7 to 9 since, so the wish for 2 gives way. Of the times, short is still
  // 60 and takes the wished 30, while long has moved from 900 to 901 and stays.
  device.holds = { ...device.holds, debounce: 9, times: { short: 60, long: 901 } };
  settings.takeUp(wishes);
  // The pass may come first when the device could not be read.
  await settings.write();
  expect(device.holds).toMatchObject({ debounce: 9, times: { short: 30, long: 901 } });
  expect(page).toMatchObject({ debounce: 9, times: { short: 30, long: 901 } });
});

test.each<[name: string, since: Partial<Held>, expected: Partial<Held>]>([
  ['what it took first', {}, { debounce: 4, times: { short: 30, long: 900 } }],
  [
    'what was set elsewhere since',
    { debounce: 9, times: { short: 20, long: 901 } },
    { debounce: 9, times: { short: 30, long: 901 } },
  ],
])(
  'a change stands at a later visit unless the device holds anything but what went out: %s',
  async (_, since, expected) => {
    await settings.read();
    device.isUnheard = true;
    page.debounce = 2;
    page.times.short = 20;
    // The device now holds 2 and a short time of 20, but neither is confirmed. The 3 below is
    // refused, so the device may hold 7, 2 or 3 as far as anyone knows.
    await settings.write();
    device.refuses = true;
    page.debounce = 3;
    await settings.write();
    page.debounce = 4;
    page.times.short = 30;
    // It leaves once more before it is read.
    for (let visit = 0; visit < 2; visit += 1) {
      // The second round draws its wishes from settings that have only taken up the first ones, so
      // what was held and sent must survive a visit without any reading.
      const wishes = settings.wishes()!;
      page = { debounce: 1, times: { short: 0, long: 0 }, light: { type: 'off', bright: 0 } };
      settings = new SettingsInStep(table, device, { page } as unknown as WJ);
      settings.takeUp(wishes);
    }
    Object.assign(device, { isUnheard: false, refuses: false });
    Object.assign(device.holds, since);
    // The write reads first. A debounce of 2 is among the values sent, so the wish for 4 stands; 9
    // is none of them and wins.
    await settings.write();
    expect(device.holds).toMatchObject(expected);
    expect(page).toMatchObject(expected);
  },
);

test('a device that refuses a setting for good does not get the former value for ever', async () => {
  await settings.read();
  device.refuses = true;
  // The user goes to 8 and back to 7. As the device might have taken the 8, the 7 counts as a
  // change although it was read last.
  for (const debounce of [page.debounce + 1, page.debounce]) {
    page.debounce = debounce;
    await settings.write();
  }
  // Enough passes to use up the tries for the return. After that the unconfirmed values are
  // dropped and the device is read again, which leaves nothing to write.
  for (let pass = 0; pass < 10; pass += 1) await settings.write();
  expect(settings.hasChanges()).toBe(false);
});
