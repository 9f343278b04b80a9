/*
 * Opens dialogs, a popover, a page mask and a placeholder, and checks how they take the focus,
 * close, place themselves and move. Dialogs and tooltips are looked up in the whole page and not
 * in the box of the widget. Tests that need more than one plain widget set window.reports,
 * window.stage and window.update themselves, and kit.update and kit.reports then work on that tree
 * as well.
 */
import { expect, test } from '../support/kit_stage';

test('closing any dialog frees the key cells that were lit for it', async ({ kit }) => {
  await kit.show('DialogShell', {}, { hears: ['onClose'] });
  await expect(kit.page.getByRole('dialog')).toHaveCount(0);
  await kit.page.evaluate(() => {
    window.appStore.isHighlightKeyCells = true;
    // The shell draws no dialog as long as it has no children, so passing content is what opens
    // it.
    window.update({ children: 'content' });
  });
  await kit.page.getByRole('dialog').getByRole('button').click();
  expect(await kit.reports()).toEqual([['onClose']]);
  expect(await kit.page.evaluate(() => window.appStore.isHighlightKeyCells)).toBe(false);
});

test('a dialog has the focus while it is open, and no key closes it', async ({ kit }) => {
  await kit.show('DialogShell', {}, { hears: ['onClose'] });
  await kit.page.evaluate(() => {
    // A button outside the dialog takes the focus first, so that the end of the test can see it
    // come back.
    const button = document.body.appendChild(document.createElement('button'));
    button.focus();
    window.update({ children: 'content' });
  });
  await expect(kit.page.getByRole('dialog')).toBeFocused();
  await kit.page.keyboard.press('Escape');
  expect(await kit.reports()).toEqual([]);
  const close = kit.page.getByRole('dialog').getByRole('button');
  // The first Tab goes from the dialog to its close button. That is the only stop, so each further
  // step, forwards or backwards, has to end on it again.
  for (const key of ['Tab', 'Tab', 'Shift+Tab', 'Shift+Tab']) {
    await kit.page.keyboard.press(key);
    await expect(close, 'the page below must wait').toBeFocused();
  }
  await kit.update({ children: undefined });
  await expect(kit.page.locator('body > button')).toBeFocused();
});

test('a click beside the panel leaves a dialog, but not the end of a drag that began in it', async ({
  kit,
}) => {
  await kit.show('Dialog', { children: 'Why do you report this?' }, { hears: ['onLeave'] });
  const { mouse } = kit.page;
  await kit.page.getByRole('dialog').hover();
  await mouse.down();
  // The press begins in the panel and ends beside it. Browsers send such a click to the nearest
  // common ancestor, so a handler that looked at the click alone would take it for one beside the
  // panel.
  await mouse.move(20, 20);
  await mouse.up();
  expect(await kit.reports()).toEqual([]);
  await mouse.click(20, 20);
  expect(await kit.reports()).toEqual([['onLeave']]);
});

test('the save dialog asks anew each time and hands the name over as typed', async ({ kit }) => {
  await kit.page.evaluate(async () => {
    const { React, kit, mount } = window;
    const { SaveToMyWorksDialog } = await kit.loadSaveToMyWorksDialog();
    window.reports = [];
    // The page owns the visibility: the dialog only asks to be closed, and onClose renders it
    // again with visible set to false.
    const draw = (visible: boolean) =>
      React.createElement(SaveToMyWorksDialog, {
        type: 'config',
        visible,
        onSave: (name: string) => window.reports.push([name]),
        onClose: () => window.stage.render(draw(false)),
      });
    window.stage = mount(draw(false));
    // The props given to update are ignored here; each call simply opens the dialog.
    window.update = () => window.stage.render(draw(true));
  });
  await kit.update({});
  const field = kit.page.getByRole('textbox');
  await expect(field).toBeFocused();
  await expect(field).toHaveValue('新的配置');
  // No key clears the field before, so the typed name can only replace the suggested one if that
  // text is selected on opening.
  await kit.page.keyboard.type('mine');
  await expect(field).toHaveValue('mine');
  await kit.page.getByRole('button', { name: '取消' }).click();
  await expect(field).toHaveCount(0);
  await kit.update({});
  await expect(field).toHaveValue('新的配置');
  await field.fill('');
  await kit.page.getByRole('button', { name: '确定' }).click();
  // An empty name is passed on as it is. It is also the only report, so the cancelled round before
  // has saved nothing.
  expect(await kit.reports()).toEqual([['']]);
});

