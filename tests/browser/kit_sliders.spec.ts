/*
 * Works sliders with the mouse, the keyboard and scripted events, and checks the values they
 * report. A report is a value with a flag: false while the change is still going on, true once it
 * is finished. Points are given as fractions of an element and turned into page coordinates by
 * `pointOf` just before they are used, because the size of the window changes the drawing. Several
 * tests run the same steps over different widgets, which take their value under different prop
 * names and count from different ends.
 */
import type { Locator } from '@playwright/test';
import { expect, type KitStage, test } from '../support/kit_stage';

/** A point of a widget, from its left top corner (0, 0) to its right bottom corner (1, 1). */
async function pointOf(element: Locator, x: number, y: number) {
  // Playwright gives no box for an element that is not visible, so the element must be shown
  // before a point is asked for.
  const box = (await element.boundingBox())!;
  return [box.x + box.width * x, box.y + box.height * y] as const;
}

const slider = (kit: KitStage) => kit.box.locator('> div');
/**
 * The hash is part of the id itself, so an attribute selector is used where a plain `#track` would
 * not match.
 */
const track = (kit: KitStage) => kit.box.locator('[id="#track"]:visible');
const thumb = (kit: KitStage) => kit.box.locator('[id="#thumb"] circle:visible');

test('a drag reports provisional values, and one final value on release', async ({ kit }) => {
  await kit.show('ValueSlider', { value: 0, min: 0, max: 2, step: 0.5, str: '1mm' }, { keeps: 'value' });
  const { mouse } = kit.page;
  // The middle of 0 to 2 is 1; the move far to the right is then held at the maximum of 2, and the
  // release repeats that value as final.
  await mouse.move(...(await pointOf(slider(kit), 0.5, 0.5)));
  await mouse.down();
  await expect(kit.box.getByText('1mm')).toBeVisible();
  await mouse.move(1500, 20);
  await mouse.up();
  // The right button must add nothing to the three reports below.
  await mouse.move(...(await pointOf(slider(kit), 0.1, 0.5)));
  await mouse.down({ button: 'right' });
  await mouse.up({ button: 'right' });
  expect(await kit.reports()).toEqual([
    [1, false],
    [2, false],
    [2, true],
  ]);
  await expect(kit.box.getByText('1mm')).toBeHidden();
});

// The second width is one and a half times the first, so a slider that mixed up drawing units and
// screen pixels would miss the pointer in at least one of them.
for (const width of [1038, 1557])
  test(`the thumb lies under the pointer at ${width} px`, async ({ kit }) => {
    await kit.page.setViewportSize({ width, height: 800 });
    for (const [widget, x, y] of [
      ['ValueSlider', 0.8, 0.5],
      ['VerticalTravelSlider', 0.5, 0.8],
    ] as const) {
      await kit.show(widget, { value: 0, min: 0, max: 2 }, { keeps: 'value' });
      const pointer = await pointOf(slider(kit), x, y);
      await kit.page.mouse.click(...pointer);
      const [thumbX, thumbY] = await pointOf(thumb(kit), 0.5, 0.5);
      // Only the axis along which the thumb travels is compared.
      const distance = widget === 'ValueSlider' ? thumbX - pointer[0] : thumbY - pointer[1];
      expect(Math.abs(distance)).toBeLessThan(2);
    }
  });

test('each slider counts from its own end and keeps its limits', async ({ kit }) => {
  const press = 'travelSliders.TravelDistanceSettings.Press';
  // The last column follows from the limits: the press ends at 3.3 - 0.3 = 3 and the vertical
  // slider at 4 - 0.5 = 3.5. `DeadZone` has its 0 at the bottom and `TopDeadZone` at the top, so
  // the same edge gives opposite values.
  const cases: [widget: string, props: object, y: number, value: number][] = [
    // off the step at its lower end, so that the nearest step is above it
    ['ValueSlider', { value: 0, min: 50, max: 52000, step: 100 }, 0, 100],
    [press, { travelDistance: 1, max: 3.3, deadzone: 0.3 }, 1, 3],
    ['travelSliders.DeadZone', { value: 0 }, 0, 1],
    ['travelSliders.DeadZone', { value: 0 }, 1, 0],
    ['travelSliders.TopDeadZone', { value: 0 }, 0, 0],
    ['travelSliders.TopDeadZone', { value: 0 }, 1, 1],
    ['VerticalTravelSlider', { value: 0, max: 4, 死区Value: 0.5 }, 1, 3.5],
  ];
  for (const [widget, props, y, value] of cases) {
    await kit.show(widget, props);
    const pressed = widget === press ? track(kit) : slider(kit);
    const [x, edge] = await pointOf(pressed, widget === 'ValueSlider' ? 0 : 0.5, y);
    // Half a pixel inside the edge, so that the press still hits the element. The drag then goes
    // on to the border of the window, where the value must stay at its limit.
    await kit.page.mouse.move(x, edge + (y === 0 ? 0.5 : -0.5));
    await kit.page.mouse.down();
    await kit.page.mouse.move(x, y === 0 ? 0 : 800);
    await kit.page.mouse.up();
    expect((await kit.lastReport())![0], `${widget} at ${y}`).toBeCloseTo(value, 5);
  }
});

