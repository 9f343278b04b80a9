import { mkdir, writeFile } from 'node:fs/promises';
import { dirname, join, normalize, sep } from 'node:path';
import { Uint8ArrayReader, Uint8ArrayWriter, ZipReader } from '@zip.js/zip.js';

/** What a package brings of these takes the place of the whole old one; of all else, file by file. */
const replacedWhole = ['company', 'dist', 'src', 'APPVersion.json', 'CurrentCompany.json', 'package.json'];

/** Starts the program and undoes broken updates, so it outlives them. */
const starter = 'scripts/';

/** A package may say "./src" for "src". */
const tidied = (path: string) => normalize(path).replaceAll(sep, '/');

/**
 * Lays the files of a package out in a folder and gives the paths that are to be replaced. Rejects when any file is
 * damaged, or would land outside the folder.
 */
export async function unpackProgram(
  bytes: Uint8Array,
  folder: string,
  report: (fraction: number) => void,
): Promise<string[]> {
  const archive = new ZipReader(new Uint8ArrayReader(bytes), { checkSignature: true, useWebWorkers: false });
  const paths = new Set<string>();
  try {
    const entries = await archive.getEntries();
    for (const [index, entry] of entries.entries()) {
      report(index / entries.length);
      const path = tidied(entry.filename);
      // Some systems take "Scripts" for the same folder.
      if (entry.directory || path.toLowerCase().startsWith(starter)) continue;
      const file = join(folder, path);
      await mkdir(dirname(file), { recursive: true });
      await writeFile(file, await entry.getData(new Uint8ArrayWriter()), { flush: true });
      const top = path.split('/')[0]!;
      paths.add(replacedWhole.includes(top) ? top : path);
    }
  } finally {
    await archive.close();
  }
  return [...paths];
}
