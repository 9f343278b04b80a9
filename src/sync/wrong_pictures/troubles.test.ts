/*
 * Tries first edits under harder conditions: in trouble, while the keyboard is being read, and on
 * a model with layers. Each call picks its edits by name from one common list, and all of them
 * share one desk.
 */
import { afterAll, vi } from 'vitest';
import { getSupportDevById } from '../../catalogue';
import { Desk } from '../testing/desk';
import * as kinds from '../testing/kinds_of_edits';
import { tryEditsWhileRead, tryFirstEditsInTrouble, tryFirstEditsOfLayer } from '../testing/try_first_edits';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const [model, withLayers] = [2116, 2118];

const desk = Desk.start({ models: [model] });
getSupportDevById(withLayers)!.layer = 2;
afterAll(() => desk.stop());

const all = [...kinds.functions, ...kinds.advancedKeys, ...kinds.travels, ...kinds.configurations];
/**
 * Filters `all`, so the edits come in the order of that list, not of the arguments. A name that
 * matches nothing is left out without an error.
 */
const named = (...names: string[]) => all.filter(({ name }) => names.includes(name));

tryFirstEditsInTrouble(
  desk,
  model,
  kinds.magneticOwners,
  named(
    ...['a remap: KeyM', 'a macro: KeyR', 'a disabled key: KeyC', 'a restored key: KeyG', 'an Fn key'],
    ...['a pair of ordinary keys', 'a dynamic keystroke: KeyX', 'two edits at once', 'a configuration'],
    ...['a travel: one key', 'a travel: eight keys', 'rapid trigger: all keys'],
  ),
);

// Repeats the call above with fewer kinds and an explicit `false`, an argument that the first call
// omits.
tryFirstEditsInTrouble(
  desk,
  model,
  kinds.magneticOwners,
  named('a remap: KeyZ', 'a macro: KeyR', 'a pair of ordinary keys', 'a travel: all keys', 'a configuration'),
  false,
);

tryEditsWhileRead(
  desk,
  model,
  kinds.magneticOwners,
  named('a remap: KeyZ', 'a restored key: KeyA', 'a travel: eight keys'),
);

// Gets the model whose `layer` was set to 2 above, not the one that the desk was started with.
tryFirstEditsOfLayer(
  desk,
  withLayers,
  kinds.magneticOwners,
  named(
    ...['a remap: KeyZ', 'a macro: KeyM', 'a restored key: KeyA', 'no rapid trigger: all keys'],
    ...['a dynamic keystroke: KeyQ', 'a configuration'],
  ),
);
