/*
 * Supplies catalogue rows of receivers, each made by spreading one shared base and then setting
 * the model's own fields. The product id alone does not tell a model: six rows have 0x5007 and two
 * have 0x504b, so only the numeric id does. The lookup in find_model.ts keeps the first row of an
 * id, so a new row needs an id of its own.
 */
import type { CatalogueRow } from './catalogue_row';

/**
 * Must be spread first in a row, so that the row's own fields win: id 2379 replaces vid 0x3151
 * with 0x374a, while the others keep it. An annotation with Partial in place of satisfies would
 * make vid and type optional in each row built from it.
 */
const receiver = { vid: 0x3151, type: 'dongle' } satisfies Partial<CatalogueRow>;

/** Receivers with a display. Others are known by the device behind them. */
// biome-ignore format: one model a line
export const dongleRows: CatalogueRow[] = [
  { ...receiver, id: 2352, pid: 0x5040, name: 'commonDgCh585', displayName: 'Lumo Link 4', company: 'tessavik', other: { screen: { size: { w: 160, h: 80 }, mode: '16', date: true } } },
  { ...receiver, id: 2379, vid: 0x374a, pid: 0xa329, name: 'dangle_vq6608_grelquinlink1', displayName: 'Grelquin Link 1', company: 'Ruskelin', other: { screen: { size: { w: 160, h: 80 }, mode: '16' } } },
  { ...receiver, id: 2390, pid: 0x5007, name: 'dangle_lumorralink1', displayName: 'Lumorra Link 1', company: 'Draskel', other: { screen: { size: { w: 128, h: 128 }, mode: '16', date: true } } },
  { ...receiver, id: 2850, pid: 0x5007, name: 'falquam1', displayName: 'Falqua M1 Link', company: 'Vandrille', other: { screen: { size: { w: 128, h: 128 }, mode: '16', date: true, canSwitchMenu: true } } },
  { ...receiver, id: 3026, pid: 0x504b, name: 'dangle_vq6608_lumolink3', displayName: 'Lumo Link 3', company: 'tessavik', other: { screen: { size: { w: 160, h: 80, memorySize: 5 }, mode: '16', date: true, canSwitchMenu: true } } },
  { ...receiver, id: 3083, pid: 0x504b, name: 'dangle_vq6601_wesquillink1', displayName: 'Wesquil Link 1', company: 'Ivolstra', other: { screen: { size: { w: 128, h: 128 }, mode: '16', date: true, canSwitchMenu: true } } },
  { ...receiver, id: 3234, pid: 0x5007, name: 'common_dangle', displayName: 'Brivane Link 1', company: 'Umberdax', other: { screen: { size: { w: 128, h: 128 }, mode: '16', date: true } } },
  { ...receiver, id: 3389, pid: 0x5007, name: 'dangle_xelvarnlink1', displayName: 'Xelvarn Link 1', company: 'Kuldresh', other: { screen: { size: { w: 128, h: 128 }, mode: '16', date: true } } },
  { ...receiver, id: 3416, pid: 0x5007, name: 'dangle_lumolink1', displayName: 'Lumo Link 1', company: 'tessavik', other: { screen: { size: { w: 128, h: 128 }, mode: '16', date: true } } },
  { ...receiver, id: 3464, pid: 0x5007, name: 'dangle_lumolink2', displayName: 'Lumo Link 2', company: 'tessavik', other: { screen: { size: { w: 128, h: 128 }, mode: '16', date: true } } },
];
