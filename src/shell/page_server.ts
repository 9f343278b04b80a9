import { createReadStream, readdirSync } from 'node:fs';
import type { IncomingMessage, ServerResponse } from 'node:http';
import { extname, join } from 'node:path';
import { endForeignWorker } from './foreign_workers';

export type Answer = (request: IncomingMessage, response: ServerResponse) => void;

const contentTypes: Record<string, string> = {
  '.html': 'text/html; charset=utf-8',
  '.js': 'text/javascript; charset=utf-8',
  '.css': 'text/css; charset=utf-8',
  '.json': 'application/json',
  '.svg': 'image/svg+xml',
  '.png': 'image/png',
  '.woff2': 'font/woff2',
  '.txt': 'text/plain; charset=utf-8',
};

/** Gives the files of a built page and nothing else. */
export function servePage(folder: string): Answer {
  const names = readdirSync(folder, { recursive: true, encoding: 'utf8' });
  const files = names.map((name) => name.replaceAll('\\', '/')).filter((name) => extname(name));
  const fileAt = new Map(files.map((name) => [`/${encodeURI(name)}`, name]));
  fileAt.set('/', 'index.html');
  return (request, response) => {
    if (endForeignWorker(request, response)) return;
    const file = fileAt.get(request.url!.split('?')[0]!);
    if (!file) {
      response.writeHead(404).end();
      return;
    }
    response.writeHead(200, {
      'Content-Type': contentTypes[extname(file)] ?? 'application/octet-stream',
      // A website could show the page unseen above its own, and have the user click there.
      'Content-Security-Policy': "frame-ancestors 'none'",
      // Names with a hash in them never change what they hold.
      'Cache-Control': file.startsWith('assets/') ? 'max-age=31536000, immutable' : 'no-cache',
    });
    createReadStream(join(folder, file)).pipe(response);
  };
}
