import { afterAll, vi } from 'vitest';
import { Desk } from '../testing/desk';
import * as kinds from '../testing/kinds_of_edits';
import { tryEditsWhileRead, tryFirstEditsInTrouble } from '../testing/two_keyboards';

vi.mock('../../driver_link/sleep', () => import('../testing/fast_sleep'));

const desk = Desk.start();
afterAll(() => desk.stop());

const all = [...kinds.functions, ...kinds.advancedKeys, ...kinds.travels, ...kinds.configurations];
const named = (...names: string[]) => all.filter(({ name }) => names.includes(name));

tryFirstEditsInTrouble(
  desk,
  2116,
  kinds.magneticOwners,
  named(
    ...['a remap: KeyM', 'a macro: KeyR', 'a disabled key: KeyC', 'a restored key: KeyG', 'an Fn key'],
    ...['a pair of ordinary keys', 'a dynamic keystroke: KeyX', 'two edits at once', 'a configuration'],
    ...['a travel: one key', 'a travel: eight keys', 'rapid trigger: all keys'],
  ),
);

tryEditsWhileRead(
  desk,
  2116,
  kinds.magneticOwners,
  named('a remap: KeyZ', 'a restored key: KeyA', 'a travel: eight keys'),
);
