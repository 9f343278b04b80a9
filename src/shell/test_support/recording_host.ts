/*
 * Stands in for the desktop, so that the shell can be tested without a real window. Window
 * operations go through one `note` function that writes them to `done` and can make them fail,
 * while the page is a `node:vm` context in which the shell's script really runs. Loading and
 * reloading each make a new context, and calls from the page come back through the events given to
 * openWindow.
 */
import { createContext, runInContext } from 'node:vm';
import type { DesktopShell } from '../../app/shell/desktop_shell';
import type { DesktopHost, Display, HostWindow, Rectangle, TrayItem, WindowEvents } from '../host';

const fullHd: Display = {
  x: 0,
  y: 0,
  width: 1920,
  height: 1080,
  isPrimary: true,
  scaleFactor: 1.5,
  workArea: { x: 0, y: 30, width: 1920, height: 1050 },
};

/** A desktop that notes what it is asked. Its page is a document without anything but the shell's own script. */
export class RecordingHost implements DesktopHost {
  readonly done: unknown[][] = [];
  /**
   * Set by openWindow; a page can call the shell only after that.
   */
  events!: WindowEvents;
  hasTray = true;
  displays = [fullHd];
  menu: (TrayItem | undefined)[] = [];
  toolTip = '';
  /**
   * Set by the test: maximize and restore are noted but do not change it.
   */
  isMaximized = false;
  /** operations of the window that fail */
  broken: string[] = [];
  private isOpenAtLogin = false;
  private bounds: Rectangle = { x: 5, y: 5, width: 800, height: 600 };
  private context = createContext({});

  readonly loginItem = {
    isOpenAtLogin: () => this.isOpenAtLogin,
    setOpenAtLogin: (isOpen: boolean) => {
      this.isOpenAtLogin = isOpen;
    },
  };

  /** What the page's own modules would find. */
  get page(): DesktopShell {
    return runInContext('desktopShell', this.context);
  }

  /** Shows another document in the window, or in a frame of the page, and gives the shell that stands on it. */
  shellIn(origin: string, isFrame = false): unknown {
    // This context is not kept, so `page` and `run` still use the main document.
    const context = this.documentOf(origin, isFrame);
    runInContext(this.script, context);
    return runInContext('window.desktopShell', context);
  }

  names = () => this.done.map(([name]) => name);

  async openWindow(_: string, events: WindowEvents): Promise<HostWindow> {
    this.events = events;
    // The entry is written before the failure, so `done` also shows attempts that failed. What
    // follows an awaited note, such as storing new bounds, does not happen then.
    const note = async (name: string, ...values: unknown[]) => {
      this.done.push([name, ...values]);
      if (this.broken.includes(name)) throw new Error(`${name} is broken`);
    };
    const open = (origin: string) => {
      this.context = this.documentOf(origin, false);
      runInContext(this.script, this.context);
    };
    let origin = '';
    return {
      displays: async () => this.displays,
      load: async (address, script) => {
        await note('load', address);
        this.script = script;
        origin = new URL(address).origin;
        open(origin);
      },
      setScript: async (script) => {
        // Takes effect with the next document; the one that is open keeps what it has already run.
        this.script = script;
      },
      run: async (code) => void runInContext(code, this.context),
      bounds: async () => this.bounds,
      setBounds: async (bounds) => {
        await note('setBounds', bounds);
        this.bounds = bounds;
      },
      pointer: async () => ({ x: 0, y: 0 }),
      isMaximized: async () => this.isMaximized,
      isVisible: () => true,
      hide: async () => {
        await note('hide');
        return true;
      },
      close: async () => {
        await note('close');
        // Comes after the note, so a broken close rejects without telling that the window has
        // closed.
        events.closed();
      },
      reload: async () => {
        await note('reload');
        // Starts from an empty document at the same origin, so anything the old page had set is
        // gone.
        open(origin);
      },
      repaint: () => note('repaint'),
      setZoomFactor: (factor) => note('setZoomFactor', factor),
      toggleDeveloperTools: () => note('toggleDeveloperTools'),
      maximize: () => note('maximize'),
      minimize: () => note('minimize'),
      restore: () => note('restore'),
      show: () => note('show'),
    };
  }

  async createTray() {
    return {
      isInPlace: () => this.hasTray,
      setToolTip: (text: string) => {
        this.toolTip = text;
      },
      setMenu: (items: (TrayItem | undefined)[]) => {
        this.menu = items;
      },
      remove: () => void this.done.push(['remove tray']),
    };
  }

  openInBrowser(address: string): void {
    this.done.push(['openInBrowser', address]);
  }

  private script = '';

  private documentOf(origin: string, isFrame: boolean) {
    // Looks up `events` at the time of the call, not when the document is made.
    const callDesktopShell = (message: string) => this.events.called(message);
    const addEventListener = () => {};
    const navigation = { addEventListener };
    const context = createContext({ location: { origin }, callDesktopShell, addEventListener, navigation });
    // In a frame `top` is another object than `window`, which is how a script can tell that it is
    // not the main page.
    runInContext(`window = globalThis; top = ${isFrame ? '{}' : 'window'}`, context);
    return context;
  }
}
