/*
 * Runs DriverKeeper against real child processes at a real port, with isOwnPort as the one played
 * helper. A keeper rooted in the temporary folder launches what a test has put at shipped(), and
 * one rooted in the checkout launches the service from source. A process that the test starts
 * itself sits in found. The hooks renew this shared state around each test; keeperOf reads folder
 * and port when called, so a test that swaps the keeper does so before it launches.
 */
import type { ChildProcess } from 'node:child_process';
import { once } from 'node:events';
import { existsSync } from 'node:fs';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { createServer as createPageServer } from 'node:http';
import { type AddressInfo, createServer } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import { fileURLToPath } from 'node:url';
import { afterEach, beforeEach, describe, expect, test, vi } from 'vitest';
import { soon } from '../../../tests/support/soon';
import { DBPATH, DriverClient, ItemStore } from '../../driver_link';
import { isOwnPort } from '../../driver_service/other_users';
import { runService, writeService } from '../test_support/played_service';
import { askVersion } from './ask_version';
import { DriverKeeper } from './driver_keeper';

// Vitest hoists this above the imports, so the keeper gets the played function too. Resolving it
// to false makes the port look like another user's.
vi.mock('../../driver_service/other_users', () => ({ isOwnPort: vi.fn() }));

let folder: string;
let port: number;
let keeper: DriverKeeper;
let found: ChildProcess | undefined;

beforeEach(async () => {
  folder = await mkdtemp(join(tmpdir(), 'keeper-'));
  port = await freePort();
  keeper = keeperOf(folder);
  vi.mocked(isOwnPort).mockResolvedValue(true);
});
afterEach(async () => {
  // The keeper goes first: once it wants no service, a dying child brings up no new one. It merely
  // disconnects a service from source and does not wait for its end, hence the retries below.
  await keeper.end();
  found?.kill('SIGKILL');
  found = undefined;
  // A service from source ends by itself.
  await rm(folder, { recursive: true, maxRetries: 10 });
});

const keeperOf = (root: string, origin = 'http://page') =>
  new DriverKeeper({ port, version: '218', root, dataFolder: join(folder, 'data'), origin });
const checkout = fileURLToPath(new URL('../../..', import.meta.url));
const shipped = () => join(folder, 'iot_driver');
const hasEnded = ({ exitCode, signalCode }: ChildProcess) => exitCode !== null || signalCode !== null;

async function freePort(): Promise<number> {
  const server = createServer().listen(0, '127.0.0.1');
  await once(server, 'listening');
  const { port } = server.address() as { port: number };
  await new Promise((done) => server.close(done));
  return port;
}

test('a service that is started ends with the program', async () => {
  await writeService(shipped(), { port, version: '218' });
  expect(await keeper.installAndLaunchDriver()).toBe(true);
  expect(await askVersion(port)).toBe(218);
  await keeper.end();
  expect(await askVersion(port)).toBeUndefined();
});

describe('a service that runs already', () => {
  // The keeper needs 218. The answer v300 is read as 300 and kept, and 217 is too old. Without an
  // answer the version is undefined, but the port is in use, so that process is ended too.
  test.each([
    { name: 'stays when it is of the needed version', version: '218', isKept: true },
    { name: 'stays when it is newer', version: 'v300', isKept: true },
    { name: 'is replaced when it is older', version: '217', isKept: false },
    { name: 'is replaced when it never answers', version: undefined, isKept: false },
  ])('$name', async ({ version, isKept }) => {
    found = await runService(join(folder, 'found'), { port, version });
    await writeService(shipped(), { port, version: '218' });
    expect(await keeper.installAndLaunchDriver()).toBe(true);
    await keeper.end();
    expect(hasEnded(found)).toBe(!isKept);
  });

  test('is replaced once in a launch, then taken as it is', async () => {
    await writeService(shipped(), { port, version: '217' });
    // The shipped program itself answers 217. The first call starts it at a free port, the second
    // finds 217 below 218 and replaces it, which sets hasReplaced, and for that reason the third
    // accepts 217.
    for (const _ of [1, 2, 3]) expect(await keeper.installAndLaunchDriver()).toBe(true);
    found = undefined;
    expect(await askVersion(port)).toBe(217);
  });
});

test('no service starts while the program is replaced, and the old one is back when that fails', async () => {
  await writeService(shipped(), { port, version: '218' });
  await keeper.installAndLaunchDriver();
  let asked: Promise<boolean> | undefined;
  // The launch asked for in here comes while the replacement is pending, so it waits. The throw
  // clears the replacement and brings the old program back before withoutDriver rejects, so the
  // version can be asked at once.
  const replacement = keeper.withoutDriver(() => {
    asked = keeper.installAndLaunchDriver();
    throw new Error('no room');
  });
  await expect(replacement).rejects.toThrow('no room');
  expect(await askVersion(port)).toBe(218);
  expect(await asked).toBe(true);
});

