import { chmod, copyFile, lstat, mkdir, readdir, rename, rm, stat } from 'node:fs/promises';
import { join } from 'node:path';

export interface DriverFolders {
  /** with the shipped driver service */
  program: string;
  /** gets the copy that runs */
  data: string;
}

/**
 * Puts the shipped driver service into the user's folder under the name of its version, and removes older copies.
 * Gives the path of the copy; nothing when the program comes without one.
 */
export async function installDriver(
  { program, data }: DriverFolders,
  version: string,
  platform = process.platform,
): Promise<string | undefined> {
  const ending = platform === 'win32' ? '.exe' : '';
  const shipped = join(program, `iot_driver${ending}`);
  if (!(await exists(shipped))) return undefined;

  await mkdir(data, { recursive: true });
  for (const name of await readdir(data))
    if (name.includes('iot_driver') && !isOfVersion(name, version)) await removeFile(join(data, name));

  const installed = join(data, `iot_driver_v${version}${ending}`);
  if (!(await exists(installed))) {
    // Half a copy must never pass for a whole one.
    const unfinished = `${installed}.part`;
    await copyFile(shipped, unfinished);
    await chmod(unfinished, (await stat(shipped)).mode);
    await rename(unfinished, installed);
  }
  return installed;
}

/** A name with several numbers, or with none, may be anything. */
function isOfVersion(name: string, version: string): boolean {
  const numbers = name.match(/\d+/g) ?? [];
  return numbers.length === 1 && Number(numbers[0]) === Number(version) && !name.endsWith('.part');
}

/** An old copy that still runs cannot be removed everywhere; the next start tries again. */
async function removeFile(path: string): Promise<void> {
  if ((await lstat(path)).isFile()) await rm(path, { force: true }).catch(() => {});
}

const exists = (path: string) =>
  stat(path).then(
    () => true,
    () => false,
  );
