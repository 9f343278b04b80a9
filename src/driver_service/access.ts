import type { IncomingMessage, ServerResponse } from 'node:http';
import { cors } from '@connectrpc/connect';
import { isOfOtherUser } from './other_users';
import type { PageOwners } from './page_owners';
import { desktopPagePorts } from './page_ports';

/** Where users have the page: in a browser, and in the desktop programs. */
const usualPages = [3815, ...desktopPagePorts].map((port) => `http://127.0.0.1:${port}`);

/** Tells when the device had the report, or gave its answer, in ms since 1970. */
export const REPORT_TIME = 'Report-Time';

/** Above the largest animation or firmware image that a device can take. */
export const MAX_REQUEST_BYTES = 64 * 1024 * 1024;

const LOOPBACK_HOST = /^(127\.0\.0\.1|localhost|\[::1\])(:\d+)?$/i;

export interface LetIn {
  /** The pages that the user lets in beside the usual ones. */
  origins: string[];
  pageOwners: Pick<PageOwners, 'of'>;
}

/**
 * Keeps every other website in the user's browser, and every other user, away from his devices. Gives true when the
 * request may go on; otherwise it is answered already, or nobody waits for it any more.
 */
export async function admit(
  request: IncomingMessage,
  response: ServerResponse,
  { origins, pageOwners }: LetIn,
): Promise<boolean> {
  // A foreign name that was made to point at this computer shows up here.
  if (!LOOPBACK_HOST.test(request.headers.host ?? '')) return refuse(response, 403, 'Unknown host');

  // Without an origin the request does not come from a website.
  const { origin } = request.headers;
  if (origin !== undefined) {
    if (!origins.includes(origin) && !usualPages.includes(origin)) {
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
  const [isOther, owner] = await Promise.all([
    isOfOtherUser(request.socket),
    origin && pageOwners.of(origin),
  ]);
  // The page can read these refusals, and tells its user.
  if (isOther || owner === 'another user')
    return refuse(response, 403, 'The devices are in use by another user of this computer');
  if (owner === 'nobody') return refuse(response, 412, 'The program that this page belongs to has ended');
  return !response.destroyed;
}

export function refuse(response: ServerResponse, status: number, reason: string): false {
  response.setHeader('Connection', 'close');
  response.writeHead(status, { 'Content-Type': 'text/plain; charset=utf-8' }).end(`${reason}.\n`);
  return false;
}
