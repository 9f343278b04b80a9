import type { IncomingMessage, ServerResponse } from 'node:http';
import { cors } from '@connectrpc/connect';
import { isOfOtherUser } from './other_users';
import { desktopPagePorts } from './page_ports';

/** The page's own addresses: in a browser, and in the desktop program. */
export const PAGE_ORIGINS = [
  'http://localhost:3815',
  ...[3815, ...desktopPagePorts].map((port) => `http://127.0.0.1:${port}`),
];

/** Tells when the device had the report, or gave its answer, in ms since 1970. */
export const REPORT_TIME = 'Report-Time';

/** Above the largest animation or firmware image that a device can take. */
export const MAX_REQUEST_BYTES = 64 * 1024 * 1024;

const LOOPBACK_HOST = /^(127\.0\.0\.1|localhost|\[::1\])(:\d+)?$/i;

/**
 * Keeps every other website in the user's browser, and every other user, away from his devices. Gives true when the
 * request may go on; otherwise it is answered already.
 */
export function admit(request: IncomingMessage, response: ServerResponse, origins: string[]): boolean {
  // A foreign name that was made to point at this computer shows up here.
  if (!LOOPBACK_HOST.test(request.headers.host ?? '')) return refuse(response, 403, 'Unknown host');

  if (isOfOtherUser(request.socket))
    return refuse(response, 403, 'The devices belong to another user of this computer');

  // Without an origin the request does not come from a website.
  const origin = request.headers.origin;
  if (origin !== undefined) {
    if (!origins.includes(origin)) {
      const howTo = 'start the driver service with --origin to let it in';
      return refuse(response, 403, `The page ${origin} may not use the devices: ${howTo}`);
    }
    response.setHeader('Access-Control-Allow-Origin', origin);
    response.setHeader('Access-Control-Expose-Headers', [...cors.exposedHeaders, REPORT_TIME].join(', '));
    response.setHeader('Vary', 'Origin');
  }
  if (request.method === 'OPTIONS') {
    response.setHeader('Access-Control-Allow-Methods', cors.allowedMethods.join(', '));
    response.setHeader('Access-Control-Allow-Headers', cors.allowedHeaders.join(', '));
    response.setHeader('Access-Control-Allow-Private-Network', 'true');
    response.setHeader('Access-Control-Max-Age', 7200);
    response.writeHead(204).end();
    return false;
  }
  if (Number(request.headers['content-length'] ?? 0) > MAX_REQUEST_BYTES)
    return refuse(response, 413, 'The request is too large');
  return true;
}

export function refuse(response: ServerResponse, status: number, reason: string): false {
  response.setHeader('Connection', 'close');
  response.writeHead(status, { 'Content-Type': 'text/plain; charset=utf-8' }).end(`${reason}.\n`);
  return false;
}
