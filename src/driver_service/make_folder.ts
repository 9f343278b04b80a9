import { mkdir, stat } from 'node:fs/promises';
import { dirname } from 'node:path';

/** Node's own way never ends where a folder is refused as if its parent were missing, as in /proc. */
export async function makeFolder(folder: string): Promise<void> {
  const isThere = (path: string) =>
    stat(path).then(
      (found) => found.isDirectory(),
      () => false,
    );
  if (await isThere(folder)) return;
  if (!(await isThere(dirname(folder)))) await makeFolder(dirname(folder));
  await mkdir(folder).catch(async (error) => {
    if (!(await isThere(folder))) throw error;
  });
}
