import { existsSync, linkSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { makeFolder } from '../driver_service/make_folder';
import { desktopPagePorts } from '../driver_service/page_ports';

/** What the program of a brand has for itself. The driver service and the user's works belong to all brands. */
export interface BrandPlace {
  /** Its window and its settings. */
  folder: string;
  /** The page finds its settings by its address, so that stays the same. */
  pagePort: number;
}

export interface Brand {
  company: string;
  /** of its window */
  title: string;
}

/**
 * A brand takes its place at its first start on this computer, and keeps it. One of them has the data folder itself: all
 * brands had that one place once, and whoever left a window there finds it again. `window` is where its browser keeps it.
 */
export async function placeOfBrand(
  { company, title }: Brand,
  data: string,
  window: string,
): Promise<BrandPlace> {
  for (const [at, pagePort] of desktopPagePorts.entries()) {
    const folder = at === 0 ? data : join(data, `program_${pagePort}`);
    if (at === 0 && !existsSync(join(data, 'brand')) && isLeftByAnother(window, title)) continue;
    if ((await ownerOf(folder, company)) === company) return { folder, pagePort };
  }
  throw new Error(
    `The data folder ${data} has no room for another brand: remove a program_... folder there.`,
  );
}

/** The browser keeps the titles of the pages that a window has shown. */
function isLeftByAnother(window: string, title: string): boolean {
  try {
    return !readFileSync(join(window, 'Default', 'History')).includes(title);
  } catch {
    return false;
  }
}

/** Takes the folder for the brand unless another one has it. */
async function ownerOf(folder: string, company: string): Promise<string> {
  const file = join(folder, 'brand');
  const draft = `${file}_${process.pid}`;
  try {
    await makeFolder(folder);
    writeFileSync(draft, company);
    // Whole or not at all, and for one of two that start at the same time.
    linkSync(draft, file);
  } catch (fault) {
    if ((fault as NodeJS.ErrnoException).code === 'EEXIST') return readFileSync(file, 'utf8');
    // A folder that cannot be used is told of by whoever needs it next.
  } finally {
    rmSync(draft, { force: true });
  }
  return company;
}
