/*
 * Collects the sources of the program, packs them into one zip, and writes that with its signature
 * into the release folder. It then enters the version in `releases.json` and prints the public key
 * that belongs to the signature. The arguments are checked before anything is read or written.
 */
import { createPrivateKey, createPublicKey, type KeyObject } from 'node:crypto';
import { existsSync, mkdirSync, readdirSync, readFileSync, statSync, writeFileSync } from 'node:fs';
import { join, relative, resolve } from 'node:path';
import { fileURLToPath } from 'node:url';
import { createSigningKey, packProgram, signatureOf } from './program_packages';

/**
 * Packs this program as a release, signs it, and adds it to a folder that the cloud server can serve. The key is made
 * at the first time. `node --import tsx src/cloud_server/make_release.ts FOLDER KEY_FILE`
 */
const [folder, keyFile] = process.argv.slice(2);
if (!folder || !keyFile) giveUp('Name a folder for the release, and the file with the key that signs it.');
// All that lies in the folder is handed to everybody.
if (!relative(resolve(folder), resolve(keyFile)).startsWith('..'))
  giveUp('Keep the key outside the folder of the release: whoever has it can sign programs in your name.');

/**
 * Two levels above this script, whatever folder it is started from.
 */
const root = fileURLToPath(new URL('../..', import.meta.url));
const packed = ['src', 'company', 'index.html', 'vite.config.ts', 'tsconfig.json'];
const lists = ['APPVersion.json', 'package.json', 'package-lock.json'];
/**
 * The keys, such as 'src/cloud_server/main.ts', become the paths inside the archive.
 */
const files = Object.fromEntries(
  [...packed, ...lists].flatMap(filesBelow).map((path) => [path, readFileSync(join(root, path))]),
);
const { APPVersion: version } = JSON.parse(files['APPVersion.json']!.toString());
const company = process.env['COMPANY'] || 'tessavik';
const key = readKey(keyFile);
const program = await packProgram(files);

mkdirSync(folder, { recursive: true });
const name = `${company}-${version}.zip`;
writeFileSync(join(folder, name), program);
// Covers the exact bytes of the zip, so packing anew needs a new signature.
writeFileSync(join(folder, `${name}.sig`), signatureOf(program, key));
const list = join(folder, 'releases.json');
const releases = existsSync(list) ? JSON.parse(readFileSync(list, 'utf8')) : { firmware: {} };
/**
 * The '1.0.0' holds only for a brand without an entry; a `lowest_version_str` already in the list
 * wins over it.
 */
const release = { lowest_version_str: '1.0.0', ...releases.programs?.[company] };
releases.programs = {
  ...releases.programs,
  [company]: { ...release, version_str: version, file_path: name },
};
// Written last, so that the list does not name a package before it lies there.
writeFileSync(list, JSON.stringify(releases, undefined, 2));

const publicKey = createPublicKey(key).export({ format: 'der', type: 'spki' }).toString('base64');
console.log(`Version ${version} for ${company} lies in ${join(folder, name)}.
Programs that are to take it are started with VITE_UPDATE_PUBLIC_KEY=${publicKey}`);

function filesBelow(path: string): string[] {
  if (!statSync(join(root, path)).isDirectory()) return [path];
  // Joined with '/' on every system, as paths in a zip are.
  return readdirSync(join(root, path)).flatMap((name) => filesBelow(`${path}/${name}`));
}

function readKey(file: string): KeyObject {
  if (existsSync(file)) return createPrivateKey(readFileSync(file));
  const { privateKey } = createSigningKey();
  // Only the owner may read the new key file. Its folder has to exist already.
  writeFileSync(file, privateKey.export({ format: 'pem', type: 'pkcs8' }), { mode: 0o600 });
  return privateKey;
}

/**
 * The `never` lets the compiler treat both arguments as given after the checks.
 */
function giveUp(sentence: string): never {
  console.error(sentence);
  process.exit(1);
}