test('keys move a thumb where they point, and it keeps its limits', async ({ kit }) => {
  const press = 'travelSliders.TravelDistanceSettings.Press';
  // Keys add up within a case: 1 falls to 0.5 and 0, then rises to 0.5. On the travel, ArrowDown
  // adds 0.01 and PageDown 0.1, which makes 1.11. ArrowUp raises `DeadZone` but lowers
  // `TopDeadZone`, because the thumb moves up in both.
  const cases: [widget: string, props: object, keys: string[], value: number][] = [
    ['ValueSlider', { value: 1, max: 2, step: 0.5 }, ['ArrowLeft', 'ArrowLeft', 'ArrowUp'], 0.5],
    ['travelSliders.RT_Stab', { value: 50, min: 25, max: 100, step: 25 }, ['ArrowRight'], 75],
    [press, { travelDistance: 1, deadzone: 0.3 }, ['ArrowDown', 'PageDown'], 1.11],
    [press, { travelDistance: 1, deadzone: 0.3 }, ['End'], 3],
    ['travelSliders.DeadZone', { value: 0.5 }, ['ArrowUp'], 0.51],
    ['travelSliders.TopDeadZone', { value: 0.5 }, ['ArrowUp'], 0.49],
    ['VerticalTravelSlider', { value: 1, max: 4 }, ['Home', 'ArrowDown'], 0.01],
  ];
  for (const [widget, props, keys, value] of cases) {
    await kit.show(widget, { name: 'Travel', ...props });
    await kit.box.getByRole('slider', { name: 'Travel' }).focus();
    for (const key of keys) await kit.page.keyboard.press(key);
    expect((await kit.lastReport())![0], `${widget} after ${keys}`).toBeCloseTo(value, 5);
  }
});

test('each press of a key is a change of its own, and a key that is held makes one', async ({ kit }) => {
  await kit.show('ValueSlider', { name: 'Speed', value: 1, max: 9, step: 1 }, { keeps: 'value' });
  await kit.box.getByRole('slider').focus();
  const { keyboard } = kit.page;
  // A full press goes down and up, so each one closes with a final report.
  for (let press = 0; press < 2; press += 1) await keyboard.press('ArrowRight');
  // Repeated `down` calls without an `up` act as a held key: 4, 5 and 6 are provisional, and only
  // letting go makes 6 final.
  for (let stroke = 0; stroke < 3; stroke += 1) await keyboard.down('ArrowRight');
  await keyboard.up('ArrowRight');
  await expect
    .poll(() => kit.reports())
    .toEqual([
      ...[2, 3].flatMap((value) => [
        [value, false],
        [value, true],
      ]),
      ...[4, 5, 6].map((value) => [value, false]),
      [6, true],
    ]);
  await expect(kit.box.getByRole('slider')).toHaveAttribute('aria-valuenow', '6');
});

test('a window that changes its size during a drag leaves the value, and the thumb under the pointer', async ({
  kit,
}) => {
  const { mouse } = kit.page;
  for (const [widget, value] of [
    ['ValueSlider', 'value'],
    ['travelSliders.TravelDistanceSettings.Press', 'travelDistance'],
  ] as const) {
    await kit.page.setViewportSize({ width: 1557, height: 830 });
    // One set of props serves both widgets; only the name of the value differs.
    await kit.show(widget, { [value]: 0, deadzone: 0, min: 0, max: 2 }, { keeps: value });
    const widthOfTrack = async () => (await track(kit).boundingBox())!.width;
    const width = await widthOfTrack();
    await mouse.move(...(await pointOf(track(kit), 0.5, 0.5)));
    await mouse.down();
    // After the resize the resting pointer lies over another part of the track. The release must
    // confirm the value reported at the press and not work out a new one from that place.
    const [shown] = (await kit.lastReport())!;
    await kit.page.setViewportSize({ width: 1200, height: 640 });
    await kit.page.waitForTimeout(90);
    await mouse.up();
    expect(await kit.lastReport(), widget).toEqual([shown, true]);

    // Now the window grows during the drag and the pointer does move. The middle of the redrawn
    // track must read as 1, which fails if the slider still uses the track size from the press.
    await mouse.down();
    await kit.page.setViewportSize({ width: 1557, height: 830 });
    // The page is drawn for the window a moment later.
    await expect.poll(widthOfTrack).toBe(width);
    // Measured after the redraw, since the earlier point belongs to the smaller track.
    await mouse.move(...(await pointOf(track(kit), 0.5, 0.5)));
    await mouse.up();
    expect((await kit.lastReport())![0], widget).toBeCloseTo(1, 1);
  }
});

