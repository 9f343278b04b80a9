/*
 * Joins the model tables into one array when the module loads. Each table is spread, so the rows
 * are shared with it rather than copied, and a change to a row shows in both places. The order of
 * the spreads matters to a search: `universalDeviceRows` comes well before `commonRows`, which
 * stands last and holds rows with the same ids.
 */
import { bootHelpRows } from './boot_help_rows';
import type { CatalogueRow } from './catalogue_row';
import { dongleRows } from './dongle_rows';
import { extraKeyboardRows } from './extra_keyboard_rows';
import { extraMouseRows } from './extra_mouse_rows';
import { pan1080MouseRows } from './pan1080_mouse_rows';
import { createUniversalRows, universalDeviceRows } from './universal_device_rows';
import { vq6602KeyboardRows, vq6609KeyboardRows } from './vq66_keyboard_rows';
import { vq5088KeyboardRows } from './vq5088_keyboard_rows';
import { vq6601MouseRows } from './vq6601_mouse_rows';
import { yc3121KeyboardRows } from './yc3121_keyboard_rows';
import { yc3123KeyboardRows } from './yc3123_keyboard_rows';

const maker = 'tessavik';

/**
 * `createUniversalRows(maker)` brings ids 9999, 9998 and 9997 into `modelRows` a second time, now
 * with `maker` as their company, so an id alone does not single out one row there.
 */
const commonRows: CatalogueRow[] = [
  {
    id: -2,
    vid: 0x1238,
    pid: 0x17b8,
    name: 'commonAudio',
    displayName: 'Lumo Audio',
    type: 'audio',
    company: maker,
  },
  {
    id: 2726,
    vid: 0x3151,
    pid: 0x503f,
    name: 'commonDongle',
    displayName: 'commonDongle',
    type: 'dongle',
    company: maker,
    other: {
      screen: {
        size: { w: 128, h: 128 },
        mode: '16',
        canSwitchMenu: true,
        date: true,
        canSyncSystemInfo: true,
      },
    },
  },
  ...createUniversalRows(maker),
  {
    id: 9996,
    vid: 0x3151,
    pid: 0x5040,
    name: 'commonDgCh585',
    displayName: 'DgCh585',
    type: 'dongle',
    company: maker,
    other: {
      isUniversal: true,
      screen: {
        size: { w: 160, h: 80 },
        mode: '16',
        canSwitchMenu: true,
        date: true,
        canSyncSystemInfo: true,
      },
    },
  },
];

/** What the tables tell of every model, in the order in which `deviceCatalogue` is searched. */
export const modelRows: CatalogueRow[] = [
  ...extraKeyboardRows,
  ...extraMouseRows,
  ...bootHelpRows,
  ...yc3123KeyboardRows,
  ...vq5088KeyboardRows,
  ...universalDeviceRows,
  ...pan1080MouseRows,
  ...yc3121KeyboardRows,
  ...vq6601MouseRows,
  ...dongleRows,
  ...vq6609KeyboardRows,
  ...vq6602KeyboardRows,
  ...commonRows,
];
