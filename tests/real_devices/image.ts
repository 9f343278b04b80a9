import { spawnSync } from 'node:child_process';
import { readdirSync, readFileSync, statSync } from 'node:fs';
import { join } from 'node:path';
import { build, type Rolldown } from 'vite';

const root = join(import.meta.dirname, '..', '..');
const inside = join(import.meta.dirname, 'inside');
/** Programs of this computer that the machine has as well. */
const programs = ['/bin/busybox', '/bin/udevadm', '/lib/systemd/systemd-udevd'];
/** Gives whoever sits at the screen the rights that other rules name. */
const seatRules = '/lib/udev/rules.d/73-seat-late.rules';
/** Packages with compiled parts, which cannot be bundled. */
const compiled = ['node-hid', 'classic-level'];

/** By their places in the machine. */
type Files = Map<string, Uint8Array>;

/** All files that the machine has: it sees nothing else of this computer. */
export async function buildImage(modules: string): Promise<Uint8Array[]> {
  const files: Files = new Map([
    ['init', readFileSync(join(inside, 'init'))],
    [seatRules.slice(1), readFileSync(seatRules)],
  ]);
  addFolder(files, modules, 'modules');
  for (const path of programs) addProgram(files, path);
  addProgram(files, process.execPath, 'bin/node');
  for (const name of withDependencies(compiled))
    addFolder(files, join(root, 'node_modules', name), `program/node_modules/${name}`);
  await addBundles(files);
  return archive(files);
}

function addFolder(files: Files, folder: string, place: string): void {
  for (const name of readdirSync(folder, { recursive: true, encoding: 'utf8' })) {
    const path = join(folder, name);
    if (path.endsWith('.node') && path.includes('linux-x64/')) addProgram(files, path, join(place, name));
    else if (statSync(path).isFile()) files.set(join(place, name), readFileSync(path));
  }
}

/** With the libraries that it loads. */
function addProgram(files: Files, path: string, place = path.slice(1)): void {
  files.set(place, readFileSync(path));
  const { stdout } = spawnSync('ldd', [path], { encoding: 'utf8' });
  for (const [library] of stdout.matchAll(/\/\S+(?= \()/g))
    files.set(library.slice(1), readFileSync(library));
}

function withDependencies(names: string[]): Set<string> {
  const all = new Set(names);
  // What is added on the way gets its turn as well.
  for (const name of all) {
    const description = readFileSync(join(root, 'node_modules', name, 'package.json'), 'utf8');
    for (const needed of Object.keys(JSON.parse(description).dependencies ?? {})) all.add(needed);
  }
  return all;
}

/** The machine is too slow to translate hundreds of source files. */
async function addBundles(files: Files): Promise<void> {
  const input = { service: join(root, 'src/driver_service/main.ts'), inside: join(inside, 'main.ts') };
  const { output } = (await build({
    root,
    configFile: false,
    logLevel: 'error',
    ssr: { noExternal: true, external: compiled },
    build: { ssr: true, write: false, target: 'node20', rolldownOptions: { input } },
  })) as Rolldown.RolldownOutput;
  for (const file of output)
    files.set(`program/${file.fileName}`, Buffer.from(file.type === 'chunk' ? file.code : file.source));
  files.set('program/package.json', Buffer.from('{ "type": "module" }'));
}

const DIRECTORY = 0o040755;
const FILE = 0o100755;

/** In the form that the kernel unpacks: a head of 13 numbers, the name and the data, each filled up to four bytes. */
function archive(files: Files): Uint8Array[] {
  const pieces: Uint8Array[] = [];
  const add = (name: string, mode: number, data: Uint8Array = new Uint8Array()) => {
    const numbers = [0, mode, 0, 0, 1, 0, data.length, 0, 0, 0, 0, name.length + 1, 0];
    const head = `070701${numbers.map((number) => number.toString(16).padStart(8, '0')).join('')}${name}\0`;
    pieces.push(Buffer.from(head.padEnd(Math.ceil(head.length / 4) * 4, '\0')));
    pieces.push(data, new Uint8Array(-data.length & 3));
  };
  const folders = new Set<string>();
  for (const [path, data] of files) {
    for (let end = path.indexOf('/'); end > 0; end = path.indexOf('/', end + 1)) {
      const folder = path.slice(0, end);
      if (!folders.has(folder)) add(folder, DIRECTORY);
      folders.add(folder);
    }
    add(path, FILE, data);
  }
  add('TRAILER!!!', 0);
  return pieces;
}
