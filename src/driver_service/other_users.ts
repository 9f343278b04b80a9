import { readFileSync } from 'node:fs';
import type { Socket } from 'node:net';

/*
 * The service may use the devices because its user sits in front of them, and it keeps his works. Others who are logged
 * in to this computer reach its port as well, and may listen at any port that is free. Only Linux tells who they are.
 */

const root = 0;
const known = new WeakMap<Socket, boolean>();

/** Who cannot be found counts as another user too: his end may have vanished without a word to the service. */
export function isOfOtherUser(socket: Socket): boolean {
  // A list that changes while it is read may lack a line.
  const answer = known.get(socket) ?? !isTrusted(userOf(socket) ?? userOf(socket));
  known.set(socket, answer);
  return answer;
}

function userOf(socket: Socket): number | undefined {
  const list = listOfUsers();
  if (!list) return ownUser();
  // Not asked for before the list is read: who has broken off by then has none, and his port may be another user's.
  const { remoteAddress, remotePort, localPort } = socket;
  if (!remoteAddress || !remotePort || !localPort) return undefined;
  return userAt(place(remoteAddress, remotePort), place('127.0.0.1', localPort), list);
}

/** Whether it is this user who listens at a port of this computer, and nobody else. */
export function isOwnPort(port: number): boolean {
  const list = listOfUsers();
  const places = `(?:${place('127.0.0.1', port)}|${place('0.0.0.0', port)})`;
  return !list || isTrusted(userAt(places, place('0.0.0.0', 0), list));
}

const ownUser = () => process.getuid?.();
const isTrusted = (user: number | undefined) => user === ownUser() || user === root;

/** Whose end stands at these places. One that no program has any more is nobody's. */
function userAt(local: string, remote: string, list: string): number | undefined {
  // A program may have written the same addresses in the newer, longer way. Behind them come four other fields, the
  // user, a time, and a number as long as a program has this end.
  const longer = '(?:[0F]{24})?';
  const line = new RegExp(` ${longer}${local} ${longer}${remote} (?:\\S+ +){4}(\\d+) +\\d+ [1-9]`);
  const found = line.exec(list) ?? line.exec(connections('tcp6'));
  return found ? Number(found[1]) : undefined;
}

/** As the lists write it. */
function place(address: string, port: number): string {
  const hex = (bytes: number[]) => Buffer.from(bytes).toString('hex').toUpperCase();
  return `${hex(address.split('.').map(Number).reverse())}:${hex([port >> 8, port])}`;
}

/** Empty where nobody is kept out: who starts the service as root does so for whoever uses the computer. */
const listOfUsers = () => (ownUser() === root ? '' : connections('tcp'));

/** Empty where the system keeps no such list. */
function connections(kind: 'tcp' | 'tcp6'): string {
  try {
    return readFileSync(`/proc/net/${kind}`, 'latin1');
  } catch {
    return '';
  }
}
