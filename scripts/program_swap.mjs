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
import { rm } from 'node:fs/promises';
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
/** Lies there until the new program has shown that it starts. */
const trialFile = (root) => join(updateFolder(root), 'trial.json');

/** Removes what an earlier update has left, unless the old program is still needed. */
export async function clearUpdate(root) {
  if (existsSync(planFile(root))) throw new Error('An earlier update has to be undone by a new start');
  // Half of an old program is none to go back to.
  rmSync(trialFile(root), { force: true });
  await rm(updateFolder(root), { recursive: true, force: true, maxRetries: 3 });
}

/**
 * Takes files and folders out of `newParts`, by their paths below the program's folder. All of them, or none. The old
 * ones are kept until `clearUpdate`.
 */
export function swapProgram(root, paths) {
  const swaps = paths.map((path) => ({ path, isAdded: !existsSync(join(root, path)) }));
  for (const { path, isAdded } of swaps) {
    const place = join(root, path);
    const kept = join(oldParts(root), path);
    for (const folder of [dirname(place), dirname(kept)]) mkdirSync(folder, { recursive: true });
    // A file is missing at no moment: without its manifest the program could not even start to mend itself.
    if (!isAdded && isFile(place)) copyFileSync(place, kept);
  }
  const unfinished = `${planFile(root)}.part`;
  writeFileSync(unfinished, JSON.stringify(swaps), { flush: true });
  renameSync(unfinished, planFile(root));
  try {
    for (const { path, isAdded } of swaps) {
      const place = join(root, path);
      if (!isAdded && !isFile(place)) renameSync(place, join(oldParts(root), path));
      renameSync(join(newParts(root), path), place);
    }
    renameSync(planFile(root), trialFile(root));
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

/** For a new program that cannot start. True when the one before is back in its place. */
export function undoUpdate(root) {
  if (!existsSync(trialFile(root))) return false;
  renameSync(trialFile(root), planFile(root));
  putBack(root);
  return true;
}

/** Can be broken off at any point and begun again. */
function putBack(root) {
  for (const { path, isAdded } of JSON.parse(readFileSync(planFile(root), 'utf8'))) {
    const place = join(root, path);
    const kept = join(oldParts(root), path);
    if (isAdded) rmSync(place, { recursive: true, force: true });
    else if (existsSync(kept)) {
      if (!isFile(kept)) rmSync(place, { recursive: true, force: true });
      renameSync(kept, place);
    }
  }
  rmSync(planFile(root));
}

const isFile = (path) => lstatSync(path).isFile();
