import { readdirSync, readFileSync } from 'node:fs';
import { join } from 'node:path';
import { startServer } from './server';
import { type Releases, updateCalls } from './update_calls';

/**
 * Serves a folder: `releases.json` says which firmware there is for which model, and which program and
 * driver service; the packages lie beside it.
 * `node --import tsx src/cloud_server/main.ts FOLDER [PORT]`
 */
const [folder, port = '3816'] = process.argv.slice(2);
if (!folder) {
  console.error('Name the folder with the releases.');
  process.exit(1);
}
const releases: Omit<Releases, 'files'> = JSON.parse(readFileSync(join(folder, 'releases.json'), 'utf8'));
const files = Object.fromEntries(readdirSync(folder).map((name) => [name, readFileSync(join(folder, name))]));
const server = await startServer([updateCalls({ ...releases, files })], Number(port));
console.log(`The cloud server listens on 127.0.0.1:${server.port}`);
