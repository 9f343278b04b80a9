/*
 * Runs the packaged desktop program on a virtual desktop and works it through real keys, clicks,
 * window states and a tray. One program is started before all tests and shared by them, so they
 * depend on their order: each begins with the window that the one before has left. Scripts sent
 * into the page show what it sees, while the desktop shows what is on the screen. The last two
 * tests close the program, start it again and kill it, to see what is kept and what is left
 * running.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { expect, test } from '@playwright/test';
import { DesktopProgram } from '../support/desktop_program';
import { Tray } from '../support/tray';
import { desktopSize, openVirtualDesktop, type VirtualDesktop } from '../support/virtual_desktop';

// All tests share one program, and some need what an earlier one did. In serial mode a failure
// skips the rest, which would only fail as a consequence.
test.describe.configure({ mode: 'serial' });
test.skip(process.platform !== 'linux', 'only Linux has displays that nobody sees');

let desktop: VirtualDesktop;
let program: DesktopProgram;

test.beforeAll(async () => {
  desktop = await openVirtualDesktop();
  program = await DesktopProgram.create(desktop);
  program.start();
  await program.observe();
});
// biome-ignore lint/correctness/noEmptyPattern: the test runner wants the names of what is used
test.afterEach(async ({}, result) => {
  if (result.status === result.expectedStatus) return;
  // The program may be gone or its page crashed when a test has failed. The picture is then left
  // out, so that this hook adds no second error.
  const body = await program.picture().catch(() => undefined);
  if (body) await result.attach('window', { body, contentType: 'image/png' });
});
test.afterAll(async () => {
  // The question marks cover a setup that failed halfway. The program ends before the desktop that
  // it is shown on.
  await program?.end();
  await desktop?.close();
});

/**
 * These are the numbers of a window centred on 1920 by 1080: (1920 - 1557) / 2 is 181.5 and (1080
 * - 810) / 2 is 135.
 */
const usualWindow = { left: 181, top: 135, width: 1557, height: 810, windowState: 'normal' };
/**
 * Waits for a drawn key and for the last progress bar to go. The double negation makes a plain
 * boolean of the element, which can be handed back from the page.
 */
const untilKeyboardIsRead = () =>
  expect
    .poll(() =>
      program.run(`!!document.querySelector('.key-page-picture [data-key]') &&
        !document.querySelector('[role=progressbar]')`),
    )
    .toBe(true);
const stateOfWindow = async () => (await program.window()).windowState;

test('opens one frameless window of the right size, and finds the keyboard', async () => {
  await expect.poll(() => program.window()).toEqual(usualWindow);
  await expect.poll(() => program.run('document.title')).toBe('Tessavik Driver');
  // Laid out for a height of 884, and nothing of the window is lost to a frame.
  expect(await program.run('Math.round(innerHeight)')).toBe(884);
  await desktop.askForFrame();
  await expect.poll(() => desktop.hasFrame()).toBe(false);
  // While the keyboard is being read, the page keeps all keys from whoever listens.
  await desktop.press('F5');
  await untilKeyboardIsRead();
  await program.reloadPage();
  await desktop.press('Control', 'R');
  // Had the shortcut reloaded the page, the type would be 'reload'.
  expect(await program.run(`performance.getEntriesByType('navigation')[0].type`)).toBe('navigate');
});

test('is maximised, restored, moved and minimised with its own buttons alone', async () => {
  // In a browser these lead to the page before, and fill the screen.
  await desktop.clickBack(desktopSize.width / 2, desktopSize.height / 2);
  await desktop.press('F11');
  await program.click('[aria-label="□"]');
  await expect.poll(() => program.window()).toMatchObject({ ...desktopSize, windowState: 'maximized' });
  // The button keeps its label in both states, so the same selector restores the window.
  await program.click('[aria-label="□"]');
  await expect.poll(() => program.window()).toEqual(usualWindow);

  const [x, y] = await program.placeOf('.drag-region');
  // The pointer ends 100 to the left and 60 down, and the window must follow exactly: left 181 -
  // 100 = 81, top 135 + 60 = 195.
  await desktop.drag([x, y], [x - 40, y + 10], [x - 100, y + 60]);
  await expect.poll(() => program.window()).toEqual({ ...usualWindow, left: 81, top: 195 });
  const [left, top] = await program.placeOf('.drag-region');
  // The opposite way, which must end at the usual place. The position of the handle is asked for
  // again because it has moved with the window.
  await desktop.dragPastBusyManager([left, top], [left + 40, top - 10], [left + 100, top - 60]);
  await expect.poll(() => program.window()).toEqual(usualWindow);

  // The window stays minimised on purpose: the next test expects a second start to bring it back.
  await program.click('[aria-label="—"]');
  await expect.poll(stateOfWindow).toBe('minimized');
});

test('a second start brings the window forward and ends', async () => {
  // The second process must end by itself with code 0, while the window of the first one returns.
  expect(await program.start().ended).toBe(0);
  await expect.poll(stateOfWindow).toBe('normal');
});