test('another program at the port is left alone, and the service starts when that has ended', async () => {
  found = await runService(join(folder, 'found'), { port, title: 'stranger' });
  await writeService(shipped(), { port, version: '218' });
  await expect(keeper.installAndLaunchDriver()).rejects.toThrow('port taken');
  expect(hasEnded(found)).toBe(false);
  found.kill();
  await soon(async () => expect(await askVersion(port)).toBe(218));
});

test('a service of another user is not taken for the own one, however it answers', async () => {
  // One false is enough: bringUp looks once at whose port it is, skips the question for the
  // version, and gives up before it would start anything.
  vi.mocked(isOwnPort).mockResolvedValueOnce(false);
  found = await runService(join(folder, 'found'), { port, version: '218', title: 'stranger' });
  await expect(keeper.installAndLaunchDriver()).rejects.toThrow('port taken');
});

test('nor is one that takes the port while the own one is starting', async () => {
  vi.mocked(isOwnPort).mockResolvedValue(false);
  const race = await writeLoser();
  const answer = expect(keeper.installAndLaunchDriver()).rejects.toThrow('port taken');
  await race.hasBegun();
  // The stranger must hold the port before the loser ends; with a free port, start() would give
  // false instead of rejecting.
  found = await runService(join(folder, 'found'), { port, version: '218', title: 'stranger' });
  await race.lose();
  await answer;
});

describe('a port that others take is no failure of the service:', () => {
  test('that of another program does as well, however often it is quicker', async () => {
    // Five rounds are more than the restarts allowed. A loser's end raises failures to 1, and
    // restart() sets it back to 0 because a service answers although the child has ended. Without
    // that, four losses would make 4, above mostRestarts, and the fifth launch would reject.
    for (const _ of [1, 2, 3, 4, 5]) {
      const race = await writeLoser();
      const launch = keeper.installAndLaunchDriver();
      await race.hasBegun();
      found = await runService(join(folder, 'found'), { port, version: '218' });
      expect(await launch).toBe(true);
      await race.lose();
      await pause(100);
      await endOf(found, 'SIGTERM');
    }
  });

  test('a stranger is waited for, however long he stays', async () => {
    await writeService(shipped(), { port, version: '218' });
    await keeper.installAndLaunchDriver();
    const race = await writeLoser();
    await killWhatAnswers();
    await race.hasBegun();
    vi.mocked(isOwnPort).mockResolvedValue(false);
    found = await runService(join(folder, 'found'), { port, title: 'stranger' });
    await race.lose();
    for (const _ of [1, 2, 3]) await expect(keeper.installAndLaunchDriver()).rejects.toThrow('port taken');
    // Written before the stranger ends, since the waiting keeper starts whatever is shipped once
    // it sees the port free.
    const next = await writeLoser();
    found.kill();
    await next.hasBegun();
    await next.lose();
  });
});

/** A service that never gets its port, and ends when it is told that it has lost it. */
async function writeLoser() {
  // Two files serve as signals: the script makes the first when it runs and ends when it sees the
  // second. Left over from an earlier round, they would report both too soon.
  const [begun, lost] = [join(folder, 'begun'), join(folder, 'lost')];
  for (const file of [begun, lost]) await rm(file, { force: true });
  const lines = [`touch '${begun}'`, `while [ ! -e '${lost}' ]; do sleep 0.05; done`, 'exit 1'];
  await writeFile(shipped(), ['#!/bin/sh', ...lines].join('\n'), { mode: 0o755 });
  // installDriver keeps an existing copy of the same version, so the keeper would otherwise run
  // the earlier program again.
  await rm(join(folder, 'data'), { recursive: true, force: true });
  return {
    hasBegun: () => soon(() => expect(existsSync(begun)).toBe(true)),
    lose: async () => {
      const ended = once(childOf(keeper), 'exit');
      await writeFile(lost, '');
      await ended;
    },
  };
}

test('a service that cannot start says why', async () => {
  // Two lines go to stderr and the last one becomes the message; the anchored pattern proves that
  // the first is dropped.
  await writeFile(shipped(), `#!/bin/sh\necho starting >&2; echo 'The disk is full.' >&2; exit 1`, {
    mode: 0o755,
  });
  await expect(keeper.installAndLaunchDriver()).rejects.toThrow(/^The disk is full\.$/);
});

