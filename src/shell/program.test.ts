/*
 * Runs a real Program against a recording host, with mocked driver, secrets, updater and cloud, so
 * the window, the tray, the ending and the page's calls are checked without a desktop. A test
 * starts the program, raises host events, calls what the page would call or picks from the tray
 * menu, then reads what the host wrote down or what the page heard. Host, data folder and program
 * are new for each test, while the helper mocks are shared and have to be cleared in between. What
 * depends on time limits runs on fake timers.
 */
import { mkdtempSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { Program, type ProgramSettings } from './program';
import { RecordingHost } from './test_support/recording_host';

/**
 * The program derives the origin that may have the shell from the address it is given, so start
 * adds the slash to this value, and the origin tests compare with it as it stands.
 */
const origin = 'http://127.0.0.1:3817';
let dataFolder: string;
let host: RecordingHost;
/**
 * Clearing up awaits `end` before `ended` resolves, so an `end` that stayed pending would hang the
 * tests that wait for the program's end.
 */
const driver = {
  installAndLaunchDriver: vi.fn(),
  isOwnDriver: vi.fn(),
  killIotProcess: vi.fn(),
  end: vi.fn(async () => {}),
};
const secrets = { hasSecret: vi.fn(), getSecret: vi.fn(), setSecret: vi.fn(), deleteSecret: vi.fn() };
const updater = { upgradeSoftware: vi.fn() };
const cloud = { send: vi.fn() };

// The language marker is a file in this folder. Were the folder shared, a marker from one test
// would make the next program start with hasLanguageMarker true.
beforeEach(() => {
  dataFolder = mkdtempSync(join(tmpdir(), 'shell-'));
  host = new RecordingHost();
});
// The mocks live as long as the module. Without clearing, toHaveBeenCalledOnce and mock.calls[0]
// would also count the calls of earlier tests.
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
  vi.clearAllMocks();
  rmSync(dataFolder, { recursive: true });
});

/**
 * When this resolves, the host has noted setBounds and load, which is why tests skip them with
 * slice(2). Nothing has been painted yet, so the window is not shown until a test raises that
 * event. The settings of a test come last and replace the defaults.
 */
async function start(settings: Partial<ProgramSettings> = {}): Promise<Program> {
  const program = await Program.start(
    host,
    {
      address: `${origin}/`,
      pageIsServed: Promise.resolve(),
      versions: {
        APPVersion: '1.0.0',
        IOTVersion: '218',
        IOTMacVersion: '218',
        WebIOTVersion: '215',
        WebIOTMacVersion: '217',
      },
      companyConfig: { displayName: 'Lirma' },
      companyFolder: 'company/company_Lirma',
      programFolder: '/Applications/Lirma',
      icon: 'APP.png',
      dataFolder,
      isHidden: false,
      ...settings,
    },
    { driver, secrets, updater, cloud },
  );
  return program;
}

/** What the page hears on these channels from now on. */
function listen(...channels: string[]): unknown[] {
  const heard: unknown[] = [];
  // The cast only satisfies the type of listen. The page's half keeps one listener for a channel,
  // so a later one takes the place of an earlier one.
  for (const channel of channels)
    host.page.listen(channel as 'getOpenAtLogin', (value) => heard.push([channel, value]));
  return heard;
}
/**
 * The label has to be the one now in the menu, or this throws. The separator has no label, hence
 * the question mark.
 */
const choose = (label: string) => host.menu.find((item) => item?.label === label)!.choose();
/**
 * A timer runs after the promise steps that are already queued, so work nobody awaits gets that
 * far. Under fake timers it would wait until they are advanced, so those tests advance them
 * instead.
 */
const soon = () => new Promise((done) => setTimeout(done, 0));

