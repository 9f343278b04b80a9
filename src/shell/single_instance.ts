import { randomBytes, timingSafeEqual } from 'node:crypto';
import { readFileSync, writeFileSync } from 'node:fs';
import { createServer, type IncomingMessage, type Server } from 'node:http';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { makeFolder } from '../driver_service/make_folder';
import { isOwnPort } from '../driver_service/other_users';
import type { Answer } from './page_server';

export interface Instance {
  /** Where the page is served from now on. */
  serve(page: Answer): void;
  /** What a later start of the program asks for, perhaps already. It rejects when there is no window any more. */
  onShow(show: () => Promise<void>): void;
  end(): void;
}

const showPath = '/show-window';
const longestStart = 5000;

/**
 * The port of the page is also the lock of the program: the system frees it however the program ends. Nothing
 * when the program runs already; that one has brought its window forward then. One that is about to end makes room.
 */
export async function takeInstance(port: number, dataFolder: string): Promise<Instance | undefined> {
  const secretFile = join(dataFolder, 'instance');
  const giveUp = performance.now() + longestStart;
  let server = await listenAt(port);
  while (!server) {
    // Another user would be told the secret, and could say that the program runs already.
    if ((await isOwnPort(port)) && (await askToShow(port, secretFile))) return undefined;
    if (performance.now() > giveUp)
      throw new Error(
        `Port ${port} is taken by another program: end that one, or name another port with "npm run desktop -- --page-port N".`,
      );
    await pause(200);
    server = await listenAt(port);
  }
  const secret = randomBytes(32).toString('hex');
  try {
    await makeFolder(dataFolder);
    writeFileSync(secretFile, secret, { mode: 0o600 });
  } catch (fault) {
    const howTo = 'name another one with "npm run desktop -- --data FOLDER"';
    throw new Error(`The data folder ${dataFolder} cannot be used (${(fault as Error).message}): ${howTo}.`);
  }

  let page: Answer = (_, response) => response.writeHead(503).end();
  let isAskedFor = false;
  let show = async () => {
    isAskedFor = true;
  };
  server.on('request', (request, response) => {
    // A foreign name that was made to point at this computer shows up here.
    if (request.headers.host !== `127.0.0.1:${port}`) response.writeHead(403).end();
    else if (request.url !== showPath) page(request, response);
    else if (!mayShow(request, secret)) response.writeHead(403).end();
    else
      show().then(
        () => response.writeHead(204).end(),
        () => response.writeHead(503).end(),
      );
  });
  return {
    serve(answer) {
      page = answer;
    },
    onShow(listener) {
      show = listener;
      if (isAskedFor) show().catch(console.error);
    },
    end() {
      server.close();
      server.closeAllConnections();
    },
  };
}

function listenAt(port: number): Promise<Server | undefined> {
  return new Promise((resolve, reject) => {
    const server = createServer();
    server.once('error', (error: NodeJS.ErrnoException) =>
      error.code === 'EADDRINUSE' ? resolve(undefined) : reject(error),
    );
    server.listen(port, '127.0.0.1', () => resolve(server));
  });
}

/** Only who can read this user's files knows the secret; a website cannot. */
function mayShow({ method, headers }: IncomingMessage, secret: string): boolean {
  const given = Buffer.from(headers.authorization ?? '');
  return (
    method === 'POST' &&
    headers.origin === undefined &&
    given.length === secret.length &&
    timingSafeEqual(given, Buffer.from(secret))
  );
}

async function askToShow(port: number, secretFile: string): Promise<boolean> {
  try {
    const headers = { Authorization: readFileSync(secretFile, 'utf8') };
    const signal = AbortSignal.timeout(longestStart);
    const answer = await fetch(`http://127.0.0.1:${port}${showPath}`, { method: 'POST', headers, signal });
    return answer.status === 204;
  } catch {
    // The other one has only just started and has written no secret yet, or it is no such program.
    return false;
  }
}
