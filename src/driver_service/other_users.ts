import { isIPv4, type Socket } from 'node:net';
import { type ConnectionList, readList } from './connections';

/*
 * The service may use the devices because its user sits in front of them, and it keeps his works. Others who are logged
 * in to this computer reach its port as well, and may listen at any port that is free. Only Linux tells who they are.
 */

const root = 0;
const ownUser = () => process.getuid?.();
const isTrusted = (user: number) => user === ownUser() || user === root;
/** Who starts the service as root does so for whoever uses the computer. */
const isForEverybody = () => ownUser() === root;

const known = new WeakMap<Socket, Promise<boolean>>();

/** Who cannot be found counts as another user too: his end may have vanished without a word to the service. */
export function isOfOtherUser(socket: Socket): Promise<boolean> {
  const answer = known.get(socket) ?? comesFromOtherUser(socket);
  known.set(socket, answer);
  return answer;
}

async function comesFromOtherUser(socket: Socket): Promise<boolean> {
  if (isForEverybody()) return false;
  // A program may have written the same addresses in the newer way. A list that changes while it is read may lack a line.
  for (const kind of ['tcp', 'tcp6', 'tcp', 'tcp6'] as const) {
    const users = await usersOfConnections[kind]();
    if (!users) return false;
    // Not asked for before the list is read: who has broken off by then has none, and his port may be another user's.
    const { remoteAddress, remotePort, localPort } = socket;
    if (!remoteAddress || !remotePort || !localPort) return true;
    const user = users.get(`${place(remoteAddress, remotePort)} ${place('127.0.0.1', localPort)}`);
    if (user !== undefined) return !isTrusted(user);
  }
  return true;
}

/**
 * An end of a connection that a program has: its place and the one that it is connected to, both longer when written in
 * the newer way. Behind them come four other fields, the user, a time, and a number as long as a program has it.
 */
const end = / (?:[0F]{24})?(\w{8}:\w{4}) (?:[0F]{24})?(\w{8}:\w{4}) (?:\S+ +){4}(\d+) +\d+ [1-9]/g;
/** A state other than that of connections that have ended. A long list is full of those. */
const aliveState = / 0[^6] /;

/** Who has each end of each connection; nothing where the system does not tell. */
async function readUsers(kind: ConnectionList): Promise<Map<string, number> | undefined> {
  let users: Map<string, number> | undefined;
  for await (const lines of readList(kind)) {
    users ??= new Map();
    if (!aliveState.test(lines)) continue;
    for (const [, from, to, user] of lines.matchAll(end)) users.set(`${from} ${to}`, Number(user));
  }
  return users;
}

const usersOfConnections = {
  tcp: oneForAll(() => readUsers('tcp')),
  tcp6: oneForAll(() => readUsers('tcp6')),
};

/** All who wait get the answer of one reading. It begins after they have come, or it might lack what they ask for. */
function oneForAll<Answer>(read: () => Promise<Answer>): () => Promise<Answer> {
  let last: Promise<unknown> = Promise.resolve();
  let next: Promise<Answer> | undefined;
  const begin = () => {
    next = undefined;
    return read();
  };
  return () => {
    next ??= last.then(begin, begin);
    last = next;
    return next;
  };
}

export interface Listeners {
  owner: 'this user' | 'another user' | 'nobody';
  /** Others listen as soon as it changes. */
  name: string;
}

/** Whether it is this user who listens at a port of this computer, and nobody else. */
export const isOwnPort = async (port: number) => (await listenersAt('127.0.0.1', port)).owner === 'this user';

/** Whom a program of this computer would reach there. Where the system does not tell, everybody counts as this user. */
export async function listenersAt(host: string, port: number): Promise<Listeners> {
  const found = isForEverybody() ? undefined : await readListeners(port);
  if (!found) return { owner: 'this user', name: '' };
  const everywhere = place('0.0.0.0', port);
  const isMeant = ({ at }: Listener) => at === everywhere || at === place(host, port);
  // By a name, a browser may come to any address that it has.
  const meant = isIPv4(host) ? found.filter(isMeant).slice(0, 1) : found;
  const name = meant.map(({ name }) => name).join();
  if (meant.length === 0) return { owner: 'nobody', name };
  return { owner: meant.every(({ user }) => isTrusted(user)) ? 'this user' : 'another user', name };
}

interface Listener {
  at: string;
  user: number;
  name: string;
}

async function readListeners(port: number): Promise<Listener[] | undefined> {
  const [, hexPort] = place('0.0.0.0', port).split(':');
  const line = new RegExp(` (?:[0F]{24})?(\\w+:${hexPort}) 0+:0000 0A (?:\\S+ +){3}(\\d+) +\\d+ (\\d+)`, 'g');
  let found: Listener[] | undefined;
  for (const kind of ['tcp', 'tcp6'] as const)
    for await (const lines of readList(kind)) {
      found ??= [];
      for (const [, at, user, name] of lines.matchAll(line))
        found.push({ at: at!, user: Number(user), name: name! });
      // They stand before all connections.
      if (/:\w{4} (?!0A)\w\w /.test(lines)) break;
    }
  return found;
}

/** As the lists write it. */
function place(address: string, port: number): string {
  const hex = (bytes: number[]) => Buffer.from(bytes).toString('hex').toUpperCase();
  return `${hex(address.split('.').map(Number).reverse())}:${hex([port >> 8, port])}`;
}
