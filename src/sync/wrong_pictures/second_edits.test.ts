/*
 * Tries ordered pairs of edits on three models, with one desk for all groups. The pairs are
 * written as names of kinds, which `on` and `named` resolve while the groups are being registered.
 * One more test drives a `MistakenKeyboard` directly, through a save that comes early.
 */
import { afterAll, beforeAll, describe, expect, test, vi } from 'vitest';
import { getSupportDevById } from '../../catalogue';
import { appStore } from '../../store';
import { Desk } from '../testing/desk';
import * as kinds from '../testing/kinds_of_edits';
import { MistakenKeyboard } from '../testing/mistaken_keyboard';
import { tryDisturbedConfigurations, trySecondEdits } from '../testing/try_second_edits';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const [magnetic, plain, withLayers] = [2116, 2811, 2118];

const desk = Desk.start({ models: [magnetic, plain] });
// Changes the catalogue's entry in place, ahead of the groups that use this model. The `!` checks
// nothing at run time: if the lookup found no entry, the assignment would throw and the file would
// fail to load.
getSupportDevById(withLayers)!.layer = 2;
afterAll(() => desk.stop());

const anotherLayer: kinds.KindOfEdit = {
  name: 'another layer',
  edit() {
    appStore.板载 = 1;
  },
};
const all = [
  ...[...kinds.functions, ...kinds.otherPairs, ...kinds.advancedKeys, ...kinds.travels],
  ...[...kinds.configurations, anotherLayer],
];
/**
 * Throws on an unknown name, so a kind renamed elsewhere stops the file instead of quietly
 * dropping its pair.
 */
const named = (name: string) => {
  const kind = all.find((other) => other.name === name);
  if (!kind) throw new Error(`There is no edit "${name}"`);
  return kind;
};
/**
 * Puts the owner in front of each pair: `on('other', ['a macro: KeyR', 'a macro: KeyG'])` gives
 * one triple of 'other', the KeyR kind and the KeyG kind.
 */
const on = (held: keyof kinds.Owners, ...pairs: [first: string, second: string][]) =>
  pairs.map(([first, second]) => [held, named(first), named(second)] as const);

describe('a keyboard with a single layer', () => {
  const keyboard = new MistakenKeyboard(desk, magnetic);
  beforeAll(() => keyboard.furnish(kinds.magneticOwners));

  test('is shown as it is when that layer is saved before all was read', async () => {
    await keyboard.visit('worn');
    appStore.layerToShare = 0;
    await appStore.handleSaveConfig('all', false);
    await keyboard.device.isAtRest();
    // Compared only after the device has come to rest; an empty object means that no page differs.
    expect(await keyboard.wrongOnPages()).toEqual({});
    await keyboard.end();
  });
});

describe('a magnetic keyboard', () => {
  // Order within a pair matters, which is why 'a restored key: KeyA' and the pair with other
  // partners appear both ways round.
  trySecondEdits(desk, magnetic, kinds.magneticOwners, [
    ...on(
      'worn',
      ['a travel: all keys', 'a configuration'],
      ['a configuration', 'a remap: KeyZ'],
      ['an Fn key', 'an Fn configuration'],
      ['an Fn configuration', 'an Fn key without a function'],
      ['an Fn configuration', 'a restored Fn key'],
      ['rapid trigger: all keys', 'a remap: KeyZ'],
      ['a remap: KeyA', 'a restored key: KeyA'],
      ['a pair of keys that had other partners', 'a restored key: KeyA'],
      ['a restored key: KeyA', 'a pair of keys that had other partners'],
    ),
    ...on('other', ['a lift travel: all keys', 'a remap: KeyA'], ['a macro: KeyR', 'a macro: KeyG']),
  ]);
});

describe('a plain keyboard', () => {
  trySecondEdits(
    desk,
    plain,
    kinds.plainOwners,
    on(
      'worn',
      ['a restored key: KeyD', 'a configuration'],
      ['a pair of ordinary keys', 'a pair of the other kind'],
    ),
  );
});

describe('a keyboard with layers', () => {
  const pairs = on('worn', ['a remap: KeyZ', 'a configuration'], ['a remap: KeyZ', 'another layer']);
  trySecondEdits(desk, withLayers, kinds.magneticOwners, pairs);
  tryDisturbedConfigurations(desk, withLayers, kinds.magneticOwners);
});
