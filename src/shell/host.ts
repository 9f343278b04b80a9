/** In the pixels that windows are placed in. */
export interface Place {
  x: number;
  y: number;
}

export interface Rectangle extends Place {
  width: number;
  height: number;
}

export interface Display extends Rectangle {
  isPrimary: boolean;
  scaleFactor: number;
  /** the room for windows */
  workArea: Rectangle;
}

export interface WindowEvents {
  /** The page has been painted for the first time. */
  painted(): void;
  /** The page has crashed: its window shows nothing any more. */
  crashed(): void;
  /** The page wants to leave for another address, or to open one in a window of its own. */
  left(address: string): void;
  /** The user closes the window in a way of the system's own. It stays open until it is told to close. */
  closing(): void;
  closed(): void;
  /** The page's own address calls; nobody else is heard. */
  called(message: string): void;
}

export interface HostWindow {
  displays(): Promise<Display[]>;
  /** Goes to the address. The script runs in its document alone, before the page's own ones. */
  load(address: string, script: string): Promise<void>;
  /** From now on reloads get this script. */
  setScript(script: string): Promise<void>;
  reload(): Promise<void>;
  repaint(): Promise<void>;
  /** Runs it in the page's own document. */
  run(code: string): Promise<void>;
  setZoomFactor(factor: number): Promise<void>;
  toggleDeveloperTools(): Promise<void>;

  bounds(): Promise<Rectangle>;
  setBounds(bounds: Rectangle): Promise<void>;
  /**
   * Where the pointer is on the screen. A page cannot tell it while its window moves: it counts from where the window
   * was sent, and a busy window manager has not brought it there yet.
   */
  pointer(): Promise<Place>;
  isMaximized(): Promise<boolean>;
  maximize(): Promise<void>;
  minimize(): Promise<void>;
  /** From maximised or minimised to its usual size. */
  restore(): Promise<void>;
  isVisible(): boolean;
  /** In front of all others. */
  show(): Promise<void>;
  /** False when this system cannot hide a window. */
  hide(): Promise<boolean>;
  close(): Promise<void>;
}

export interface TrayItem {
  label: string;
  choose(): void;
}

export interface HostTray {
  /** The desktop shows it: a tray may come and go. */
  isInPlace(): boolean;
  setToolTip(text: string): void;
  /** A nothing among the items is a separator. */
  setMenu(items: (TrayItem | undefined)[]): void;
  remove(): void;
}

export interface LoginItem {
  isOpenAtLogin(): boolean;
  setOpenAtLogin(isOpen: boolean): void;
}

/** All that the desktop program asks of the system it runs on. */
export interface DesktopHost {
  /** It is not seen before it is shown. `icon` is the path of a picture, for the taskbar. */
  openWindow(icon: string, events: WindowEvents): Promise<HostWindow>;
  /** Nothing where the system has no trays for this host. */
  createTray(icon: string, click: () => void): Promise<HostTray | undefined>;
  /** Nothing where the host cannot have itself started at login. */
  loginItem?: LoginItem;
  openInBrowser(address: string): void;
}