test('every movement of a drag counts, and so does the place of the release, by whatever events they are told', async ({
  kit,
}) => {
  const press = 'travelSliders.TravelDistanceSettings.Press';
  const range = { min: 0, max: 10, step: 1 };
  for (const [widget, props] of [
    ['ValueSlider', { value: 0 }],
    [press, { travelDistance: 0, deadzone: 0 }],
  ] as const)
    for (const [buttons, expected] of [
      // A release that was never heard of leaves what was seen last.
      [
        1,
        [
          [2, false],
          [2, true],
        ],
      ],
      [
        0,
        [
          [2, false],
          [4, false],
          [8, true],
        ],
      ],
    ] as const) {
      await kit.show(widget, { ...range, ...props });
      const points = [];
      // The same fraction is used across and down, so the points fit a horizontal and a vertical
      // track alike.
      for (const part of [0.2, 0.4, 0.8]) points.push(await pointOf(track(kit), part, part));
      await track(kit).evaluate(
        (element, { points, buttons }) => {
          // Where there is a grip the events go to it, otherwise to the track. They bubble, so
          // listeners further up hear them too.
          const target = element.parentElement!.querySelector('[id="#grip"]') ?? element;
          for (const [at, type] of ['mousedown', 'mousemove', 'mouseup'].entries()) {
            const [clientX, clientY] = points[at]!;
            const pressed = type === 'mousedown' ? buttons : 0;
            target.dispatchEvent(new MouseEvent(type, { clientX, clientY, buttons: pressed, bubbles: true }));
          }
        },
        { points, buttons },
      );
      expect(await kit.reports(), `${widget}, ${buttons}`).toEqual(expected);
    }
});

test('a drag ends with its slider', async ({ kit }) => {
  await kit.show('travelSliders.TravelDistanceSettings.Press', { travelDistance: 1, deadzone: 0 });
  // A function cannot be sent from the test into the page, so the handler is created there and
  // leaves its last answer on `window`.
  await kit.page.evaluate(() =>
    window.update({ onDragging: (isDragging: boolean) => Object.assign(window, { isDragging }) }),
  );
  const isDragging = () => kit.page.evaluate('window.isDragging');
  await kit.page.mouse.move(...(await pointOf(track(kit), 0.5, 0.5)));
  await kit.page.mouse.down();
  await kit.page.mouse.move(300, 300);
  expect(await isDragging()).toBe(true);
  const heard = (await kit.reports()).length;
  // The slider is removed in the middle of a drag. It has to tell its owner that the drag is over,
  // and later mouse events must not reach the old handlers.
  await kit.page.evaluate(() => window.stage.unmount());
  await kit.page.mouse.move(310, 310);
  await kit.page.mouse.up();
  expect(await kit.reports()).toHaveLength(heard);
  expect(await isDragging()).toBe(false);
});

test('a thumb at the very end can be pulled back by the half that stands out', async ({ kit }) => {
  // A travel of 0.1 out of 3 puts the thumb almost at the top, so part of it stands above the
  // track, where the press 5 pixels higher lands.
  await kit.show('travelSliders.TravelDistanceSettings.Press', { travelDistance: 0.1, deadzone: 0, max: 3 });
  const [x, top] = await pointOf(track(kit), 0.5, 0);
  const { mouse } = kit.page;
  await mouse.move(x, top - 5);
  await mouse.down();
  await mouse.move(...(await pointOf(track(kit), 0.5, 1)));
  await mouse.up();
  expect(await kit.lastReport()).toEqual([3, true]);
  // The press starts beside the track, and dragging from there must not select text on the page.
  expect(await kit.page.evaluate(() => String(getSelection()))).toBe('');
});

test('a larger dead zone pushes the travel back once', async ({ kit }) => {
  // With a dead zone of 0.2 the travel may reach 3.1, so 3 is fine at first. At 0.5 the limit
  // falls to 3.3 - 0.5 = 2.8, which is reported once, although the owner still passes 3 in the
  // next update.
  await kit.show('travelSliders.TravelDistanceSettings.Press', {
    travelDistance: 3,
    deadzone: 0.2,
    max: 3.3,
  });
  expect(await kit.reports()).toEqual([]);
  await kit.update({ deadzone: 0.5 });
  await kit.update({ str: '3mm' });
  expect(await kit.reports()).toEqual([[2.8, false]]);
});

test('the step buttons of the travel answer around their small faces too, where no press moves the thumb', async ({
  kit,
}) => {
  // `onChange` is heard as well, so a click that moved the thumb would show up among the reports.
  await kit.show(
    'travelSliders.TravelDistanceSettings.Press',
    { travelDistance: 1, deadzone: 0, str: '1mm' },
    { hears: ['onChange', 'onIncreaseButtonClick', 'onDecreaseButtonClick'] },
  );
  for (const button of ['increase', 'decrease']) {
    const face = kit.box.locator(`[id="#button_${button}"]:visible`);
    const [x, y] = await pointOf(face, 0.5, 0.5);
    await kit.page.mouse.click(x, y);
    // 12 pixels beside the centre still counts as the button; 30 pixels is outside and must do
    // nothing. That leaves two reports for each button.
    await kit.page.mouse.click(x - 12, y);
    await kit.page.mouse.click(x - 30, y);
  }
  const [more, less] = [['onIncreaseButtonClick'], ['onDecreaseButtonClick']];
  expect(await kit.reports()).toEqual([more, more, less, less]);
});
