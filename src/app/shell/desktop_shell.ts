/** Of `APPVersion.json`: the program's version and those of the driver service that each build needs. */
export interface AppVersions {
  APPVersion: string;
  IOTVersion: string;
  IOTMacVersion: string;
  WebIOTVersion: string;
  WebIOTMacVersion: string;
}

/** A brand's `CONFIG.json`. */
export interface CompanyConfig {
  displayName?: string;
  /** the full name, for the title */
  productName?: string;
  /** the languages offered, by their configured names such as "中文简体" */
  language?: string[];
  currentLanguage?: string;
  /** instead of the version in `APPVersion.json` */
  appVersion?: string;
  newSingleDriver?: boolean;
}

export interface WindowState {
  isMaximized: boolean;
  width: number;
  height: number;
  /** the room that the primary display has for windows */
  workArea: { width: number; height: number };
}

/**
 * The desktop program as the page sees it. It stands on the page before the page's modules load, since they read
 * its facts at once. The page also shows content from the net, so it gets these operations and nothing more: no
 * files, no processes.
 */
export interface DesktopShell {
  versions: Partial<AppVersions>;
  /** Absent when the file is missing or broken. */
  companyConfig?: CompanyConfig;
  /** Address of the brand's folder with its pictures. */
  companyFolder: string;
  /** the folder that the program is installed in */
  programFolder: string;
  /** of the primary display */
  scaleFactor: number;
  /** The user has chosen a language himself: the marker "clickLanguage" exists. */
  hasLanguageMarker: boolean;
  createLanguageMarker(): Promise<void>;

  send(channel: 'international', texts: [show: string, hide: string, exit: string]): void;
  send(channel: 'setToolTip', text: string): void;
  /** Answered on the same channel. */
  send(channel: 'getOpenAtLogin'): void;
  send(channel: 'setOpenAtLogin', isOpen: boolean): void;
  listen(channel: 'ready-to-show' | 'hide' | 'show' | 'exit', listener: () => void): void;
  /** The user closes the window by other means than its button: the taskbar, or the system's keys. */
  listen(channel: 'close', listener: () => void): void;
  listen(channel: 'getOpenAtLogin', listener: (isOpen: boolean) => void): void;
  /** How far an update of the program is, from 0 to 1. */
  listen(channel: 'upgradeProgress', listener: (fraction: number) => void): void;

  /** Nothing while the page has no window. */
  getWindowState(): Promise<WindowState | undefined>;
  hideWindow(): Promise<void>;
  maximizeWindow(): Promise<void>;
  /** "window-unmaximize": the shell's own way back to the usual size. */
  unmaximizeWindow(): Promise<void>;
  /** The plain way, for when that fails. */
  leaveMaximized(): Promise<void>;
  resizeAndCentreWindow(width: number, height: number): Promise<void>;
  /** Brings this point of the window under the pointer, in the pixels that windows are placed in. */
  followPointer(x: number, y: number): Promise<void>;
  toggleDeveloperTools(): Promise<void>;
  setZoomFactor(factor: number): void;
  exit(): void;
  /** The page's first word: it shows itself. After an update, one that never says it brings the old program back. */
  pageIsUp(): void;
  /** Answers "exit" and "close" when the program must not end now: its window comes forward and says why. */
  stay(): void;
  /** Ends the program and starts it again. */
  relaunch(): void;

  /**
   * Replaces the program with the package at this address, or at this path on the update server. True when the new
   * one is in place and waits for a relaunch; otherwise the old one is as it was, and its driver service runs.
   */
  upgradeSoftware(system: 'win' | 'mac', programPath: string, driver?: DriverPackage): Promise<boolean>;
  /** True once when the new program could not start and this one has come back. */
  takeUndoneUpdate(): Promise<boolean>;

  /**
   * Sees to it that a driver service runs that is new enough. True as soon as it answers, false when it cannot
   * be started; rejects with a `DriverFault` that the user has to mend, or with what the service says of it.
   */
  installAndLaunchDriver(): Promise<boolean>;
  /** Whether it is this user's driver service that a call would reach now. */
  isOwnDriver(): Promise<boolean>;
  /** Ends every driver service. False when one lives on. */
  killIotProcess(): Promise<boolean>;

  /**
   * Asks one of the cloud's servers, and no others. It keeps the cookies that come with `withCredentials`. Rejects
   * when there is no whole answer.
   */
  askCloud(request: CloudRequest): Promise<CloudAnswer>;

  // The system's safe place for this user's secrets. Each call rejects where there is none.

  /** Without a password for a place that is locked, where the system can tell it so. */
  hasSecret(entry: string): Promise<boolean>;
  getSecret(entry: string): Promise<string | undefined>;
  setSecret(entry: string, secret: string): Promise<void>;
  deleteSecret(entry: string): Promise<void>;
}

export interface CloudRequest {
  url: string;
  /** in base 64; sent by POST */
  body?: string;
  headers?: Record<string, string>;
  withCredentials?: boolean;
  /** ms for the whole answer */
  timeout?: number;
  /** ms without a byte */
  stallTimeout?: number;
  /** bytes beyond which an answer is refused */
  largestSize?: number;
}

export interface CloudAnswer {
  status: number;
  /** in base 64 */
  body: string;
}

/** A newer driver service that comes along with an update of the program. */
export interface DriverPackage {
  /** on the update server */
  path: string;
  serverVersion: string;
}

export type DriverFault = 'port taken' | 'keeps ending';

/** Nothing in a browser. */
export const desktopShell = () => (globalThis as { desktopShell?: DesktopShell }).desktopShell;
