import { afterAll, vi } from 'vitest';
import { Desk } from '../testing/desk';
import * as kinds from '../testing/kinds_of_edits';
import { tryFirstEditsInTrouble } from '../testing/two_keyboards';

vi.mock('../../driver_link/sleep', () => import('../testing/fast_sleep'));

const desk = Desk.start();
afterAll(() => desk.stop());

const names = [
  ...['a remap: KeyM', 'a macro: KeyR', 'a disabled key: KeyC', 'a restored key: KeyG', 'an Fn key'],
  ...['a pair of ordinary keys', 'a dynamic keystroke: KeyX', 'two edits at once', 'a configuration'],
  ...['a travel: one key', 'a travel: eight keys', 'rapid trigger: all keys'],
];
const all = [...kinds.functions, ...kinds.advancedKeys, ...kinds.travels, ...kinds.configurations];

tryFirstEditsInTrouble(
  desk,
  2116,
  kinds.magneticOwners,
  all.filter(({ name }) => names.includes(name)),
);
