import { existsSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import type { AppVersions, CompanyConfig, DesktopShell, DriverPackage } from '../app/shell/desktop_shell';
import type { DesktopHost, HostWindow } from './host';
import { type Operations, PageChannel } from './page_channel';
import { pageScript } from './page_script';
import { restoreWindow } from './restore_window';
import { TrayIcon, type TrayLabels } from './tray_icon';
import { centred, displayOf, isInSight, primaryOf, usualBounds } from './window_size';

export interface ProgramSettings {
  /** where the page is served, as soon as `pageIsServed` */
  address: string;
  pageIsServed: Promise<void>;
  versions: Partial<AppVersions>;
  companyConfig?: CompanyConfig;
  /** the brand's folder as the page addresses it */
  companyFolder: string;
  programFolder: string;
  /** the tray's picture */
  icon: string;
  /** where the program keeps what is not the page's */
  dataFolder: string;
  /** Starts in the tray, as at login. */
  isHidden: boolean;
  /** A newer program could not start, so this one has come back. */
  hasUndoneUpdate?: boolean;
}

/** What the page may ask beyond the window, and who does it. */
export interface ProgramHelpers {
  driver: Pick<DesktopShell, 'installAndLaunchDriver' | 'isOwnDriver' | 'killIotProcess'> & {
    end(): Promise<void>;
  };
  secrets: Pick<DesktopShell, 'hasSecret' | 'getSecret' | 'setSecret' | 'deleteSecret'>;
  cloud: { send: DesktopShell['askCloud'] };
  updater: {
    upgradeSoftware(
      system: 'win' | 'mac',
      programPath: string,
      driver: DriverPackage | undefined,
      report: (fraction: number) => void,
    ): Promise<boolean>;
  };
}

type Facts = Pick<
  DesktopShell,
  'versions' | 'companyConfig' | 'companyFolder' | 'programFolder' | 'scaleFactor' | 'hasLanguageMarker'
>;
type PageOperations = Omit<DesktopShell, keyof Facts | 'send' | 'listen'> & {
  send(channel: string, value?: unknown): void;
  openOutside(address: string): void;
};

/** For what nobody waits for. */
function tellFailure(work: Promise<unknown>): void {
  work.catch((error: Error) => console.error(error.message));
}

/** ms. A page that hangs cannot say goodbye. */
const longestFarewell = 3000;
/** ms. A page that cannot start has something to say as well. */
const longestStart = 10_000;
/** ms from the first that is seen in the window. A page that comes up has said so by then. */
const longestSilence = 15_000;

/** The desktop program: one window, one tray icon, and what the page may ask of them. */
export class Program {
  readonly ended: Promise<void>;
  /** False when the window shows something, but not the page, or has closed by itself. */
  readonly isPageUp: Promise<boolean>;
  /** The page has asked for it before the end. */
  isToStartAgain = false;
  private tellEnd = () => {};
  private tellOfPage = (_isUp: boolean) => {};
  private window!: HostWindow;
  private hasBeenReady = false;
  /** Until somebody asks for the window. */
  private isHidden: boolean;
  private isEnding = false;
  /** The user has not heard of it yet. */
  private hasUndoneUpdate: boolean;
  private farewell: ReturnType<typeof setTimeout> | undefined;
  private readonly languageMarker: string;

  private readonly tray = new TrayIcon({
    show: () => tellFailure(this.showWindow()),
    hide: () => tellFailure(this.hideWindow()),
    exit: () => this.askPageToEnd('exit'),
  });

  private constructor(
    private readonly host: DesktopHost,
    private readonly settings: ProgramSettings,
    private readonly helpers: ProgramHelpers,
  ) {
    this.languageMarker = join(settings.dataFolder, 'clickLanguage');
    this.isHidden = settings.isHidden;
    this.hasUndoneUpdate = settings.hasUndoneUpdate ?? false;
    this.ended = new Promise((resolve) => {
      this.tellEnd = resolve;
    });
    this.isPageUp = new Promise((resolve) => {
      this.tellOfPage = resolve;
    });
  }

  /** Resolves when the page is being loaded. Its window shows itself as soon as there is something to see. */
  static async start(
    host: DesktopHost,
    settings: ProgramSettings,
    helpers: ProgramHelpers,
  ): Promise<Program> {
    const program = new Program(host, settings, helpers);
    await program.createMainWindow();
    await program.tray.create(host, settings.icon);
    await program.loadPage().catch((fault) => {
      // Its user was quicker.
      if (!program.isEnding) throw fault;
    });
    return program;
  }

  async showWindow(): Promise<void> {
    if (this.isEnding) throw new Error('The program is about to end.');
    this.isHidden = false;
    await this.window.show();
    // It may have been on a monitor that is gone: many a window manager leaves it there.
    if (!isInSight(await this.window.bounds(), await this.window.displays()))
      await restoreWindow(this.window);
    await this.page.tell('show');
  }

  /** Ends the window, the tray icon, and the driver service if the program has started it. */
  async end(): Promise<void> {
    this.isEnding = true;
    await this.window.close();
    await this.ended;
  }

  private async createMainWindow(): Promise<void> {
    this.window = await this.host.openWindow(this.settings.icon, {
      painted: () => tellFailure(this.ready()),
      crashed: () => tellFailure(this.window.reload()),
      left: (address) => this.openOutside(address),
      called: (message) => void this.page.answer(message),
      closing: () => this.askPageToEnd('close'),
      closed: () => void this.clearUp(),
    });
    const { height, workArea } = primaryOf(await this.window.displays());
    await this.window.setBounds(usualBounds(height, workArea));
  }

  private async loadPage(): Promise<void> {
    await this.settings.pageIsServed;
    await this.window.load(this.settings.address, await this.script());
    setTimeout(() => tellFailure(this.ready()), longestStart).unref();
  }

  private async ready(): Promise<void> {
    if (this.hasBeenReady) return;
    this.hasBeenReady = true;
    setTimeout(() => this.tellOfPage(false), longestSilence).unref();
    await this.page.tell('ready-to-show');
    if (!this.isHidden) await this.showWindow();
    else if (!this.tray.isInPlace()) {
      await this.window.show();
      await this.window.minimize();
    }
  }

  private async hideWindow(): Promise<void> {
    clearTimeout(this.farewell);
    // Without a tray nobody could bring a hidden window back.
    if (!this.tray.isInPlace() || !(await this.window.hide())) await this.window.minimize();
    await this.page.tell('hide');
  }

  /** The page has to part with the devices first, and ends the program then. Closed, it may only hide. */
  private askPageToEnd(channel: 'exit' | 'close'): void {
    void this.page.tell(channel);
    clearTimeout(this.farewell);
    this.farewell = setTimeout(() => void this.end(), longestFarewell).unref();
  }

  private async clearUp(): Promise<void> {
    // Whoever ends the program before there is anything to see has not found it broken.
    if (this.hasBeenReady || !this.isEnding) this.tellOfPage(false);
    this.isEnding = true;
    this.tray.remove();
    await this.helpers.driver.end();
    this.tellEnd();
  }

  /** Other programs must not be started by an address that the page shows. */
  private openOutside(address: string): void {
    if (/^https?:/i.test(address)) this.host.openInBrowser(address);
  }

  private async script(): Promise<string> {
    const { address, versions, companyConfig, companyFolder, programFolder } = this.settings;
    const facts: Facts = {
      versions,
      companyConfig,
      companyFolder,
      programFolder,
      scaleFactor: primaryOf(await this.window.displays()).scaleFactor,
      hasLanguageMarker: existsSync(this.languageMarker),
    };
    return pageScript({ origin: new URL(address).origin, facts, operations: Object.keys(this.operations) });
  }

  /** Messages without an answer, by their channels. */
  private readonly channels: Operations = {
    international: (labels: TrayLabels) => this.tray.setLabels(labels),
    setToolTip: (text: string) => this.tray.setToolTip(text),
    getOpenAtLogin: () => this.page.tell('getOpenAtLogin', this.host.loginItem?.isOpenAtLogin() ?? false),
    setOpenAtLogin: (isOpen: boolean) => {
      if (this.host.loginItem) this.host.loginItem.setOpenAtLogin(isOpen);
      else console.error('The program cannot have itself started at login on this system.');
    },
  };

  private readonly operations: PageOperations = {
    send: (channel, value) => void this.channels[channel]?.(value),
    createLanguageMarker: async () => {
      writeFileSync(this.languageMarker, '');
      await this.window.setScript(await this.script());
    },

    getWindowState: async () => {
      const { width, height } = await this.window.bounds();
      const { workArea } = primaryOf(await this.window.displays());
      return { isMaximized: await this.window.isMaximized(), width, height, workArea };
    },
    hideWindow: () => this.hideWindow(),
    maximizeWindow: () => this.window.maximize(),
    unmaximizeWindow: () => restoreWindow(this.window),
    leaveMaximized: () => this.window.restore(),
    resizeAndCentreWindow: async (width, height) => {
      const { workArea } = displayOf(await this.window.bounds(), await this.window.displays());
      await this.window.setBounds(centred({ width, height }, workArea));
    },
    followPointer: async (x, y) => {
      if (await this.window.isMaximized()) return;
      const { width, height } = await this.window.bounds();
      const pointer = await this.window.pointer();
      const place = { x: Math.round(pointer.x - x), y: Math.round(pointer.y - y) };
      await this.window.setBounds({ ...place, width, height });
    },
    toggleDeveloperTools: () => this.window.toggleDeveloperTools(),
    openOutside: (address) => this.openOutside(address),
    setZoomFactor: async (factor) => {
      // A page that is loaded again there finds more room, and would not fit into the usual window any more.
      if (!(await this.window.isMaximized())) await this.window.setZoomFactor(factor);
    },
    pageIsUp: () => this.tellOfPage(true),
    exit: () => void this.end(),
    stay: () => {
      clearTimeout(this.farewell);
      return this.showWindow();
    },
    relaunch: () => {
      this.isToStartAgain = true;
      void this.end();
    },

    upgradeSoftware: (system, programPath, driver) =>
      this.helpers.updater.upgradeSoftware(
        system,
        programPath,
        driver,
        (fraction) => void this.page.tell('upgradeProgress', fraction),
      ),
    takeUndoneUpdate: async () => {
      const { hasUndoneUpdate } = this;
      this.hasUndoneUpdate = false;
      return hasUndoneUpdate;
    },
    installAndLaunchDriver: () => this.helpers.driver.installAndLaunchDriver(),
    isOwnDriver: () => this.helpers.driver.isOwnDriver(),
    killIotProcess: () => this.helpers.driver.killIotProcess(),
    askCloud: (request) => this.helpers.cloud.send(request),
    hasSecret: (entry) => this.helpers.secrets.hasSecret(entry),
    getSecret: (entry) => this.helpers.secrets.getSecret(entry),
    setSecret: (entry, secret) => this.helpers.secrets.setSecret(entry, secret),
    deleteSecret: (entry) => this.helpers.secrets.deleteSecret(entry),
  };

  private readonly page = new PageChannel(() => this.window, this.operations as unknown as Operations);
}
