import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { fileURLToPath } from 'node:url';
import { build, preview } from 'vite';

const root = fileURLToPath(new URL('../..', import.meta.url));

/**
 * Builds the page as users get it, with the store and the galleries within reach of tests, and serves it on
 * a free port for all workers. With PAGE_ADDRESS set, the page served there is tested instead.
 */
export default async function servePage() {
  if (process.env['PAGE_ADDRESS']) return;
  const outDir = await mkdtemp(join(tmpdir(), 'page-'));
  const input = ['index.html', 'gallery.html', 'keyboard_gallery.html'].map((page) => join(root, page));
  // The type check finds missing exports; one of them must not keep every other page from being tested.
  const buildOptions = { outDir, emptyOutDir: true, rolldownOptions: { input, shimMissingExports: true } };
  await build({ root, mode: 'test', logLevel: 'error', build: buildOptions });
  const server = await preview({ root, logLevel: 'error', build: { outDir }, preview: { port: 0 } });
  process.env['PAGE_ADDRESS'] = server.resolvedUrls!.local[0]!.replace(/\/$/, '');
  return async () => {
    await server.close();
    await rm(outDir, { recursive: true, force: true });
  };
}
