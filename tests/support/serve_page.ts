import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build, preview } from 'vite';

const root = fileURLToPath(new URL('../..', import.meta.url));

/**
 * Serves the program and the galleries for all browser tests. With PAGE_ADDRESS set, the page served there is
 * tested instead.
 */
export default async function servePage() {
  if (process.env['PAGE_ADDRESS']) return;
  const galleries = ['gallery.html', 'keyboard_gallery.html', 'legacy_gallery.html'];
  const { address, stop } = await serve('index.html', ...galleries);
  process.env['PAGE_ADDRESS'] = address;
  return stop;
}

/** Builds pages as users get them, but with the store within reach, and serves them on a free port. */
export async function serve(...pages: string[]) {
  // Who runs a test or a bench is in development himself; users are not.
  process.env['NODE_ENV'] = 'production';
  const outDir = await mkdtemp(join(tmpdir(), 'page-'));
  const input = pages.map((page) => join(root, page));
  // The type check finds missing exports; one of them must not keep every other page from being tested.
  const buildOptions = { outDir, emptyOutDir: true, rolldownOptions: { input, shimMissingExports: true } };
  await build({ root, mode: 'test', logLevel: 'error', build: buildOptions });
  const server = await preview({ root, logLevel: 'error', build: { outDir }, preview: { port: 0 } });
  return {
    address: server.resolvedUrls!.local[0]!.replace(/\/$/, ''),
    async stop() {
      await server.close();
      await rm(outDir, { recursive: true, force: true });
    },
  };
}
