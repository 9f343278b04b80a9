import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import type { Readable, Writable } from 'node:stream';
import { setTimeout as pause } from 'node:timers/promises';
import type { Display, HostWindow, Place, Rectangle, WindowEvents } from '../host';
import type { Picture } from '../linux/picture';
import type { XWindow } from '../linux/x_desktop';
import { displayOf } from '../window_size';
import { DebuggingPipe } from './debugging_pipe';
import { setDefaultZoom } from './default_zoom';
import { PageSession } from './page_session';
import { windowArguments } from './window_arguments';

export interface ChromiumOptions {
  executable: string;
  /** the folder with the browser's own data: local storage lies there */
  profile: string;
  /** The system tells its window by it from those of other programs. */
  systemName: string;
  /** on an X desktop: takes the new window's frame off */
  takeWindow?: () => Promise<XWindow>;
  /** in the pixels of the screen */
  pointer?: () => Promise<Place>;
  extraArguments: string[];
}

interface ScreenInfo {
  left: number;
  top: number;
  width: number;
  height: number;
  availLeft: number;
  availTop: number;
  availWidth: number;
  availHeight: number;
  devicePixelRatio: number;
  isPrimary: boolean;
}

type WindowState = 'normal' | 'minimized' | 'maximized' | 'fullscreen';

interface Bounds {
  left: number;
  top: number;
  width: number;
  height: number;
  windowState: WindowState;
}

/** Taskbars and window lists scale the one that comes next to theirs. Each costs the start a few ms. */
const iconSizes = [16, 32, 64];
const longestWindow = 10_000;
const longestEnd = 3000;
const longestFarewell = 500;
/** Less than this moves nothing in the window by a whole pixel. */
const leastZoomStep = 0.001;

/** A window of the installed browser that shows nothing but the page. It ends with this process. */
export class ChromiumWindow implements HostWindow {
  private developerTools: string | undefined;
  private wasMaximized = false;
  /** The last thing that was asked of its size. */
  private isToBeMaximized = false;
  private isReloading = false;

  private constructor(
    private readonly browser: ChildProcess,
    private readonly ended: Promise<unknown>,
    private readonly pipe: DebuggingPipe,
    private readonly page: PageSession,
    private readonly windowId: number,
    private readonly xWindow: XWindow | undefined,
    private readonly pointerOnScreen: ChromiumOptions['pointer'],
  ) {
    pipe.on<{ targetId: string }>('Target.targetDestroyed', ({ targetId }) => {
      if (targetId === this.developerTools) this.developerTools = undefined;
      // What is left over, such as the developer tools, must not keep the browser alive.
      if (targetId === page.targetId) void this.close();
    });
  }

  static async open(options: ChromiumOptions, events: WindowEvents): Promise<ChromiumWindow> {
    const browser = spawn(options.executable, windowArguments(options), {
      stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
    });
    const ended = once(browser, 'exit').catch(() => {});
    void ended.then(() => events.closed());
    const pipe = new DebuggingPipe(browser.stdio[3] as Writable, browser.stdio[4] as Readable);

    const windowTaken = options.takeWindow?.();
    const page = await PageSession.attach(pipe, events);
    // Without a window manager nobody tells of new windows. There is no frame to take off either.
    const xWindow = await Promise.race([windowTaken, pause(longestWindow, undefined, { ref: false })]);
    const { windowId } = await pipe.call<{ windowId: number }>('Browser.getWindowForTarget', {
      targetId: page.targetId,
    });
    const window = new ChromiumWindow(browser, ended, pipe, page, windowId, xWindow, options.pointer);
    pipe.on<{ navigationType: string }>('Page.frameStartedNavigating', ({ navigationType }) => {
      window.isReloading = navigationType.startsWith('reload');
    });
    pipe.on('Page.frameNavigated', () => {
      window.isReloading = false;
    });
    pipe.on<{ type: string }>('Page.javascriptDialogOpening', ({ type }) => {
      if (type !== 'beforeunload') return;
      // The browser's own keys reload a page that did not get them: nobody wants to end the program by that.
      const isClosing = !window.isReloading;
      window.isReloading = false;
      window.stayOpen().then(
        () => isClosing && events.closing(),
        () => {},
      );
    });
    return window;
  }

  /** Gives a picture's pixels in this size. Only while no page is loaded. */
  async drawPicture(path: string, size: number): Promise<Picture> {
    const address = `data:image/png;base64,${readFileSync(path, 'base64')}`;
    const pixels = await this.page.evaluate<number[]>(`(${drawing})(${JSON.stringify(address)}, ${size})`);
    return { size, pixels };
  }

  /** Only while no page is loaded, too. */
  async setIcon(path: string): Promise<void> {
    const { xWindow } = this;
    if (xWindow) xWindow.setIcon(await Promise.all(iconSizes.map((size) => this.drawPicture(path, size))));
  }

  load = (address: string, script: string) => this.page.load(address, script);
  setScript = (script: string) => this.page.setScript(script);
  run = (code: string) => this.page.run(code);

  async reload(): Promise<void> {
    await this.page.call('Page.reload');
  }

  async repaint(): Promise<void> {
    await this.run(`{
      const { style } = document.documentElement;
      style.transform = 'translateZ(0)';
      requestAnimationFrame(() => style.removeProperty('transform'));
    }`);
  }

