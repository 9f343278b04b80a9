import { expect, test } from '@playwright/test';
import { DesktopProgram } from '../support/desktop_program';
import { desktopSize, openVirtualDesktop, type VirtualDesktop } from '../support/virtual_desktop';

test.describe.configure({ mode: 'serial' });
test.skip(process.platform !== 'linux', 'only Linux has displays that nobody sees');

let desktop: VirtualDesktop;
let program: DesktopProgram;

test.beforeAll(async () => {
  test.setTimeout(240_000);
  desktop = await openVirtualDesktop();
  program = await DesktopProgram.create(desktop);
  program.start();
  await program.observe();
});
test.afterAll(async () => {
  await program?.end();
  await desktop?.close();
});

const usualWindow = { left: 181, top: 135, width: 1557, height: 810, windowState: 'normal' };

test('opens one frameless window of the right size, and finds the keyboard', async () => {
  await expect.poll(() => program.window()).toEqual(usualWindow);
  await expect.poll(() => program.run('document.title')).toBe('Tessavik Driver');
  // Laid out for a height of 884, and nothing of the window is lost to a frame.
  expect(await program.run('Math.round(innerHeight)')).toBe(884);
  await expect.poll(() => program.run('!!document.querySelector(".key-page-picture [data-key]")')).toBe(true);
});

test('is maximised, restored, moved and minimised with its own buttons', async () => {
  await program.click('[aria-label="□"]');
  await expect.poll(() => program.window()).toMatchObject({ ...desktopSize, windowState: 'maximized' });
  await program.click('[aria-label="□"]');
  await expect.poll(() => program.window()).toEqual(usualWindow);

  const [x, y] = await program.placeOf('.drag-region');
  await desktop.drag([x, y], [x - 40, y + 10], [x - 100, y + 60]);
  await expect.poll(() => program.window()).toEqual({ ...usualWindow, left: 81, top: 195 });

  await program.click('[aria-label="—"]');
  await expect.poll(async () => (await program.window()).windowState).toBe('minimized');
});

test('a second start brings the window forward and ends', async () => {
  expect(await program.start().ended).toBe(0);
  await expect.poll(async () => (await program.window()).windowState).toBe('normal');
});

test('ends with everything that it has started', async () => {
  await program.click('[aria-label="×"]');
  await expect.poll(() => program.processes()).toEqual([]);
});
