import { type ChildProcess, spawn } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, readFile, rm, writeFile } from 'node:fs/promises';
import { createServer, request, type Server } from 'node:http';
import { type AddressInfo, connect, type Socket } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';

/** What has to be installed. */
export const programs = { Firefox: 'firefox-esr', WebKit: 'WebKitWebDriver' };
type Place = [x: number, y: number];

/** A browser as its makers deliver it, with as much of its driver as a road through the program needs. */
export interface OtherBrowser {
  open(address: string): Promise<void>;
  /** Runs a function in the page. What goes in and comes out is plain data. */
  run<Result, Args extends unknown[]>(work: (...args: Args) => Result, ...args: Args): Promise<Result>;
  /** The button goes down at the first place and up at the last. */
  drag(...places: Place[]): Promise<void>;
  type(text: string): Promise<void>;
  close(): Promise<void>;
}

interface Driver {
  /** Both speak the same commands: one knows them by name, the other by address. */
  send(name: string, path: string, parameters: object): Promise<unknown>;
  close(): Promise<void>;
}

export interface Network {
  /** Where the driver service is that the page asks for at the one port where users have it. */
  servicePort: number;
  /** What cannot be fetched. */
  broken?: RegExp;
}

export async function startOtherBrowser(
  name: keyof typeof programs,
  network: Network,
  env: Record<string, string>,
): Promise<OtherBrowser> {
  const home = await mkdtemp(join(tmpdir(), 'browser-'));
  const proxy = createServer((call, answer) => {
    const { host, port, pathname, search } = new URL(call.url!);
    if (network.broken?.test(pathname)) return answer.destroy();
    const target = host === '127.0.0.1:3814' ? network.servicePort : port;
    const { method, headers } = call;
    const onward = request({ host: '127.0.0.1', port: target, path: pathname + search, method, headers });
    onward.on('response', (response) => {
      answer.writeHead(response.statusCode!, response.headers).flushHeaders();
      response.pipe(answer);
    });
    onward.on('error', () => answer.destroy());
    answer.on('close', () => onward.destroy());
    call.pipe(onward);
  });
  const proxyPort = await listen(proxy);
  // The page speaks the language of its browser, and the tests know it in English.
  const settings = { ...process.env, ...env, HOME: home, LC_ALL: 'C', LANGUAGE: 'en' };
  const driver = await drivers[name](proxyPort, home, settings);
  await driver.send('SetWindowRect', 'window/rect', { width: 1600, height: 1000 });

  const act = (type: string, parameters: object, actions: object[]) =>
    driver.send('PerformActions', 'actions', { actions: [{ type, id: type, parameters, actions }] });
  return {
    open: async (url) => void (await driver.send('Navigate', 'url', { url })),
    run: async <Result, Args extends unknown[]>(work: (...args: Args) => Result, ...args: Args) => {
      const script = `return (${work})(...arguments)`;
      return (await driver.send('ExecuteScript', 'execute/sync', { script, args })) as Result;
    },
    async drag(...places) {
      const [start, ...way] = places.map(([x, y]) => ({
        type: 'pointerMove',
        x: Math.round(x),
        y: Math.round(y),
      }));
      const [down, up] = ['pointerDown', 'pointerUp'].map((type) => ({ type, button: 0 }));
      const rest = { type: 'pause', duration: 90 };
      await act('pointer', { pointerType: 'mouse' }, [start!, down!, rest, ...way, up!]);
    },
    async type(text) {
      const strokes = [...text].flatMap((value) => ['keyDown', 'keyUp'].map((type) => ({ type, value })));
      await act('key', {}, strokes);
    },
    async close() {
      await driver.close();
      proxy.closeAllConnections();
      proxy.close();
      await rm(home, { recursive: true, force: true, maxRetries: 5 });
    },
  };
}

const drivers = { Firefox: startFirefox, WebKit: startWebKit };

