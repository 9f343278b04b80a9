/*
 * Compares the mouse pictures with the catalogue: every button a picture numbers must be among the
 * factory buttons, and picture names must be known.
 */
import { expect, test } from 'vitest';
import { deviceCatalogue } from '../../src/catalogue';
import { factoryButtonsOf } from '../../src/devices/models/mice';
import { MouseButton, mouseButtonActionCells } from '../../src/keys';
import { getMouseLayout } from '../../src/pages/mouse/picture/mouse_layouts';

const mice = deviceCatalogue.filter(({ type, isBoot }) => type === 'mouse' && !isBoot);

test('a new mouse has every button that its picture numbers', () => {
  const missing = mice.flatMap(({ id, name, mouseLayout }) => {
    const bytes = factoryButtonsOf(name);
    // Four bytes make one button, joined as text such as `1,0,240,0` so that cells compare by
    // value.
    const cells = Array.from(
      { length: bytes.length / 4 },
      (_, place) => `${bytes.slice(4 * place, 4 * place + 4)}`,
    );
    return getMouseLayout(mouseLayout)
      .mouselayout.filter(({ value }) => !cells.includes(String(mouseButtonActionCells[value])))
      .map(({ value }) => `${id}: ${MouseButton[value]}`);
  });
  expect(missing).toEqual([]);
});

test('a mouse names a picture that there is, but for two that are shown with the usual one', () => {
  const usual = 'TessaVikMouselayout5';
  // An unknown name yields the very layout object of the usual picture, so identity reveals it. A
  // mouse without a name counts as usual.
  const unknown = mice.filter(
    ({ mouseLayout = usual }) =>
      mouseLayout !== usual && getMouseLayout(mouseLayout) === getMouseLayout(usual),
  );
  expect(unknown.map(({ id }) => id)).toEqual([2341, 3066]);
});
