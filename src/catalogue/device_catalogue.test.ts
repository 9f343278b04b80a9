/*
 * Guards the catalogue's data, not its code: the rows of all models are checked against each other
 * and against the HID tables. The first group looks for repeated ids, contradictory capabilities
 * and wrong DPI defaults, and pins the sizes of the older keyboard tables. The second makes sure
 * that each model's USB ids are in some table and that the tables tell kinds of device apart. Most
 * checks collect the offending ids or names and expect an empty list, so a failure names the rows
 * to mend.
 */
import { describe, expect, it } from 'vitest';
import { currentCompany } from '../common';
import { KeyLayout } from '../keys';
import type { CatalogueRow } from './catalogue_row';
import { deviceCatalogue } from './device_catalogue';
import { getKeyLayoutByDeviceId, getSupportDevById } from './find_model';
import {
  audioHidFilters,
  bleHidFilters,
  bootModeHidFilters,
  dongleHidFilters,
  type HidFilter,
  wiredHidFilters,
} from './hid_filters';
import { mainKeyboardRows } from './main_keyboard_rows';
import { readRow, writeRow } from './row_file';
import { vq6602KeyboardRows, vq6609KeyboardRows } from './vq66_keyboard_rows';
import { yc3121KeyboardRows } from './yc3121_keyboard_rows';
import { yc3123KeyboardRows } from './yc3123_keyboard_rows';

/**
 * Boot rows are left out because they pass as keyboards without having a layout or profiles.
 */
const keyboards = deviceCatalogue.filter(({ type, isBoot }) => type === 'keyboard' && !isBoot);
const count = (rows: CatalogueRow[], has: (row: CatalogueRow) => unknown) => rows.filter(has).length;
/**
 * The vendor id is not padded but the product id is: 0x0461 and 0x4001 give "461:4001", 0x0376
 * gives "0376". The expected strings below depend on this form.
 */
const usb = ({ vid, pid }: { vid: number; pid: number }) =>
  `${vid.toString(16)}:${pid.toString(16).padStart(4, '0')}`;

describe('the catalogue', () => {
  it('has every id once, but for the universal devices, whose first row is that of the build', () => {
    const ids = deviceCatalogue.map(({ id }) => id);
    // Keeps the second and later occurrences of an id. Since each expected id is listed once, each
    // of the three stands in exactly two rows.
    const repeated = ids.filter((id, index) => ids.indexOf(id) !== index);
    expect(repeated).toEqual([9999, 9998, 9997]);
    // The lookup has to answer with the row of this build's own brand, so the order of the two
    // rows matters.
    expect(repeated.map((id) => getSupportDevById(id)!.company)).toEqual(Array(3).fill(currentCompany));
  });

  it('answers for an unknown model like for one without a layout', () => {
    expect([undefined, 0, 1, 2726].map(getKeyLayoutByDeviceId)).toEqual(Array(4).fill(KeyLayout.Unknown));
    expect(getKeyLayoutByDeviceId(2116)).toBe(KeyLayout.Common85_two_columns);
    expect(getSupportDevById(1)).toBeUndefined();
  });

  it('survives the way to the page row by row', () => {
    // Compared by content, so a field that `writeRow` or `readRow` loses or alters shows up here.
    expect(deviceCatalogue.map((row) => readRow(writeRow(row)))).toEqual(deviceCatalogue);
  });

  // Each test is truthy for a row that breaks the rule in its name. The first demands that a
  // keyboard declare exactly one of `magnetism` and `noMagneticSwitch`: with both or neither, the
  // two Booleans are equal and the row is reported. The second compares presence only, and exempts
  // names that start with "vq6602_".
  const contradictions: Record<string, (row: CatalogueRow) => unknown> = {
    'magnetic switches and none': ({ magnetism, other }) =>
      Boolean(magnetism) === Boolean(other?.noMagneticSwitch),
    'sleep times for one radio only': ({ other, name }) =>
      !other?.sleep24 !== !other?.sleepBT && !name.startsWith('vq6602_'),
    'travel limits without magnetic switches': ({ magnetism, other }) => other?.travelSetting && !magnetism,
    'names for switches that it does not take': ({ other }) =>
      Object.keys(other?.specialSwitchDisplayName ?? {}).some(
        (name) => !other?.supportedSwitchTypes?.includes(name),
      ),
    'a side light without a main light': ({ lightLayout, sideLightLayout }) =>
      sideLightLayout && !lightLayout,
    'no layout or profiles': ({ keyLayout, layer, fnSysLayer }) => !keyLayout || !layer || !fnSysLayer?.win,
    'a name that other keyboards with another board have': ({ name, board }) =>
      keyboards.some((other) => other.name === name && other.board !== board),
  };
  it.each(Object.entries(contradictions))('has no keyboard with %s', (_what, contradicts) => {
    expect(keyboards.filter(contradicts).map(({ id }) => id)).toEqual([]);
  });

  it('tells the factory value of each DPI level, without which the switches of the levels do nothing', () => {
    const wrong = deviceCatalogue.filter(({ type, isBoot, dpi, other }) => {
      if (type !== 'mouse' || isBoot) return false;
      // A mouse without `other` falls back to an empty list, and one without `dpi` has undefined
      // levels; both end up as wrong.
      const { defaultDPI = [], defaultCurrentDPI = 0 } = other ?? {};
      const { count: levels, min = 0, max = 0 } = dpi ?? {};
      const isInRange = defaultDPI.every((value) => value === 0 || (value >= min && value <= max));
      // The current level is an index from 0 and must point to a level that is on. With three
      // levels, [800, 0, 1600] and index 1, the value found is 0, so the row is reported although
      // its length and range are right.
      return defaultDPI.length !== levels || !isInRange || !defaultDPI[defaultCurrentDPI];
    });
    expect(wrong.map(({ id }) => id)).toEqual([]);
  });

  it('keeps the tables of known keyboards as they are; new models go to the further rows', () => {
    const tables = [
      yc3123KeyboardRows,
      mainKeyboardRows,
      yc3121KeyboardRows,
      vq6609KeyboardRows,
      vq6602KeyboardRows,
    ];
    // The counts follow the order of the array above.
    expect(tables.map((table) => table.length)).toEqual([102, 65, 46, 5, 3]);

    const capabilities = [
      'isSwitchReplaceable',
      'supportedSwitchTypes',
      'travelSetting',
      'noMagneticSwitch',
      'isYC3123',
      'deBounce',
      'knobKeyCodes',
      'screen',
      'sleepBT',
    ] as const;
    // Counts the rows in which a capability is present at all; a value of false or 0 would count
    // too.
    const held = (table: CatalogueRow[]) =>
      capabilities.map((key) => count(table, ({ other }) => other?.[key] !== undefined));
    // Each position belongs to the capability at the same place in the list: 60 rows have
    // `isSwitchReplaceable`, 31 have `sleepBT`.
    expect(held(mainKeyboardRows)).toEqual([60, 22, 19, 4, 2, 2, 3, 4, 31]);
    expect(held(yc3121KeyboardRows)).toEqual([25, 0, 2, 41, 1, 41, 11, 12, 42]);
    expect(held(yc3123KeyboardRows)).toEqual([22, 0, 7, 90, 78, 46, 42, 38, 79]);
    expect(
      [mainKeyboardRows, yc3121KeyboardRows, yc3123KeyboardRows].map((t) => count(t, (r) => r.magnetism)),
    ).toEqual([61, 5, 12]);
  });
});

