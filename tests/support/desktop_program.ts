import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { chmod, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { connect, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { DebuggingPipe } from '../../src/shell/chromium/debugging_pipe';
import type { VirtualDesktop } from './virtual_desktop';

const checkout = fileURLToPath(new URL('../..', import.meta.url));

export interface ProgramCopy {
  /** the folder of the program */
  root: string;
  /** settings of its build */
  env: Record<string, string>;
}

export interface WindowState {
  left: number;
  top: number;
  width: number;
  height: number;
  windowState: 'normal' | 'minimized' | 'maximized' | 'fullscreen';
}

/** The desktop program, started by its one command with folders and ports of its own. */
export class DesktopProgram {
  private page!: (method: string, params?: Record<string, unknown>) => Promise<Record<string, unknown>>;
  private windowState!: () => Promise<{ bounds: WindowState }>;
  private readonly running: Running[] = [];

  private constructor(
    readonly desktop: VirtualDesktop,
    /** Everything that the program writes lies in here. */
    readonly folder: string,
    readonly pagePort: number,
    readonly driverPort: number,
    private readonly copy: ProgramCopy,
  ) {}

  static async create(
    desktop: VirtualDesktop,
    copy: ProgramCopy = { root: checkout, env: {} },
  ): Promise<DesktopProgram> {
    const folder = await mkdtemp(join(tmpdir(), 'desktop-program-'));
    const browser = join(folder, 'browser');
    const observer = join(checkout, 'tests/support/observed_browser.mjs');
    await writeFile(browser, `#!/bin/sh\nexec '${process.execPath}' '${observer}' "$@"\n`);
    // Addresses that the program opens in the user's browser end up in a file.
    await writeFile(join(folder, 'xdg-open'), `#!/bin/sh\necho "$1" >> '${folder}/opened'\n`);
    for (const script of [browser, join(folder, 'xdg-open')]) await chmod(script, 0o755);
    return new DesktopProgram(desktop, folder, await freePort(), await freePort(), copy);
  }

  /** Runs the command. A first start has its window on the screen when `untilVisible` resolves. */
  start(...options: string[]): Running {
    const data = join(this.folder, 'data');
    const ports = ['--page-port', `${this.pagePort}`, '--driver-port', `${this.driverPort}`];
    const command = ['scripts/run.mjs', 'desktop', '--data', data, ...ports, ...options];
    const child = spawn(process.execPath, command, {
      cwd: this.copy.root,
      stdio: ['ignore', 'pipe', 'pipe'],
      env: {
        ...process.env,
        ...this.desktop.env,
        ...this.copy.env,
        PATH: `${this.folder}:${process.env['PATH']}`,
        HOME: this.folder,
        XDG_CONFIG_HOME: join(this.folder, 'config'),
        CHROMIUM: join(this.folder, 'browser'),
        REAL_CHROMIUM: process.env['CHROMIUM'] ?? '/usr/bin/chromium',
        TEST_SOCKET: join(this.folder, 'socket'),
      },
    });
    let output = '';
    for (const stream of [child.stdout, child.stderr])
      stream.on('data', (piece) => {
        output += piece;
      });
    // Not 'close': a program that starts anew by itself goes on with the same output.
    const ended = once(child, 'exit').then(([code]) => code as number | null);
    const running = { ended, output: () => output, kill: (signal: NodeJS.Signals) => child.kill(signal) };
    this.running.push(running);
    return running;
  }

  /** Lets the test ask the program's page and window. */
  async observe(): Promise<void> {
    // From the beginning each time: a program that starts anew leaves its former browser answering for a moment.
    const { pipe, targetId } = await retry(async () => {
      const socket = await connectTo(join(this.folder, 'socket'));
      const pipe = new DebuggingPipe(socket, socket);
      const { targetInfos } = await pipe.call<{ targetInfos: Target[] }>('Target.getTargets');
      return { pipe, targetId: targetInfos.find(({ url }) => url.startsWith(this.address))!.targetId };
    });
    const { sessionId } = await pipe.call<{ sessionId: string }>('Target.attachToTarget', {
      targetId,
      flatten: true,
    });
    this.page = (method, params) => pipe.call(method, params, sessionId);
    this.windowState = () => pipe.call('Browser.getWindowForTarget', { targetId });
  }

  get address(): string {
    return `http://127.0.0.1:${this.pagePort}/`;
  }

  /** Runs it in the page, and waits for what it promises. */
  async run<Result>(code: string): Promise<Result> {
    const answer = (await this.page('Runtime.evaluate', {
      expression: code,
      awaitPromise: true,
      returnByValue: true,
    })) as { result: { value: Result }; exceptionDetails?: { exception: { description: string } } };
    if (answer.exceptionDetails) throw new Error(answer.exceptionDetails.exception.description);
    return answer.result.value;
  }

  /** As the browser does it by its own keys. */
  async reloadPage(): Promise<void> {
    await this.page('Page.reload');
  }

  async crashPage(): Promise<void> {
    // It never answers.
    void this.page('Page.crash').catch(() => {});
  }

  async picture(): Promise<Buffer> {
    const { data } = (await this.page('Page.captureScreenshot')) as { data: string };
    return Buffer.from(data, 'base64');
  }

  async window(): Promise<WindowState> {
    return (await this.windowState()).bounds;
  }

  /** Where the middle of an element is on the screen, as soon as it is there and stands still. */
  async placeOf(selector: string): Promise<[x: number, y: number]> {
    let lastPlace = '';
    return retry(async () => {
      const { left, top, width } = await this.window();
      const found = await this.run<{ pageWidth: number; place: [x: number, y: number] }>(`(() => {
        const { x, y, width, height } = document.querySelector(${JSON.stringify(selector)}).getBoundingClientRect();
        const place = [x + width / 2, y + height / 2].map((length) => length * devicePixelRatio);
        return { pageWidth: innerWidth * devicePixelRatio, place };
      })()`);
      const fillsWindow = Math.abs(found.pageWidth - width) <= 2;
      const standsStill = lastPlace === `${found.place}`;
      lastPlace = `${found.place}`;
      if (!fillsWindow || !standsStill) throw new Error(`${selector} is still moving`);
      return [left + found.place[0], top + found.place[1]];
    }, 15_000);
  }

  async click(selector: string): Promise<void> {
    await this.desktop.click(...(await this.placeOf(selector)));
  }

  /** The addresses that were opened in the user's browser. */
  async openedAddresses(): Promise<string[]> {
    const list = await readFile(join(this.folder, 'opened'), 'utf8').catch(() => '');
    return list.split('\n').filter(Boolean);
  }

  /** The names of the processes that came from this program, whoever started them and whatever they call themselves. */
  async processes(): Promise<string[]> {
    return [...(await this.ownProcesses()).values()];
  }

  private async ownProcesses(): Promise<Map<number, string>> {
    const ids = (await readdir('/proc')).filter((name) => /^\d+$/.test(name));
    const read = (id: string, file: string) => readFile(`/proc/${id}/${file}`, 'utf8').catch(() => '');
    const own = await Promise.all(
      ids.map(async (id): Promise<[number, string]> => {
        const isOwn = (await read(id, 'environ')).includes(this.folder);
        return [Number(id), isOwn ? (await read(id, 'comm')).trim() : ''];
      }),
    );
    return new Map(own.filter(([, name]) => name));
  }

  async end(): Promise<void> {
    for (const { kill, ended } of this.running) {
      kill('SIGTERM');
      await ended;
    }
    for (const id of (await this.ownProcesses()).keys()) {
      try {
        process.kill(id);
      } catch {
        // It has ended by itself.
      }
    }
    await rm(this.folder, { recursive: true, force: true, maxRetries: 10 });
  }
}

interface Target {
  targetId: string;
  url: string;
}

export interface Running {
  ended: Promise<number | null>;
  output(): string;
  kill(signal: NodeJS.Signals): void;
}

async function retry<Result>(attempt: () => Promise<Result>, time = 100_000): Promise<Result> {
  const giveUp = Date.now() + time;
  while (true) {
    try {
      return await attempt();
    } catch (error) {
      if (Date.now() > giveUp) throw error;
      await new Promise((done) => setTimeout(done, 200));
    }
  }
}

async function connectTo(path: string) {
  const socket = connect(path);
  await once(socket, 'connect');
  return socket;
}

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as { port: number };
  server.close();
  return port;
}
