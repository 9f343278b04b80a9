import { afterAll, afterEach, describe, vi } from 'vitest';
import { getSupportDevById } from '../../catalogue';
import { tryComebacks, tryEdits, tryGivenUpEdits } from '../testing/broken_roads';
import { Desk } from '../testing/desk';
import {
  anotherButton,
  buttonEdits,
  debounce,
  dpiStage,
  light,
  otherLayer,
  reportRate,
  sensor,
} from '../testing/edits';

vi.mock('../../common/sleep', () => import('../testing/fast_sleep'));

const [ch585, pan1080] = [9998, 9997];

const desk = Desk.start({ layers: 2, models: [ch585, pan1080] });
// None of this family has both lights and recoil tables.
Object.assign(getSupportDevById(ch585)!, { lightLayout: getSupportDevById(3173)!.lightLayout });
afterEach(() => desk.clear());
afterAll(() => desk.stop());

describe.each([
  ['a CH585 mouse', ch585],
  ['a PAN1080 mouse', pan1080],
])('%s', (_, id) => {
  tryEdits(desk, id, [...buttonEdits, dpiStage, sensor, debounce, light, reportRate, otherLayer]);
  tryGivenUpEdits(desk, id, buttonEdits, anotherButton);
  tryComebacks(desk, id, anotherButton, dpiStage);
});
