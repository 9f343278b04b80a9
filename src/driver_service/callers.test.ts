/*
 * Checks which requests count as one caller, by comparing the keys that callerOf gives.
 */
import type { IncomingMessage } from 'node:http';
import { expect, test } from 'vitest';
import { callerKey, callerOf } from './callers';

const caller = (remotePort: number, referer?: string) =>
  callerOf({ headers: { referer }, socket: { remotePort } } as unknown as IncomingMessage).get(callerKey);

test('a page is one caller over all its connections; other pages and programs are others', () => {
  const page = caller(1, 'http://127.0.0.1:3815/?since=7');
  expect(caller(2, 'http://127.0.0.1:3815/?since=7')).toBe(page);
  // The first shares port 1 with the page and differs by address alone; the other two fall back to
  // "1" and "2".
  const others = [caller(1, 'http://127.0.0.1:3815/?since=8'), caller(1), caller(2)];
  expect(new Set([page, ...others]).size).toBe(4);
});
