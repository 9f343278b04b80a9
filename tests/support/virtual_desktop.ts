import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import type { Readable } from 'node:stream';
import { setTimeout as pause } from 'node:timers/promises';
import x11, { type XClient, type XDisplay } from 'x11';

/** A desktop of a test's own: a display that nobody sees, with a window manager and a session bus. */
export interface VirtualDesktop {
  /** what a program needs to be on this desktop */
  env: Record<string, string>;
  /** The pointer takes the button down at the first place, and moves to each further one before it lets go. */
  drag(...places: [x: number, y: number][]): Promise<void>;
  /** The same while the window manager is busy: windows move only after the pointer has let go. */
  dragPastBusyManager(...places: [x: number, y: number][]): Promise<void>;
  click(x: number, y: number): Promise<void>;
  /** The thumb button that leads back in a browser. */
  clickBack(x: number, y: number): Promise<void>;
  /** Presses the keys at once. */
  press(...keys: (keyof typeof keyCodes)[]): Promise<void>;
  /** Asks for a frame around the one window, as a browser may do when the desktop's theme changes. */
  askForFrame(): Promise<void>;
  hasFrame(): Promise<boolean>;
  /** of the windows that the desktop knows, also of minimised ones */
  titles(): Promise<string[]>;
  close(): Promise<void>;
}

export const desktopSize = { width: 1920, height: 1080 };

/** of the keyboard that a new display has */
const keyCodes = { Control: 37, R: 27, Alt: 64, F4: 70, F5: 71, F11: 95 };

const keyDown = 2;
const keyUp = 3;
const buttonDown = 4;
const buttonUp = 5;
const motion = 6;

export async function openVirtualDesktop(): Promise<VirtualDesktop> {
  const screen = `${desktopSize.width}x${desktopSize.height}x24`;
  const server = runTied('Xvfb', '-displayfd', '3', '-screen', '0', screen, '-nolisten', 'tcp');
  const display = `:${await firstLine(server, server.stdio[3] as Readable)}`;
  const bus = runTied('dbus-daemon', '--session', '--nofork', '--print-address');
  const busAddress = await firstLine(bus, bus.stdout!);
  // On this desktop, as on most others, the browser has a mind of its own about frames.
  const env = { DISPLAY: display, DBUS_SESSION_BUS_ADDRESS: busAddress, XDG_CURRENT_DESKTOP: 'XFCE' };
  const manager = spawn('openbox', { stdio: 'ignore', env: { ...process.env, ...env } });
  manager.unref();

  const { client, screen: screens } = await connect(display);
  const { root } = screens[0]!;
  const input = await new Promise<InputControl>((resolve, reject) =>
    client.require<InputControl>('xtest', (error, control) => (error ? reject(error) : resolve(control))),
  );
  const moveTo = async ([x, y]: [number, number]) => {
    input.FakeInput(motion, 0, 0, root, Math.round(x), Math.round(y));
    await pause(50);
  };

  async function drag(...places: [x: number, y: number][]): Promise<void> {
    const [start, ...way] = places;
    await moveTo(start!);
    input.FakeInput(buttonDown, 1, 0, root, 0, 0);
    for (const place of way) await moveTo(place);
    input.FakeInput(buttonUp, 1, 0, root, 0, 0);
  }
  async function dragPastBusyManager(...[start, ...way]: [x: number, y: number][]): Promise<void> {
    await moveTo(start!);
    input.FakeInput(buttonDown, 1, 0, root, 0, 0);
    // It passes the press on to the window.
    await pause(500);
    manager.kill('SIGSTOP');
    for (const place of way) {
      await moveTo(place);
      await pause(300);
    }
    input.FakeInput(buttonUp, 1, 0, root, 0, 0);
    await pause(300);
    manager.kill('SIGCONT');
  }
  async function press(...keys: (keyof typeof keyCodes)[]): Promise<void> {
    for (const key of keys) input.FakeInput(keyDown, keyCodes[key], 0, root, 0, 0);
    await pause(90);
    for (const key of keys.reverse()) input.FakeInput(keyUp, keyCodes[key], 0, root, 0, 0);
  }
  async function clickBack(x: number, y: number): Promise<void> {
    await moveTo([x, y]);
    for (const type of [buttonDown, buttonUp]) input.FakeInput(type, 8, 0, root, 0, 0);
  }
  async function windows(): Promise<number[]> {
    const list = await read(client, root, '_NET_CLIENT_LIST');
    return Array.from({ length: list.length / 4 }, (_, at) => list.readUInt32LE(at * 4));
  }
  return {
    env,
    async askForFrame() {
      const name = await nameOf(client, frameHints);
      const wish = Buffer.from(new Uint32Array([2, 0, 1, 0, 0]).buffer);
      for (const window of await windows()) client.ChangeProperty(0, window, name, name, 32, wish);
    },
    async hasFrame() {
      const [window] = await windows();
      const [, , decorations] = new Uint32Array(
        new Uint8Array(await read(client, window!, frameHints)).buffer,
      );
      return decorations !== 0;
    },
    press,
    clickBack,
    drag,
    dragPastBusyManager,
    click: (x, y) => drag([x, y]),
    async titles() {
      const titles = (await windows()).map((window) => read(client, window, '_NET_WM_NAME'));
      return (await Promise.all(titles)).map(String);
    },
    async close() {
      client.terminate();
      // What else is on the desktop ends with it.
      for (const program of [bus, server]) await end(program);
    },
  };
}

interface InputControl {
  FakeInput(type: number, button: number, delay: number, window: number, x: number, y: number): void;
}

const frameHints = '_MOTIF_WM_HINTS';

const nameOf = (client: XClient, text: string): Promise<number> =>
  new Promise((resolve) => client.InternAtom(false, text, (_, name) => resolve(name)));

async function read(client: XClient, window: number, property: string): Promise<Buffer> {
  const name = await nameOf(client, property);
  return new Promise((resolve) =>
    client.GetProperty(0, window, name, 0, 0, 1000, (error, value) =>
      resolve(error ? Buffer.alloc(0) : value.data),
    ),
  );
}

/** Runs a program that ends when its input is closed, and so even with a test run that is killed. */
function runTied(...command: string[]): ChildProcess {
  return spawn('sh', ['-c', '"$@" & cat; kill $!; wait', 'sh', ...command], {
    stdio: ['pipe', 'pipe', 'ignore', 'pipe'],
  });
}

async function firstLine(program: ChildProcess, output: Readable): Promise<string> {
  const failed = once(program, 'exit').then(() => {
    throw new Error(`${program.spawnfile} has ended`);
  });
  const line = once(output, 'data').then(([text]) => String(text).trim());
  failed.catch(() => {});
  return Promise.race([line, failed]);
}

function connect(display: string): Promise<XDisplay> {
  return new Promise((resolve, reject) => {
    const client = x11.createClient({ display }, (error, connected) =>
      error ? reject(error) : resolve(connected),
    );
    client.on('error', () => {});
  });
}

async function end(program: ChildProcess): Promise<void> {
  const ended = once(program, 'exit');
  program.stdin!.end();
  await ended;
}
