import { existsSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { AppVersions, CompanyConfig, DesktopShell } from '../app/shell/desktop_shell';
import type { DesktopHost, HostTray, HostWindow } from './host';
import { pageScript } from './page_script';
import { restoreWindow } from './restore_window';
import { firstLabels, type TrayLabels, trayMenu } from './tray_menu';
import { centred, displayOf, primaryOf, usualBounds } from './window_size';

export interface ProgramSettings {
  /** where the page is served, as soon as `pageIsServed` */
  address: string;
  pageIsServed: Promise<void>;
  versions: AppVersions;
  companyConfig?: CompanyConfig;
  /** the brand's folder as the page addresses it */
  companyFolder: string;
  /** the tray's picture */
  icon: string;
  /** where the program keeps what is not the page's */
  dataFolder: string;
  /** Starts in the tray, as at login. */
  isHidden: boolean;
}

/** What the page may ask beyond the window, and who does it. */
export interface ProgramHelpers {
  driver: Pick<DesktopShell, 'installAndLaunchDriver' | 'killIotProcess'> & { end(): Promise<void> };
  secrets: Pick<DesktopShell, 'getSecret' | 'setSecret' | 'deleteSecret'>;
}

type Facts = Pick<
  DesktopShell,
  'versions' | 'companyConfig' | 'companyFolder' | 'scaleFactor' | 'hasLanguageMarker'
>;
type Operations = Omit<DesktopShell, keyof Facts | 'send' | 'listen'> & {
  send(channel: string, value?: unknown): void;
};

export interface RunningProgram {
  showWindow(): Promise<void>;
  end(): Promise<void>;
  ended: Promise<void>;
}

/** A page that has crashed cannot say goodbye. */
const longestFarewell = 3000;
/** A page that cannot start has something to say as well. */
const longestStart = 10_000;

/** The desktop program: one window, one tray icon, and what the page may ask of them. */
export async function startProgram(
  host: DesktopHost,
  settings: ProgramSettings,
  { driver, secrets }: ProgramHelpers,
): Promise<RunningProgram> {
  let labels: TrayLabels = firstLabels;
  let toolTip = '';
  let tray: HostTray | undefined;
  let farewell: NodeJS.Timeout | undefined;
  let hasBeenReady = false;
  let tellEnd = () => {};
  const ended = new Promise<void>((resolve) => {
    tellEnd = resolve;
  });

  const window: HostWindow = await host.openWindow({
    painted: () => void ready(),
    crashed: () => void window.reload(),
    left: (address) => openOutside(host, address),
    called: (message) => void answer(message),
    closed: () => {
      tray?.remove();
      void driver.end().then(tellEnd);
    },
  });

  const tell = (channel: string, value: unknown = true) => hear({ channel, value });
  const hear = (message: object) =>
    window.run(`hearDesktopShell(${JSON.stringify(message)})`).catch(() => {});

  async function showWindow(): Promise<void> {
    await window.show();
    await tell('show');
  }
  async function hideWindow(): Promise<void> {
    // Without a tray nobody could bring a hidden window back.
    if (!tray?.isInPlace() || !(await window.hide())) await window.minimize();
    await tell('hide');
  }
  async function ready(): Promise<void> {
    if (hasBeenReady) return;
    hasBeenReady = true;
    await tell('ready-to-show');
    if (!settings.isHidden) await showWindow();
    else if (!tray?.isInPlace()) {
      await window.show();
      await window.minimize();
    }
  }
  async function end(): Promise<void> {
    clearTimeout(farewell);
    await window.close();
    await ended;
  }
  /** The page ends the program, since it has to part with the devices first. */
  function askPageToEnd(): void {
    void tell('exit');
    farewell = setTimeout(() => void end(), longestFarewell);
  }
  function labelTray(): void {
    const choose = { show: () => void showWindow(), hide: () => void hideWindow(), exit: askPageToEnd };
    tray?.setMenu(trayMenu(labels, choose));
  }

  const languageMarker = join(settings.dataFolder, 'clickLanguage');
  const displays = await window.displays();
  const facts = (): Facts => ({
    versions: settings.versions,
    companyConfig: settings.companyConfig,
    companyFolder: settings.companyFolder,
    scaleFactor: primaryOf(displays).scaleFactor,
    hasLanguageMarker: existsSync(languageMarker),
  });
  const script = () =>
    pageScript({
      origin: new URL(settings.address).origin,
      facts: facts(),
      operations: Object.keys(operations),
    });

  const channels: Record<string, (value: never) => void> = {
    international(texts: TrayLabels) {
      labels = texts;
      labelTray();
    },
    setToolTip(text: string) {
      toolTip = text;
      tray?.setToolTip(text);
    },
    getOpenAtLogin: () => void tell('getOpenAtLogin', host.loginItem?.isOpenAtLogin() ?? false),
    setOpenAtLogin: (isOpen: boolean) => host.loginItem?.setOpenAtLogin(isOpen),
  };
  const workAreaOfWindow = async () => displayOf(await window.bounds(), await window.displays()).workArea;
  const operations: Operations = {
    send: (channel, value) => channels[channel]?.(value as never),
    async createLanguageMarker() {
      writeFileSync(languageMarker, '');
      await window.setScript(script());
    },
    async getWindowState() {
      const { width, height } = await window.bounds();
      const { workArea } = primaryOf(await window.displays());
      return { isMaximized: await window.isMaximized(), width, height, workArea };
    },
    hideWindow,
    maximizeWindow: () => window.maximize(),
    unmaximizeWindow: () => restoreWindow(window),
    leaveMaximized: () => window.restore(),
    resizeAndCentreWindow: async (width, height) =>
      window.setBounds(centred({ width, height }, await workAreaOfWindow())),
    async moveWindow(x, y) {
      if (await window.isMaximized()) return;
      const { width, height } = await window.bounds();
      await window.setBounds({ x, y, width, height });
    },
    toggleDeveloperTools: () => window.toggleDeveloperTools(),
    setZoomFactor: (factor) => window.setZoomFactor(factor),
    exit: () => void end(),
    installAndLaunchDriver: () => driver.installAndLaunchDriver(),
    killIotProcess: () => driver.killIotProcess(),
    ...secrets,
  };

  async function answer(message: string): Promise<void> {
    const { call, operation, values } = JSON.parse(message);
    try {
      const run = operations[operation as keyof Operations] as (...values: unknown[]) => unknown;
      await hear({ call, value: await run(...values) });
    } catch (error) {
      await hear({ call, error: (error as Error).message });
    }
  }

  tray = await host.createTray(settings.icon, () => void showWindow());
  labelTray();
  if (toolTip) tray?.setToolTip(toolTip);
  const { height, workArea } = primaryOf(displays);
  await window.setBounds(usualBounds(height, workArea));
  await settings.pageIsServed;
  await window.load(settings.address, script());
  setTimeout(() => void ready(), longestStart).unref();
  return { showWindow, end, ended };
}

/** Other programs must not be started by an address that the page shows. */
function openOutside(host: DesktopHost, address: string): void {
  if (/^https?:/i.test(address)) host.openInBrowser(address);
}
