/*
 * Checks that a service worker left by another server at the same address loses its hold once the
 * own page is served there. The first test installs such a worker, swaps the server's handler and
 * loads the page again; the second asks the page of npm start for the script of the worker
 * directly.
 */
import { once } from 'node:events';
import { mkdtemp, rm, writeFile } from 'node:fs/promises';
import { createServer, type RequestListener } from 'node:http';
import type { AddressInfo } from 'node:net';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from '@playwright/test';
import { servePage } from '../../src/shell/page_server';

/**
 * A worker as stubborn as can be: it doesn't wait for older ones, takes over open pages at once
 * and answers every request itself, so the network is never asked for the page.
 */
const foreignWorker = `
addEventListener('install', () => skipWaiting());
addEventListener('activate', (event) => event.waitUntil(clients.claim()));
addEventListener('fetch', (event) => event.respondWith(
  new Response('<title>foreign</title>', { headers: { 'Content-Type': 'text/html' } })));`;
/**
 * The script lies under /below/ but claims the whole site. A browser allows that only with the
 * Service-Worker-Allowed header, which the server below sends.
 */
const foreignPage = `<title>foreign</title>
<script>navigator.serviceWorker.register('/below/worker.js', { scope: '/' })</script>`;

const serveForeign: RequestListener = ({ url }, response) => {
  const isWorker = url!.endsWith('.js');
  const type = isWorker ? 'text/javascript' : 'text/html';
  response.writeHead(200, { 'Content-Type': type, 'Service-Worker-Allowed': '/' });
  response.end(isWorker ? foreignWorker : foreignPage);
};

test('whoever has served the page before keeps nothing in the browser', async ({ page }) => {
  const folder = await mkdtemp(join(tmpdir(), 'page-'));
  await writeFile(join(folder, 'index.html'), '<title>own</title>');
  const server = createServer(serveForeign).listen(0, '127.0.0.1');
  await once(server, 'listening');
  const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
  await page.goto(address);
  // Only a page under the worker's control puts the rest to the test, so its takeover is awaited.
  await page.waitForFunction(() => navigator.serviceWorker.controller);

  // Only the handler changes. Server and port stay, and with them the origin to which the worker
  // belongs.
  server.off('request', serveForeign).on('request', servePage(folder));
  await page.goto(address);
  await expect(page).toHaveTitle('own');
  // The first load may still begin with the foreign answer, so its title is awaited. By the second
  // one it must be right at once.
  await page.goto(address);
  expect(await page.title()).toBe('own');
  server.close();
  // The browser may keep connections open, and close() alone would wait for them.
  server.closeAllConnections();
  await rm(folder, { recursive: true });
});

test('the page of npm start answers a foreign service worker, too', async ({ request }) => {
  // A browser sends this header when it fetches the script of a worker, so the request looks like
  // its check for an update.
  const answer = await request.get(`${process.env['PAGE_ADDRESS']}/below/worker.js`, {
    headers: { 'Service-Worker': 'script' },
  });
  expect(answer.headers()).toMatchObject({
    'content-type': 'text/javascript',
    'service-worker-allowed': '/',
  });
});