test('a popover stands beside its trigger, inside the window, also after scrolling', async ({ kit }) => {
  await kit.page.evaluate(() => {
    const { React, kit, mount } = window;
    const triggerRef = React.createRef<HTMLDivElement>();
    window.reports = [];
    const draw = (props: object) =>
      React.createElement(
        'div',
        { style: { height: 300, overflow: 'auto' }, id: 'scroller' },
        React.createElement(
          'div',
          { ref: triggerRef, id: 'trigger', style: { width: 40, margin: 200 } },
          '?',
        ),
        React.createElement('div', {
          id: 'slider',
          style: { height: 900 },
          onMouseDown: (event: React.MouseEvent) => event.stopPropagation(),
        }),
        React.createElement(kit.Popover, {
          visible: true,
          triggerRef,
          text: ['First paragraph', 'second'],
          onClickOutside: () => window.reports.push(['outside']),
          ...props,
        }),
      );
    window.stage = mount(draw({}));
    window.update = (props) => window.stage.render(draw(props));
  });
  const bubble = kit.page.getByRole('tooltip');
  const trigger = kit.page.locator('#trigger');
  const places = async () => [(await bubble.boundingBox())!, (await trigger.boundingBox())!] as const;
  // Only the gap on the side where the bubble stands is meaningful. With the lower edge of the
  // bubble at 188 and the trigger starting at 200, above is 12.
  const gaps = async () => {
    const [at, to] = await places();
    return {
      above: Math.round(to.y - (at.y + at.height)),
      below: Math.round(at.y - (to.y + to.height)),
      right: Math.round(at.x - (to.x + to.width)),
    };
  };
  await expect.poll(async () => (await gaps()).above).toBe(12);
  // Scrolling by 60 moves the trigger up by as much. A bubble that kept its place in the window
  // would then give 12 - 60 = -48.
  await kit.page.locator('#scroller').evaluate((box) => (box.scrollTop = 60));
  await expect.poll(async () => (await gaps()).above).toBe(12);
  await kit.update({ position: 'bottom' });
  await expect.poll(async () => (await gaps()).below).toBe(12);
  await kit.update({ position: 'right' });
  await expect.poll(async () => (await gaps()).right).toBe(12);
  await kit.update({ position: 'left', width: 600 });
  // A bubble 600px wide has no room to the left of the trigger, so it is held 8px from the edge of
  // the window.
  await expect.poll(async () => (await places())[0].x).toBe(8);

  // A press on the trigger does not count as one outside, although the trigger is not part of the
  // bubble.
  await trigger.click();
  expect(await kit.reports()).toEqual([]);
  await kit.page.mouse.click(30, 800);
  expect(await kit.reports()).toEqual([['outside']]);
  await kit.page.locator('#slider').click({ position: { x: 5, y: 5 } });
  expect(await kit.reports(), 'a press that a slider keeps to itself counts too').toHaveLength(2);
});

test('a page mask tells whole percent, and placeholders rest for those who want no motion', async ({
  kit,
}) => {
  const tabs = [{ key: 1, title: 'Light' }];
  await kit.show('TabbedPageLayout', { tabs, currentTab: 1, showMask: true, maskProgress: 0.456 });
  await expect(kit.box.getByText('45%')).toBeVisible();
  // 0.456 gives 45, so the percentage is cut and not rounded. 0.29 is the awkward value: 0.29 *
  // 100 is 28.999999999999996 in floating point, and cutting that directly would show 28.
  await kit.update({ maskProgress: 0.29 });
  await expect(kit.box.getByText('29%')).toBeVisible();

  await kit.show('Skeleton', { animation: 'wave', className: 'mine' });
  const isMoving = () =>
    kit.box.locator('.mine').evaluate((block) => block.getAnimations({ subtree: true }).length > 0);
  expect(await isMoving()).toBe(true);
  await kit.page.emulateMedia({ reducedMotion: 'reduce' });
  expect(await isMoving()).toBe(false);
});