  async setZoomFactor(factor: number): Promise<void> {
    const { scaleFactor } = displayOf(await this.bounds(), await this.displays());
    const current = (await this.page.evaluate<number>('devicePixelRatio')) / scaleFactor;
    if (Math.abs(current - factor) >= leastZoomStep) await setDefaultZoom(this.pipe, factor);
  }

  async toggleDeveloperTools(): Promise<void> {
    if (this.developerTools) {
      await this.pipe.call('Target.closeTarget', { targetId: this.developerTools });
      return;
    }
    const { targetId } = this.page;
    const opened = await this.pipe.call<{ targetId: string }>('Target.openDevTools', { targetId });
    this.developerTools = opened.targetId;
  }

  async displays(): Promise<Display[]> {
    const answer = await this.page.call<{ screenInfos: ScreenInfo[] }>('Emulation.getScreenInfos');
    return answer.screenInfos.map(readDisplay);
  }

  async bounds(): Promise<Rectangle> {
    const { left, top, width, height } = await this.readBounds();
    return { x: left, y: top, width, height };
  }
  setBounds = ({ x, y, width, height }: Rectangle) => this.writeBounds({ left: x, top: y, width, height });
  async pointer(): Promise<Place> {
    if (!this.pointerOnScreen) throw new Error('This system does not tell where the pointer is.');
    const { x, y } = await this.pointerOnScreen();
    const { scaleFactor } = displayOf(await this.bounds(), await this.displays());
    return { x: x / scaleFactor, y: y / scaleFactor };
  }
  isMaximized = async () => (await this.readBounds()).windowState === 'maximized';
  maximize = () => this.writeBounds({ windowState: 'maximized' });
  minimize = () => this.writeBounds({ windowState: 'minimized' });
  restore = () => this.writeBounds({ windowState: 'normal' });

  isVisible = () => this.xWindow?.isMapped ?? true;

  async show(): Promise<void> {
    const isBack = !this.isVisible();
    if (isBack) {
      const bounds = await this.bounds();
      this.isToBeMaximized = this.wasMaximized;
      this.xWindow!.map();
      // Window managers place a window anew. One that was maximised may come back so, and refuses.
      if (!this.wasMaximized) await this.setBounds(bounds).catch(() => {});
    } else if ((await this.readBounds()).windowState === 'minimized') await this.restore();
    await this.pipe.call('Target.activateTarget', { targetId: this.page.targetId });
    if (isBack) await this.stayMaximized();
  }

  async hide(): Promise<boolean> {
    if (this.isVisible()) this.wasMaximized = await this.isMaximized();
    this.xWindow?.unmap();
    return !!this.xWindow;
  }

  /** Some window managers forget it of a hidden window, and tell so a moment after it is back. */
  private async stayMaximized(): Promise<void> {
    // The user may restore it before that.
    for (let look = 0; look < 10 && this.isToBeMaximized; look += 1) {
      if (!(await this.isMaximized()) && this.isToBeMaximized) await this.maximize();
      await pause(50);
    }
  }

  async close(): Promise<void> {
    // The browser ends without a word to the page, which keeps then what its devices have not taken.
    const farewell = this.run(`dispatchEvent(new Event('pagehide'))`).catch(() => {});
    await Promise.race([farewell, pause(longestFarewell)]);
    // In this way the browser writes down what the page has just stored.
    this.pipe.call('Browser.close').catch(() => {});
    await Promise.race([this.ended, pause(longestEnd, undefined, { ref: false })]);
    this.browser.kill('SIGKILL');
    await this.ended;
  }

  /** Answers the browser's own question before it closes the window. */
  private async stayOpen(): Promise<void> {
    // Of a minimised window the browser would never take the veil away that it lays over the page meanwhile.
    if ((await this.readBounds()).windowState === 'minimized') await this.restore();
    await this.page.call('Page.handleJavaScriptDialog', { accept: false });
  }

  private async readBounds(): Promise<Bounds> {
    const { windowId } = this;
    return (await this.pipe.call<{ bounds: Bounds }>('Browser.getWindowBounds', { windowId })).bounds;
  }

  private async writeBounds(bounds: Partial<Bounds>): Promise<void> {
    this.isToBeMaximized = bounds.windowState === 'maximized';
    await this.pipe.call('Browser.setWindowBounds', { windowId: this.windowId, bounds });
  }
}

/** Text, since it runs in the browser. */
const drawing = `async (address, size) => {
  const image = new Image();
  image.src = address;
  await image.decode();
  const pencil = new OffscreenCanvas(size, size).getContext('2d');
  pencil.imageSmoothingQuality = 'high';
  pencil.drawImage(image, 0, 0, size, size);
  return Array.from(pencil.getImageData(0, 0, size, size).data);
}`;

function readDisplay(screen: ScreenInfo): Display {
  return {
    x: screen.left,
    y: screen.top,
    width: screen.width,
    height: screen.height,
    isPrimary: screen.isPrimary,
    scaleFactor: screen.devicePixelRatio,
    workArea: {
      x: screen.availLeft,
      y: screen.availTop,
      width: screen.availWidth,
      height: screen.availHeight,
    },
  };
}