describe('the window', () => {
  test('gets its size first, and is shown when there is something to see', async () => {
    await start();
    expect(host.done).toEqual([
      ['setBounds', { x: 181, y: 150, width: 1557, height: 810 }],
      ['load', `${origin}/`],
    ]);
    const heard = listen('ready-to-show', 'show');
    host.events.painted();
    // The second paint must change nothing: ready returns early once it has run, so one show is
    // noted and each channel is heard once.
    host.events.painted();
    await soon();
    expect(host.names()).toEqual(['setBounds', 'load', 'show']);
    expect(heard).toEqual([
      ['ready-to-show', true],
      ['show', true],
    ]);
  });

  test.each([
    { name: 'stays hidden in the tray at login', hasTray: true, asked: [] },
    { name: 'is minimised at login where there is no tray', hasTray: false, asked: ['show', 'minimize'] },
  ])('$name', async ({ hasTray, asked }) => {
    host.hasTray = hasTray;
    await start({ isHidden: true });
    host.events.painted();
    await soon();
    // A hidden start with a tray leaves the window alone. Without one it is shown and then
    // minimised, so that the user can still reach it.
    expect(host.names().slice(2)).toEqual(asked);
  });

  test('is not minimised at login once somebody has asked for it', async () => {
    host.hasTray = false;
    const program = await start({ isHidden: true });
    // Asking for the window clears isHidden before the first paint, so ready takes the way of an
    // ordinary start.
    await program.showWindow();
    host.events.painted();
    await soon();
    expect(host.names()).not.toContain('minimize');
  });

  test.each([
    { hasTray: true, asked: 'hide' },
    { hasTray: false, asked: 'minimize' },
  ])('with a tray ($hasTray), hiding means: $asked', async ({ hasTray, asked }) => {
    host.hasTray = hasTray;
    await start();
    await host.page.hideWindow();
    expect(host.names().at(-1)).toBe(asked);
  });

  test.each([{ isMaximized: true }, { isMaximized: false }])(
    'comes back to its usual size by way of a smaller one: $isMaximized',
    async ({ isMaximized }) => {
      await start();
      host.isMaximized = isMaximized;
      // Empties the host's own list in place, so that the calls of the start do not count below.
      host.done.length = 0;
      await host.page.unmaximizeWindow();
      // A maximised window has to be restored before it takes a size. The smaller size in between
      // has the same centre as the usual one, give or take half a pixel: 460 + 500 is 960, and 181
      // + 778.5 is 959.5.
      expect(host.done).toEqual([
        ...(isMaximized ? [['restore']] : []),
        ['setBounds', { x: 460, y: 205, width: 1000, height: 700 }],
        ['setBounds', { x: 181, y: 150, width: 1557, height: 810 }],
        ['repaint'],
      ]);
    },
  );

  test.each([
    {
      name: 'comes back into sight when its monitor is gone',
      x: 1700,
      names: ['setBounds', 'setBounds', 'repaint'],
    },
    { name: 'stays where it reaches over the edge', x: 900, names: [] },
  ])('$name', async ({ x, names }) => {
    const program = await start();
    // The window reaches from 181 to 1738. With the monitor beginning at 1700 just 38 pixels of
    // its width are left on it, which is too little; beginning at 900 it still has 838, and the
    // window is not moved.
    host.displays = [{ ...host.displays[0]!, x }];
    await program.showWindow();
    expect(host.names().slice(2)).toEqual(['show', ...names]);
  });

  test('comes back in the plain way when that fails, and the page gets its answer', async () => {
    const complain = vi.spyOn(console, 'error').mockReturnValue();
    await start();
    host.broken = ['repaint'];
    await host.page.unmaximizeWindow();
    expect(host.names().slice(-4)).toEqual(['repaint', 'minimize', 'restore', 'setBounds']);
    // The plain way ends at a slightly larger size around the same centre: 162 + 797.5 and 181 +
    // 778.5 are both 959.5. The failure goes to the console, not to the page.
    expect(host.done.at(-1)).toEqual(['setBounds', { x: 162, y: 140, width: 1595, height: 830 }]);
    expect(complain).toHaveBeenCalledOnce();
  });

  test('loads its page again after a crash', async () => {
    await start();
    host.events.crashed();
    expect(host.names().at(-1)).toBe('reload');
  });

  test('has the zoom of its usual size, also when the page is loaded into it while it is maximised', async () => {
    await start();
    await host.page.setZoomFactor(0.9);
    host.isMaximized = true;
    await host.page.setZoomFactor(1.2);
    // The factor 1.2 never reaches the host, as it was set while the window was maximised.
    expect(host.done.slice(2)).toEqual([['setZoomFactor', 0.9]]);
  });
});

