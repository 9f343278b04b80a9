import { readFileSync } from 'node:fs';
import { utimes } from 'node:fs/promises';
import { join } from 'node:path';
import type { AppVersions, CompanyConfig } from '../app/shell/desktop_shell';
import { desktopPagePorts } from '../driver_service/page_ports';
import { placeOfBrand } from './brand_place';
import { chromiumHost } from './chromium/chromium_host';
import { profileFolder } from './chromium/profile';
import { CloudRequests } from './cloud_requests';
import { DriverKeeper } from './driver/driver_keeper';
import { readOptions, repeatOptions } from './options';
import { servePage } from './page_server';
import { Program } from './program';
import { secrets } from './secrets';
import { takeInstance } from './single_instance';
import { ProgramUpdater, type UpdateSettings } from './update/program_updater';

export interface Surroundings {
  /** the folder with `APPVersion.json` and the brands' folders */
  root: string;
  company: string;
  /** the path of the installed Chromium */
  chromium: string;
  /** program and arguments that start the program at login */
  startCommand: string[];
  updates: Omit<UpdateSettings, 'root' | 'company'>;
  /** A newer program could not start, so this one has come back. */
  hasUndoneUpdate?: boolean;
  /** Gives the folder of the built page. */
  buildPage(): Promise<string>;
}

/** The page is built with the same ones. */
const cloudSettings = [
  'VITE_COMMUNITY_API_URL',
  'VITE_COMMUNITY_FILES_URL',
  'VITE_ACCOUNT_API_URL',
  'VITE_UPDATE_API_URL',
  'VITE_UPDATE_FILES_URL',
];

/** The system tells programs apart by their names, and the programs of several brands may run at once. */
const programName = 'device-configurator';
const [usualPagePort] = desktopPagePorts;

/** The page always asks at this port for the driver service. */
const usualDriverPort = 3814;

/**
 * Runs the desktop program to its end. A second one of the brand only brings the first one's window forward. True when the
 * program is to start again.
 */
export async function runDesktopProgram(
  args: string[],
  { root, company, chromium, startCommand, updates, hasUndoneUpdate, buildPage }: Surroundings,
): Promise<boolean> {
  const options = readOptions(args);
  const { data, driverPort, isHidden, hasCloud } = options;
  const companyFolder = `company/company_${company}`;
  const brandConfig = readJson<CompanyConfig>(join(root, companyFolder, 'CONFIG.json'));
  const title = brandConfig?.productName || `${brandConfig?.displayName || 'Keyboard'} Driver`;
  const place = await placeOfBrand({ company, title }, data, profileFolder(chromium, data));
  const { pagePort = place.pagePort } = options;
  const instance = await takeInstance(pagePort, place.folder);
  if (!instance) return false;

  const origin = `http://127.0.0.1:${pagePort}`;
  const versions = readJson<Partial<AppVersions>>(join(root, 'APPVersion.json')) ?? {};
  // A brand may do without accounts, but whoever starts a cloud wants to try them.
  const companyConfig = hasCloud ? { ...brandConfig, newSingleDriver: false } : brandConfig;
  const driver = new DriverKeeper({
    port: driverPort,
    version: (process.platform === 'darwin' ? versions.IOTMacVersion : versions.IOTVersion) ?? '',
    root,
    dataFolder: data,
    origin,
  });
  // Building, the driver service and the browser take their seconds at the same time.
  void driver.installAndLaunchDriver().catch(() => {});
  const page = buildPage();
  const pageIsServed = page.then((folder) => instance.serve(servePage(folder)));
  // Who waits for it hears of a failure; until then it must not end the process.
  pageIsServed.catch(() => {});
  const settings = {
    address: `${origin}/`,
    versions,
    companyConfig,
    companyFolder,
    programFolder: root,
    icon: join(root, companyFolder, 'APP.png'),
    dataFolder: place.folder,
    isHidden,
    hasUndoneUpdate,
    pageIsServed,
  };
  const host = await chromiumHost({
    executable: chromium,
    dataFolder: place.folder,
    systemName: pagePort === usualPagePort ? programName : `${programName}-${pagePort}`,
    startCommand: {
      name: title,
      words: [...startCommand, ...repeatOptions(options)],
    },
    extraArguments:
      driverPort === usualDriverPort
        ? []
        : [`--host-resolver-rules=MAP 127.0.0.1:${usualDriverPort} 127.0.0.1:${driverPort}`],
  });
  const updater = new ProgramUpdater({ root, company, ...updates }, (work) => driver.withoutDriver(work));
  // A new program opens nothing before it has its page: ended meanwhile, it would build on and keep the next start out.
  if (updater.hasProgramBefore()) await datePage(await page, new Date(0));
  const cloud = new CloudRequests(cloudSettings.flatMap((name) => process.env[name] || []));
  const program = await Program.start(host, settings, { driver, secrets, updater, cloud });
  instance.onShow(() => program.showWindow());
  const isPageUp = await Promise.race([program.isPageUp, program.ended]);
  const isOnTrial = updater.hasProgramBefore();
  if (isPageUp) void updater.keepProgram();
  // At worst the page is built once more.
  if (isPageUp && isOnTrial) datePage(await page, new Date()).catch(() => {});
  // Before this a signal ends the process at once, which tells nothing of a new program.
  for (const signal of ['SIGINT', 'SIGTERM'] as const) process.once(signal, () => void program.end());
  // Without its page the window has no buttons, and offers no update either.
  const isToGoBack = isPageUp === false && isOnTrial;
  if (isToGoBack) void program.end();
  await program.ended;
  instance.end();
  if (isToGoBack) throw new Error('The page of the new program does not come up.');
  return program.isToStartAgain;
}

/**
 * The start builds the page again when any of its sources is newer than this. Those of the program before are older than
 * the page of the new one, which it would take for its own.
 */
const datePage = (folder: string, date: Date) => utimes(join(folder, 'built'), date, date);

/** A file that is missing or broken costs the program what stands in it, and not its start. */
function readJson<Content>(path: string): Content | undefined {
  try {
    return JSON.parse(readFileSync(path, 'utf8'));
  } catch (fault) {
    console.error(`${path} cannot be read: ${(fault as Error).message}`);
    return undefined;
  }
}
