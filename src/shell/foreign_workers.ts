import type { IncomingMessage, ServerResponse } from 'node:http';

/** Runs in the browser in the place of the other one. */
const worker = `
addEventListener('install', () => skipWaiting());
addEventListener('activate', (event) => event.waitUntil(leave()));
async function leave() {
  await registration.unregister();
  for (const tab of await clients.matchAll()) void tab.navigate(tab.url);
}`;

/**
 * While nobody served the page, any user of this computer could do so at its address, and leave a service worker in the
 * owner's browser that shows his own page for good. The browser looks for a newer one at each visit: it gets one that
 * removes itself. The program has no other. True when the request was such a look.
 */
export function endForeignWorker({ headers }: IncomingMessage, response: ServerResponse): boolean {
  if (headers['service-worker'] !== 'script') return false;
  // It has to be allowed as much as the other one was.
  response.writeHead(200, { 'Content-Type': 'text/javascript', 'Service-Worker-Allowed': '/' }).end(worker);
  return true;
}