test('a service that keeps ending is started a few times, then never again', async () => {
  await writeService(shipped(), { port, version: '218' });
  const starts = vi.spyOn(keeper, 'installAndLaunchDriver');
  await keeper.installAndLaunchDriver();
  for (const times of [2, 3, 4]) {
    await killWhatAnswers();
    await soon(() => expect(starts).toHaveBeenCalledTimes(times));
    // The listener that restarts a service is attached after its launch has succeeded, so the next
    // kill has to wait for that.
    await starts.mock.results.at(-1)!.value;
  }
  await killWhatAnswers();
  await expect(keeper.installAndLaunchDriver()).rejects.toThrow('keeps ending');
});

test('a service that is killed leaves its port to the next one alone, and the last one to everybody', async () => {
  keeper = keeperOf(checkout);
  await keeper.installAndLaunchDriver();
  const takePort = async () => {
    const stranger = createServer().listen(port, '127.0.0.1');
    await once(stranger, 'listening');
    stranger.close();
  };
  for (const _ of [1, 2, 3]) {
    await killWhatAnswers();
    // Tries from the kill until the next service answers, to show that KeptPort holds the socket
    // in between.
    do await expect(takePort()).rejects.toThrow('EADDRINUSE');
    while (!(await askVersion(port)));
  }
  // Three restarts are used up, so restart() fails this time and lets the port go.
  await killWhatAnswers();
  await soon(takePort);
});

test('a service from source outlives the program while the page of another one is served', async () => {
  const page = createPageServer((_, response) => response.end()).listen(0, '127.0.0.1');
  await once(page, 'listening');
  const Origin = `http://127.0.0.1:${(page.address() as AddressInfo).port}`;
  keeper = keeperOf(checkout, Origin);
  await keeper.installAndLaunchDriver();
  await fetch(`http://127.0.0.1:${port}`, { headers: { Origin } });
  await keeper.end();
  await pause(1000);
  expect(await askVersion(port)).toBe(218);
  page.close();
  page.closeAllConnections();
  await soon(async () => expect(await askVersion(port)).toBeUndefined());
});

test('what was confirmed as saved is there after the service was killed and restarted', async () => {
  keeper = keeperOf(checkout);
  await keeper.installAndLaunchDriver();
  DriverClient.connectTo(`http://127.0.0.1:${port}`);
  const confirmed: string[] = [];
  let begun = 0;
  let isKilled = false;
  // However long it takes to die, it does so in the middle of the next ones.
  const saveOn = async () => {
    while (!isKilled) {
      // No await separates reading from raising the counter, so the 50 loops that share it never
      // get the same number.
      const at = begun;
      begun += 1;
      const item = { id: `${at}`, title: `work ${at}`, screen_type: 'light', create_at: at, company: 'any' };
      // A byte wraps at 256: item 300 is filled with 44, which the check below gets as 300 % 256.
      const data = new Uint8Array(50_000).fill(at);
      const isSaved = await ItemStore.saveItemToDb(
        { ...item, data, width: 1, height: 1 },
        DBPATH.LIGHT,
        DBPATH.LIGHT_IMAGE_BUFFER,
      );
      if (!isSaved) return;
      // push gives the new length, so just the loop that confirms the thirtieth item kills the
      // service while others are still saving.
      if (confirmed.push(item.id) !== 30) continue;
      await killWhatAnswers();
      isKilled = true;
    }
  };
  await Promise.all(Array.from({ length: 50 }, saveOn));
  expect(confirmed.length).toBeGreaterThanOrEqual(30);

  await soon(async () => expect(await askVersion(port)).toBe(218));
  const items = await ItemStore.getItemsOfAllBrands(DBPATH.LIGHT, DBPATH.LIGHT_IMAGE_BUFFER);
  const whole = items.filter(
    ({ id, title, data }) => title === `work ${id}` && data.every((byte) => byte === +id % 256),
  );
  expect(whole.map(({ id }) => id)).toEqual(expect.arrayContaining(confirmed));
});

/** As the system does when the memory runs out. */
const killWhatAnswers = () => endOf(childOf(keeper), 'SIGKILL');

const childOf = (keeper: DriverKeeper) => (keeper as unknown as { child: ChildProcess }).child;

/**
 * The child must still be running, or this waits forever. The listener comes before the signal so
 * that the exit cannot be missed.
 */
async function endOf(child: ChildProcess, signal: NodeJS.Signals): Promise<void> {
  const ended = once(child, 'exit');
  child.kill(signal);
  await ended;
}