describe('the HID tables', () => {
  const tables = { wiredHidFilters, dongleHidFilters, bleHidFilters, bootModeHidFilters, audioHidFilters };
  // Looks within one table only; ids shared between tables are tested separately below.
  const repeated = (table: HidFilter[]) =>
    table.map(usb).filter((ids, index, all) => all.indexOf(ids) !== index);

  it('know the USB ids of every model', () => {
    const known = new Set(Object.values(tables).flat().map(usb));
    expect(deviceCatalogue.filter((row) => !known.has(usb(row))).map(({ id }) => id)).toEqual([]);
  });

  it('keep their lengths: new USB ids take the place of spare ones', () => {
    // In the order of the `tables` object: wired, receivers, Bluetooth, boot mode, audio.
    expect(Object.values(tables).map((table) => table.length)).toEqual([130, 60, 43, 37, 1]);
  });

  it('tell one kind of device from another', () => {
    expect(Object.values(tables).flatMap(repeated)).toEqual(['461:4001']);
    const wired = new Set(wiredHidFilters.map(usb));
    const others = [...dongleHidFilters, ...bleHidFilters, ...bootModeHidFilters];
    expect(others.filter((row) => wired.has(usb(row)))).toEqual([]);
    const receivers = new Set(dongleHidFilters.map(usb));
    // Receivers and Bluetooth devices may share this one pair of ids and no other.
    expect(bleHidFilters.map(usb).filter((ids) => receivers.has(ids))).toEqual(['145f:0376']);
  });

  it('agree with the report rate that the name of a model tells', () => {
    const rates = new Map(wiredHidFilters.map((row) => [usb(row), row.reportRate]));
    const wrong = keyboards.filter(({ name, ...row }) => {
      // Finds "_8k" or "_1k" in either letter case, followed by an underscore or the end of the
      // name. Without a match `told` is undefined and the row passes.
      const [, told] = /_([18])k(_|$)/i.exec(name) ?? [];
      const rate = rates.get(usb(row));
      // A name with 8k needs a wired rate of exactly 8000, so ids absent from the wired table
      // fail; a name with 1k only must not have 8000.
      return told && (told === '8' ? rate !== 8000 : rate === 8000);
    });
    expect(wrong.map(({ name }) => name)).toEqual([]);
  });
});
