/**
 * Puts the parts of a new program in the place of the old ones, and undoes what was broken off. An update never
 * replaces this folder: it has to work whatever has become of the others. Uses nothing but Node itself.
 */
import {
  copyFileSync,
  existsSync,
  lstatSync,
  mkdirSync,
  readFileSync,
  renameSync,
  rmSync,
  writeFileSync,
} from 'node:fs';
import { dirname, join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';

/** ms. A swap takes moments. */
const longestSwap = 3000;

/** On the disk of the program, since only there everything moves by its name alone. */
const updateFolder = (root) => join(root, '.update');
export const newParts = (root) => join(updateFolder(root), 'new');
const oldParts = (root) => join(updateFolder(root), 'old');
/** Lies there as long as the program is neither the old one nor the new one. */
const planFile = (root) => join(updateFolder(root), 'plan.json');

/** Removes what an earlier update has left, unless the old program is among it. */
export function clearUpdate(root) {
  if (existsSync(planFile(root))) throw new Error('An earlier update has to be undone by a new start');
  rmSync(updateFolder(root), { recursive: true, force: true });
}

/** Takes files and folders out of `newParts`, by their paths below the program's folder. All of them, or none. */
export function swapProgram(root, paths) {
  const swaps = paths.map((path) => ({ path, isAdded: !existsSync(join(root, path)) }));
  for (const { path, isAdded } of swaps) {
    const place = join(root, path);
    const kept = join(oldParts(root), path);
    for (const folder of [dirname(place), dirname(kept)]) mkdirSync(folder, { recursive: true });
    // A file is missing at no moment: without its manifest the program could not even start to mend itself.
    if (!isAdded && !isFolder(place)) copyFileSync(place, kept);
  }
  const unfinished = `${planFile(root)}.part`;
  writeFileSync(unfinished, JSON.stringify(swaps), { flush: true });
  renameSync(unfinished, planFile(root));
  try {
    for (const { path, isAdded } of swaps) {
      const place = join(root, path);
      if (!isAdded && isFolder(place)) renameSync(place, join(oldParts(root), path));
      renameSync(join(newParts(root), path), place);
    }
    rmSync(planFile(root));
  } catch (fault) {
    putBack(root);
    throw fault;
  }
}

/** For the start of the program. Another start may be swapping at this very moment. */
export async function undoBrokenSwap(root) {
  if (!existsSync(planFile(root))) return;
  await pause(longestSwap);
  if (existsSync(planFile(root))) putBack(root);
}

/** Can be broken off at any point and begun again. */
function putBack(root) {
  for (const { path, isAdded } of JSON.parse(readFileSync(planFile(root), 'utf8'))) {
    const place = join(root, path);
    const kept = join(oldParts(root), path);
    if (isAdded) rmSync(place, { recursive: true, force: true });
    else if (existsSync(kept)) {
      if (isFolder(kept)) rmSync(place, { recursive: true, force: true });
      renameSync(kept, place);
    }
  }
  rmSync(planFile(root));
}

const isFolder = (path) => lstatSync(path).isDirectory();