describe('the tray', () => {
  test('has its labels from the page, and one separator', async () => {
    await start();
    const labels = () => host.menu.map((item) => item?.label);
    expect(labels()).toEqual(['显示', '隐藏', undefined, '退出']);
    // Two rounds show that new labels replace the old menu instead of being added to it.
    for (const texts of [
      ['show', 'hide', 'exit'],
      ['anzeigen', 'verbergen', 'beenden'],
    ] as [string, string, string][]) {
      host.page.send('international', texts);
      expect(labels()).toEqual([texts[0], texts[1], undefined, texts[2]]);
    }
    host.page.send('setToolTip', 'Lirma Driver');
    expect(host.toolTip).toBe('Lirma Driver');
  });

  test('has the page end the program, but ends a hanging one itself', async () => {
    vi.useFakeTimers();
    await start();
    const heard = listen('exit');
    choose('退出');
    // The farewell lasts 3000 ms: after 2000 the page still has time, after 4000 the program has
    // closed the window itself.
    await vi.advanceTimersByTimeAsync(2000);
    expect(heard).toEqual([['exit', true]]);
    expect(host.names()).not.toContain('close');
    await vi.advanceTimersByTimeAsync(2000);
    expect(host.names()).toContain('close');
  });

  test('lets a page stay that must not end now', async () => {
    vi.useFakeTimers();
    await start();
    choose('退出');
    // Each choice clears the farewell timer before it sets another. Otherwise the first would be
    // left running after stay and close the window within the 5000 ms below.
    choose('退出');
    host.page.stay();
    await vi.advanceTimersByTimeAsync(5000);
    expect(host.names().slice(2)).toEqual(['show']);
  });
});

test.each([
  { name: 'ends it where the page says nothing', answer: () => {}, isClosed: true },
  { name: 'leaves it to a page that hides it', answer: () => host.page.hideWindow(), isClosed: false },
  { name: 'leaves it to a page that stays', answer: () => host.page.stay(), isClosed: false },
])('closing the window from the taskbar $name', async ({ answer, isClosed }) => {
  vi.useFakeTimers();
  await start();
  const heard = listen('close');
  host.events.closing();
  answer();
  await vi.advanceTimersByTimeAsync(5000);
  expect(heard).toEqual([['close', true]]);
  expect(host.names().includes('close')).toBe(isClosed);
});

test('the end takes tray and driver service along', async () => {
  const program = await start();
  host.page.exit();
  await program.ended;
  // The window's closing sets off the clearing up, which removes the tray, then awaits the driver
  // service, and resolves `ended` last.
  expect(host.names().slice(-2)).toEqual(['close', 'remove tray']);
  expect(driver.end).toHaveBeenCalledOnce();
});

test('the start at login is kept and told', async () => {
  await start();
  const heard = listen('getOpenAtLogin');
  for (const isOpen of [true, false]) {
    host.page.send('setOpenAtLogin', isOpen);
    // The message has no answer of its own: the state comes back on the channel of the same name,
    // in the order of asking.
    host.page.send('getOpenAtLogin');
  }
  await soon();
  expect(heard).toEqual([
    ['getOpenAtLogin', true],
    ['getOpenAtLogin', false],
  ]);
});