test('the program of another brand has a window of its own, and offers none of this one’s devices', async () => {
  const other = await DesktopProgram.create(desktop, { root: process.cwd(), env: { COMPANY: 'Lirma' } });
  other.start();
  await other.observe();
  await expect.poll(async () => (await desktop.titles()).sort()).toEqual(['Tessavik Driver', 'Zentoro']);
  await expect.poll(() => other.run('document.body.innerText')).toContain('Searching for devices...');
  // By then it has heard of the simulated keyboard that its service offers.
  await new Promise((done) => setTimeout(done, 2000));
  // An absence can't be polled for, as it would hold at once. That is why a fixed wait comes
  // before this line.
  expect(await other.run('document.body.innerText')).not.toContain('does not serve it');
  await other.end();
  await expect.poll(() => desktop.titles()).toEqual(['Tessavik Driver']);
  await untilKeyboardIsRead();
});

test('takes its place in a tray that comes later, with a menu in the user’s language', async () => {
  const tray = await Tray.open(desktop.env['DBUS_SESSION_BUS_ADDRESS']!);
  // Until the program has noticed the tray, asking for the menu may fail. The empty list keeps the
  // poll going.
  await expect.poll(() => tray.menu().catch(() => [])).toEqual(['show', 'hide', '', 'exit']);
  expect(await tray.toolTip()).toBe('Tessavik Driver');

  await program.click('.language-choice [role="button"]');
  await program.click('[role="option"]:nth-child(1)');
  // The menu changes without a restart. The language stays for what follows, so the tray entry is
  // chosen by its Chinese name further down.
  await expect.poll(() => tray.menu()).toEqual(['显示', '隐藏', '', '退出']);

  // Now that there is a tray, the window leaves the screen altogether, and its page goes on at full pace.
  await program.click('[aria-label="□"]');
  await expect.poll(stateOfWindow).toBe('maximized');
  // With this entry Alt+F4 hides the window and the program goes on. It is removed soon after, so
  // that it doesn't affect how the window closes in a later test.
  await program.run(`localStorage.setItem('isAutoHide', 'true')`);
  await desktop.press('Alt', 'F4');
  await expect.poll(() => desktop.titles()).toEqual([]);
  await program.run(`localStorage.removeItem('isAutoHide')`);
  // In a page that the browser slows down each of them would take a second.
  const tenTimers = `(async () => {
    const start = Date.now();
    for (let timer = 0; timer < 10; timer += 1) await new Promise((done) => setTimeout(done, 20));
    return Date.now() - start;
  })()`;
  // At full pace ten timers of 20 ms take about 200 ms, slowed down about 10 seconds. The limit
  // lies far from both.
  expect(await program.run(tenTimers)).toBeLessThan(5000);
  await tray.choose('显示');
  await expect.poll(() => desktop.titles()).toEqual(['Tessavik Driver']);
  // Hiding must not forget that the window was maximised. Afterwards it is restored to the usual
  // size for the tests to come.
  await expect.poll(stateOfWindow).toBe('maximized');
  await program.click('[aria-label="□"]');
  await expect.poll(() => program.window()).toEqual(usualWindow);
  tray.close();
});

test('shows other websites in the user’s browser', async () => {
  const site = createServer((_, response) =>
    response.writeHead(200, { 'Content-Type': 'text/html' }).end('hi'),
  );
  // Port 0 lets the system choose a free one, so the address is known only once the server
  // listens.
  await new Promise<void>((done) => site.listen(0, '127.0.0.1', done));
  const address = `http://127.0.0.1:${(site.address() as AddressInfo).port}/`;

  // Three ways lead out of the page: a popup, a navigation and a link. The trailing 0 gives the
  // script a simple result in place of a window object.
  await program.run(`window.open('${address}popup'); 0`);
  await program.run(`location.assign('${address}page'); 0`);
  await program.run(`{
    const link = document.createElement('a');
    Object.assign(link, { href: '${address}link', target: '_blank', rel: 'noreferrer' });
    link.click();
  }`);
  await expect
    .poll(async () => (await program.openedAddresses()).sort())
    .toEqual(['link', 'page', 'popup'].map((path) => address + path));
  // The navigation above must not have moved the page itself from its own address.
  expect(await program.run('location.href')).toBe(program.address);
  await expect.poll(() => desktop.titles()).toEqual(['Tessavik Driver']);
  site.close();
});

test('loads its page again after a crash', async () => {
  // The mark lives in the window object and vanishes with it. Its absence tells the new page from
  // the old one.
  await program.run('window.isOldPage = true');
  await program.crashPage();
  await expect
    .poll(() => program.run('!window.isOldPage && !!window.desktopShell').catch(() => false))
    .toBe(true);
  await untilKeyboardIsRead();
});

test('ends with everything that it has started', async () => {
  // Stores a value at the very last moment of the page. The next test reads it after a new start,
  // so it must run after this one.
  await program.run(`addEventListener('pagehide', () => localStorage.setItem('last word', 'heard'))`);
  await program.click('[aria-label="×"]');
  await expect.poll(() => program.processes()).toEqual([]);
});

test('has what its page kept at the end, and leaves nothing behind when it is killed', async () => {
  const killed = program.start('--hidden');
  await program.observe();
  expect(await program.run(`localStorage.getItem('last word')`)).toBe('heard');
  // Waits until the service is running, or an empty list after the kill would prove nothing.
  // SIGKILL leaves the program no chance to clean up by itself.
  await expect.poll(() => program.processes()).toContain('iot_driver');
  killed.kill('SIGKILL');
  await expect.poll(() => program.processes()).toEqual([]);
});
