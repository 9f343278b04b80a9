import { afterAll, vi } from 'vitest';
import { Desk } from '../testing/desk';
import * as kinds from '../testing/kinds_of_edits';
import { tryFirstEditsInTrouble } from '../testing/two_keyboards';

vi.mock('../../driver_link/sleep', () => import('../testing/fast_sleep'));

const desk = Desk.start();
afterAll(() => desk.stop());

const names = ['a remap: KeyM', 'a macro: KeyR'];
tryFirstEditsInTrouble(
  desk,
  2116,
  { worn: kinds.onWorn, other: [...kinds.onOther, ...kinds.tunedOnOther] },
  [...kinds.functions, ...kinds.travels].filter(({ name }) => names.includes(name)),
);
