import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { readFileSync } from 'node:fs';
import type { Readable, Writable } from 'node:stream';
import type { Display, HostWindow, Rectangle, WindowEvents } from '../host';
import type { Picture } from '../linux/tray_on_bus';
import type { XWindow } from '../linux/x_desktop';
import { displayOf } from '../window_size';
import { DebuggingPipe } from './debugging_pipe';
import { setDefaultZoom } from './default_zoom';
import { windowArguments } from './window_arguments';

export interface ChromiumOptions {
  executable: string;
  /** the folder with the browser's own data: local storage lies there */
  profile: string;
  /** on an X desktop: takes the new window's frame off */
  takeWindow?: () => Promise<XWindow>;
  extraArguments: string[];
}

interface Target {
  targetId: string;
  type: string;
  url: string;
}

interface Context {
  id: number;
  origin: string;
  auxData: { isDefault: boolean; frameId: string };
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

export interface ChromiumWindow extends HostWindow {
  /** Gives a picture's pixels in this size. Only while no page is loaded. */
  drawPicture(path: string, size: number): Promise<Picture>;
}

/** The page calls the shell by this name. Its own script takes it away again. */
export const BINDING = 'callDesktopShell';

/** Settings and developer tools, which the program opens itself. */
const ownPages = /^(chrome:\/\/settings|devtools:)/;
const longestEnd = 3000;
/** Less than this moves nothing in the window by a whole pixel. */
const leastZoomStep = 0.001;

/** A window of the installed browser that shows nothing but the page. It ends with this process. */
export async function openChromiumWindow(
  options: ChromiumOptions,
  events: WindowEvents,
): Promise<ChromiumWindow> {
  const browser = spawn(options.executable, windowArguments(options), {
    stdio: ['ignore', 'ignore', 'ignore', 'pipe', 'pipe'],
  });
  const ended = once(browser, 'exit').catch(() => {});
  void ended.then(() => events.closed());
  const pipe = new DebuggingPipe(browser.stdio[3] as Writable, browser.stdio[4] as Readable);

  const [{ targetId }, xWindow] = await Promise.all([firstPage(pipe), options.takeWindow?.()]);
  const { sessionId } = await pipe.call<{ sessionId: string }>('Target.attachToTarget', {
    targetId,
    flatten: true,
  });
  const page: Call = (method, params) => pipe.call(method, params, sessionId);
  const { windowId } = await pipe.call<{ windowId: number }>('Browser.getWindowForTarget', { targetId });

  let origin = '';
  let context: number | undefined;
  let script: string | undefined;
  let developerTools: string | undefined;

  pipe.on<{ context: Context }>('Runtime.executionContextCreated', ({ context: created }) => {
    const { isDefault, frameId } = created.auxData;
    if (isDefault && frameId === targetId) context = created.origin === origin ? created.id : undefined;
  });
  pipe.on('Runtime.executionContextsCleared', () => {
    context = undefined;
  });
  pipe.on<{ payload: string; executionContextId: number }>('Runtime.bindingCalled', (call) => {
    // Frames and other sites find the same function, but nobody listens to them.
    if (call.executionContextId === context) events.called(call.payload);
  });
  pipe.on<{ name: string }>('Page.lifecycleEvent', ({ name }) => {
    if (name === 'firstContentfulPaint' && context !== undefined) events.painted();
  });
  pipe.on('Inspector.targetCrashed', () => events.crashed());
  pipe.on<{ url: string }>('Page.windowOpen', ({ url }) => events.left(url));
  pipe.on<{ targetInfo: Target }>('Target.targetCreated', ({ targetInfo }) => {
    // The browser would open a window for a link, for a file that is dropped, and for its own keys.
    const isForeign = targetInfo.type === 'page' && !ownPages.test(targetInfo.url);
    if (isForeign && targetInfo.targetId !== targetId) void close(targetInfo.targetId);
  });
  pipe.on<{ targetId: string }>('Target.targetDestroyed', (gone) => {
    if (gone.targetId === developerTools) developerTools = undefined;
    // Windows that are left over, such as the developer tools, must not keep the browser alive.
    if (gone.targetId === targetId) void pipe.call('Browser.close').catch(() => {});
  });
  pipe.on<{ requestId: string; frameId: string; request: { url: string } }>(
    'Fetch.requestPaused',
    ({ requestId, frameId, request }) => {
      const isLeaving = frameId === targetId && new URL(request.url).origin !== origin;
      if (isLeaving) events.left(request.url);
      const answer = isLeaving ? 'Fetch.failRequest' : 'Fetch.continueRequest';
      void page(answer, { requestId, ...(isLeaving && { errorReason: 'Aborted' }) }).catch(() => {});
    },
  );

  const close = (target: string) => pipe.call('Target.closeTarget', { targetId: target }).catch(() => {});
  const setState = (windowState: string) =>
    pipe.call('Browser.setWindowBounds', { windowId, bounds: { windowState } });
  const getBounds = async () => {
    const answer = await pipe.call<{
      bounds: { left: number; top: number; width: number; height: number; windowState: string };
    }>('Browser.getWindowBounds', { windowId });
    return answer.bounds;
  };

  await Promise.all([
    pipe.call('Target.setDiscoverTargets', { discover: true }),
    page('Page.enable'),
    page('Page.setLifecycleEventsEnabled', { enabled: true }),
    page('Runtime.enable'),
    page('Runtime.addBinding', { name: BINDING }),
    page('Inspector.enable'),
    page('Fetch.enable', { patterns: [{ resourceType: 'Document' }] }),
  ]);
  await untilEmptyPage(page);

  const window: ChromiumWindow = {
    async drawPicture(path, size) {
      const picture = `data:image/png;base64,${readFileSync(path, 'base64')}`;
      const { result } = await page<{ result: { value: number[] } }>('Runtime.evaluate', {
        expression: `(${drawing})(${JSON.stringify(picture)}, ${size})`,
        awaitPromise: true,
        returnByValue: true,
      });
      return { size, pixels: result.value };
    },
    async displays() {
      const { screenInfos } = await page<{ screenInfos: ScreenInfo[] }>('Emulation.getScreenInfos');
      return screenInfos.map(readDisplay);
    },

    async load(address, newScript) {
      origin = new URL(address).origin;
      await window.setScript(newScript);
      await page('Page.navigate', { url: address });
    },
    async setScript(source) {
      const before = script;
      const added = await page<{ identifier: string }>('Page.addScriptToEvaluateOnNewDocument', { source });
      script = added.identifier;
      if (before) await page('Page.removeScriptToEvaluateOnNewDocument', { identifier: before });
    },
    async reload() {
      await page('Page.reload');
    },
    async repaint() {
      await window.run(
        'document.documentElement.style.transform = "translateZ(0)"; requestAnimationFrame(() => document.documentElement.style.removeProperty("transform"))',
      );
    },
    async run(code) {
      if (context !== undefined) await page('Runtime.evaluate', { expression: code, contextId: context });
    },
    async setZoomFactor(factor) {
      const { scaleFactor } = displayOf(await window.bounds(), await window.displays());
      const { result } = await page<{ result: { value: number } }>('Runtime.evaluate', {
        expression: 'devicePixelRatio',
      });
      const isThere = Math.abs(result.value / scaleFactor - factor) < leastZoomStep;
      if (!isThere) await setDefaultZoom(pipe, factor);
    },
    async toggleDeveloperTools() {
      if (developerTools) {
        await close(developerTools);
        return;
      }
      const opened = await pipe.call<{ targetId: string }>('Target.openDevTools', { targetId });
      developerTools = opened.targetId;
    },

    async bounds() {
      const { left, top, width, height } = await getBounds();
      return { x: left, y: top, width, height };
    },
    async setBounds({ x, y, width, height }: Rectangle) {
      await pipe.call('Browser.setWindowBounds', { windowId, bounds: { left: x, top: y, width, height } });
    },
    isMaximized: async () => (await getBounds()).windowState === 'maximized',
    maximize: async () => void (await setState('maximized')),
    minimize: async () => void (await setState('minimized')),
    restore: async () => void (await setState('normal')),

    isVisible: () => xWindow?.isMapped ?? true,
    async show() {
      if (xWindow && !xWindow.isMapped) {
        const bounds = await window.bounds();
        xWindow.map();
        await window.setBounds(bounds).catch(() => {});
      } else if ((await getBounds()).windowState === 'minimized') await setState('normal');
      await pipe.call('Target.activateTarget', { targetId });
    },
    async hide() {
      xWindow?.unmap();
      return !!xWindow;
    },
    async close() {
      // In this way it writes down what the page has just stored.
      await Promise.race([pipe.call('Browser.close').then(() => ended), ended, pause(longestEnd)]).catch(
        () => {},
      );
      if (browser.exitCode === null && browser.signalCode === null) browser.kill('SIGKILL');
      await ended;
    },
  };
  return window;
}

type Call = <Result>(method: string, params?: Record<string, unknown>) => Promise<Result>;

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

const pause = (time: number) => new Promise<void>((done) => setTimeout(done, time).unref());

/** The window begins with another document, which takes what runs in it along when it goes. */
async function untilEmptyPage(page: Call): Promise<void> {
  const expression = 'location.protocol === "data:" && document.readyState === "complete"';
  while (true) {
    const answer = await page<{ result: { value: boolean } }>('Runtime.evaluate', { expression }).catch(
      (error: Error) => {
        if (!error.message.includes('context')) throw error;
      },
    );
    if (answer?.result.value) return;
    await new Promise((done) => setTimeout(done, 20));
  }
}

async function firstPage(pipe: DebuggingPipe): Promise<Target> {
  while (true) {
    const { targetInfos } = await pipe.call<{ targetInfos: Target[] }>('Target.getTargets');
    const page = targetInfos.find(({ type }) => type === 'page');
    if (page) return page;
    await new Promise((done) => setTimeout(done, 20));
  }
}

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