describe('the page', () => {
  test('finds the facts of the program, and after a reload that a language was chosen', async () => {
    await start();
    expect(host.page).toMatchObject({ scaleFactor: 1.5, hasLanguageMarker: false });
    await host.page.createLanguageMarker();
    // The facts are written into the script as text, so the page already there keeps its old ones.
    // The marker's operation sets a new script for the next document.
    expect(host.shellIn(origin)).toMatchObject({ hasLanguageMarker: true });
  });

  test.each([
    { name: 'has come up', isUp: true, speak: () => host.page.pageIsUp() },
    { name: 'has not, when it shows something and never says so', isUp: false, speak: () => {} },
  ])('$name', async ({ isUp, speak }) => {
    vi.useFakeTimers();
    const program = await start();
    host.events.painted();
    speak();
    // This goes well past the 15 seconds of silence allowed after the first paint. A page that
    // spoke earlier stays up, since a promise keeps its first result.
    await vi.advanceTimersByTimeAsync(60_000);
    expect(await program.isPageUp).toBe(isUp);
  });

  test.each([
    {
      name: 'has not come up when something else is closed',
      isUp: false,
      end: async () => {
        host.events.painted();
        await soon();
        host.page.exit();
      },
    },
    { name: 'has not come up when the browser ends by itself', isUp: false, end: () => host.events.closed() },
    { name: 'is not judged before there is anything to see', isUp: undefined, end: () => host.page.exit() },
  ])('$name', async ({ isUp, end }) => {
    const program = await start();
    await end();
    // `ended` resolves with undefined, so undefined here means that isPageUp was not settled by
    // then. Where it is settled as false, that happens before the driver service is awaited, and
    // so it wins the race.
    expect(await Promise.race([program.isPageUp, program.ended])).toBe(isUp);
  });

  test('is not missed by who ends the program before it is loaded', async () => {
    vi.useFakeTimers();
    let serve = () => {};
    const pageIsServed = new Promise<void>((done) => (serve = done));
    host.broken = ['load'];
    const started = start({ pageIsServed });
    // Lets the start get as far as the tray, so that there is a menu to choose from while the page
    // is not yet served.
    await vi.advanceTimersByTimeAsync(0);
    choose('退出');
    await vi.advanceTimersByTimeAsync(5000);
    // Loading now fails, but the farewell has already ended the program, so start swallows the
    // fault instead of rejecting.
    serve();
    const program = await started;
    expect(await Promise.race([program.isPageUp, program.ended])).toBeUndefined();
  });

  test('gets answers and refusals of the driver service', async () => {
    await start();
    // A refusal crosses the bridge as its message alone, and the page's half makes a new Error of
    // it.
    driver.installAndLaunchDriver.mockResolvedValueOnce(true).mockRejectedValueOnce(new Error('port taken'));
    expect(await host.page.installAndLaunchDriver()).toBe(true);
    await expect(host.page.installAndLaunchDriver()).rejects.toThrow('port taken');
  });

  test('gets no answers to what was asked before a reload', async () => {
    await start();
    let answer = (_isThere: boolean) => {};
    driver.installAndLaunchDriver.mockReturnValueOnce(new Promise((done) => (answer = done)));
    void host.page.installAndLaunchDriver();
    host.events.crashed();
    await soon();
    // The secret comes a timer later, so the old answer reaches the new document first. Had both
    // documents counted their calls from 1, that `true` would settle this call.
    secrets.getSecret.mockReturnValueOnce(soon().then(() => 'session'));
    const secret = host.page.getSecret('user');
    answer(true);
    expect(await secret).toBe('session');
  });

  test('hears how far an update of the program is, and has the new one started', async () => {
    const program = await start();
    const heard = listen('upgradeProgress');
    // The fourth argument comes from the program, not from the page: a function cannot cross the
    // bridge as JSON.
    updater.upgradeSoftware.mockImplementationOnce(async (...[, , , report]) => {
      report(0.5);
      return true;
    });
    expect(await host.page.upgradeSoftware('win', 'program.zip', undefined)).toBe(true);
    // In JSON the undefined in the list of values becomes null, and the shell's half turns it
    // back.
    expect(updater.upgradeSoftware.mock.calls[0]![2]).toBeUndefined();
    expect(heard).toEqual([['upgradeProgress', 0.5]]);
    // A successful update alone does not ask for a new start; relaunch does, and it ends the
    // program too.
    expect(program.isToStartAgain).toBe(false);
    host.page.relaunch();
    await program.ended;
    expect(program.isToStartAgain).toBe(true);
  });

  test.each([
    { name: 'another website in the window', origin: 'https://example.org', isFrame: false },
    { name: 'a frame of another website', origin: 'https://example.org', isFrame: true },
    { name: 'a frame of its own', origin, isFrame: true },
  ])('alone has the shell: not $name', async ({ origin, isFrame }) => {
    // Here `origin` is the one of the case, which hides the constant above. In the last case the
    // origins match, and being in a frame is what rules it out.
    await start();
    expect(host.shellIn(origin, isFrame)).toBeUndefined();
  });

  test.each([
    { address: 'https://example.org/a', isOpened: true },
    { address: 'file:///etc/passwd', isOpened: false },
    { address: 'calculator:', isOpened: false },
  ])('leads to $address in the user’s browser: $isOpened', async ({ address, isOpened }) => {
    await start();
    // Just http and https are passed on, since other schemes can open files or start programs.
    host.events.left(address);
    expect(host.done.some(([name, opened]) => name === 'openInBrowser' && opened === address)).toBe(isOpened);
  });
});
