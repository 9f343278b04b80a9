import { readFileSync } from 'node:fs';
import type { Socket } from 'node:net';

const root = 0;
const known = new WeakMap<Socket, boolean>();

/**
 * The service may use the devices because its user sits in front of them, and it keeps his works. Others who are
 * logged in to this computer reach its port as well. Only Linux tells whose a connection is.
 */
export function isOfOtherUser(socket: Socket): boolean {
  const answer = known.get(socket) ?? ask(socket);
  known.set(socket, answer);
  return answer;
}

function ask({ localPort: here, remotePort: there }: Socket): boolean {
  const own = process.getuid?.();
  // Who starts the service as root does so for whoever uses the computer.
  if (own === root) return false;
  const list = connections('tcp');
  if (!list) return false;
  // Whoever breaks off at once would not be found any more.
  if (!here || !there) return true;
  const theirs = findEnd(list, there, here) ?? findEnd(connections('tcp6'), there, here);
  // It comes from another system, to which this computer is host or guest, unless it is over already.
  if (!theirs) return !findEnd(list, here, there);
  return !theirs.isOpen || (theirs.user !== own && theirs.user !== root);
}

/** Empty where the system keeps no such list. */
function connections(kind: 'tcp' | 'tcp6'): string {
  try {
    return readFileSync(`/proc/net/${kind}`, 'latin1');
  } catch {
    return '';
  }
}

/** One end of a connection within this computer. */
function findEnd(list: string, from: number, to: number): { user: number; isOpen: boolean } | undefined {
  const [local, remote] = [from, to].map((port) => port.toString(16).toUpperCase().padStart(4, '0'));
  // After the addresses come four other fields, the user, a time, and the socket as long as a program has it.
  const line = new RegExp(`:${local} \\w+:${remote} (?:\\S+ +){4}(\\d+) +\\d+ (\\d+)`).exec(list);
  return line ? { user: Number(line[1]), isOpen: line[2] !== '0' } : undefined;
}
