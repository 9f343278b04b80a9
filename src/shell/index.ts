import { readFileSync } from 'node:fs';
import { join } from 'node:path';
import { chromiumHost } from './chromium/chromium_host';
import { readOptions } from './options';
import { servePage } from './page_server';
import { startProgram } from './program';
import { takeInstance } from './single_instance';

export { USAGE } from './options';

export interface Surroundings {
  /** the folder with `APPVersion.json` and the brands' folders */
  root: string;
  company: string;
  /** the path of the installed Chromium */
  chromium: string;
  /** Gives the folder of the built page. */
  buildPage(): Promise<string>;
}

/** Runs the desktop program to its end. A second one only brings the first one's window forward. */
export async function runDesktopProgram(
  args: string[],
  { root, company, chromium, buildPage }: Surroundings,
): Promise<void> {
  const options = readOptions(args);
  const instance = await takeInstance(options.pagePort, options.data);
  if (!instance) return;
  instance.serve(servePage(await buildPage()));

  const companyFolder = `company/company_${company}`;
  const host = await chromiumHost({ executable: chromium, dataFolder: options.data, extraArguments: [] });
  const program = await startProgram(host, {
    address: `http://127.0.0.1:${options.pagePort}/`,
    versions: readJson(join(root, 'APPVersion.json')),
    companyConfig: readJson(join(root, companyFolder, 'CONFIG.json')),
    companyFolder,
    icon: join(root, companyFolder, 'APP.png'),
    dataFolder: options.data,
    isHidden: options.isHidden,
  });
  instance.onShow(() => void program.showWindow());
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void program.end());
  await program.ended;
  instance.end();
}

const readJson = (path: string) => JSON.parse(readFileSync(path, 'utf8'));