async function startWebKit(proxyPort: number, _: string, env: NodeJS.ProcessEnv): Promise<Driver> {
  const free = createServer();
  const port = await listen(free);
  free.close();
  const program = spawn(programs.WebKit, [`--port=${port}`], {
    // Without a graphics card it would take all cores for each turn of a spinner, and none was left for the page.
    env: { ...env, WEBKIT_DISABLE_COMPOSITING_MODE: '1' },
    stdio: 'ignore',
  });
  const call = async (method: string, path: string, body: object) => {
    const response = await fetch(`http://127.0.0.1:${port}/session${path}`, {
      method,
      ...(method === 'POST' && { body: JSON.stringify(body) }),
    });
    const { value } = await response.json();
    if (!response.ok) throw new Error(`${path}: ${value.message || value.error}`);
    return value;
  };
  const proxy = { proxyType: 'manual', httpProxy: `127.0.0.1:${proxyPort}` };
  const { sessionId } = await untilThere(() =>
    call('POST', '', { capabilities: { alwaysMatch: { proxy } } }),
  );
  return {
    send: (_, path, parameters) => call('POST', `/${sessionId}/${path}`, parameters),
    async close() {
      await call('DELETE', `/${sessionId}`, {});
      await end(program);
    },
  };
}

async function startFirefox(proxyPort: number, home: string, env: NodeJS.ProcessEnv): Promise<Driver> {
  const settings = {
    'marionette.port': 0,
    'network.proxy.type': 1,
    'network.proxy.allow_hijacking_localhost': true,
    ...{ 'network.proxy.http': '127.0.0.1', 'network.proxy.http_port': proxyPort },
    // Nothing answers there: the browser's own calls to its makers stay in this computer.
    ...{ 'network.proxy.ssl': '127.0.0.1', 'network.proxy.ssl_port': proxyPort },
  };
  const lines = Object.entries(settings).map(
    (setting) => `user_pref(${JSON.stringify(setting).slice(1, -1)});`,
  );
  await writeFile(join(home, 'user.js'), lines.join('\n'));
  const program = spawn(programs.Firefox, ['--marionette', '--no-remote', '--profile', home], {
    env,
    stdio: 'ignore',
  });
  const port = await untilThere(async () =>
    Number(await readFile(join(home, 'MarionetteActivePort'), 'utf8')),
  );
  const socket = connect(port, '127.0.0.1');

  const messages = messagesOf(socket);
  await messages.next();
  let calls = 0;
  const send: Driver['send'] = async (name, _, parameters) => {
    calls += 1;
    const call = JSON.stringify([0, calls, `WebDriver:${name}`, parameters]);
    socket.write(`${Buffer.byteLength(call)}:${call}`);
    const { value: answer } = await messages.next();
    if (!answer) throw new Error('Firefox has ended.');
    const [, , error, result] = answer;
    if (error) throw new Error(`${name}: ${error.message}`);
    return result.value;
  };
  await send('NewSession', '', {});
  return {
    send,
    async close() {
      socket.destroy();
      await end(program);
    },
  };
}

type Answer = [kind: number, call: number, error: { message: string } | null, result: { value?: unknown }];

/** Each stands behind its length. The first one greets, the others answer. */
async function* messagesOf(socket: Socket): AsyncGenerator<Answer, undefined> {
  let received = Buffer.alloc(0);
  for await (const piece of socket) {
    received = Buffer.concat([received, piece]);
    while (received.includes(':')) {
      const start = received.indexOf(':') + 1;
      const end = start + Number.parseInt(received.toString('latin1', 0, start), 10);
      if (end > received.length) break;
      yield JSON.parse(received.toString('utf8', start, end));
      received = received.subarray(end);
    }
  }
}

async function listen(server: Server): Promise<number> {
  server.listen(0, '127.0.0.1');
  await once(server, 'listening');
  return (server.address() as AddressInfo).port;
}

/** A browser takes its time to begin, and longer on a busy machine. */
async function untilThere<Result>(ask: () => Promise<Result>): Promise<Result> {
  for (let look = 0; look < 300; look += 1) {
    const answer = await ask().catch(() => undefined);
    if (answer) return answer;
    await pause(100);
  }
  return ask();
}

async function end(program: ChildProcess): Promise<void> {
  if (program.exitCode !== null) return;
  const ended = once(program, 'exit');
  program.kill();
  await ended;
}
