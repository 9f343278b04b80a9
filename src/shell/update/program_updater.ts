import { existsSync } from 'node:fs';
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { promisify } from 'node:util';
import { inflateRaw } from 'node:zlib';
import { clearUpdate, newParts, swapProgram } from '../../../scripts/program_swap.mjs';
import type { DriverPackage } from '../../app/shell/desktop_shell';
import { isNewerVersion } from '../../app/updates/versions';
import { fetchPackages } from './new_packages';
import { fetchSigned } from './signed_package';
import { unpackProgram } from './unpack_program';

export interface UpdateSettings {
  /** the folder of the program */
  root: string;
  company: string;
  /** where the update server keeps its packages */
  filesBase: string;
  /** Without it nothing is updated. */
  publicKey: string;
}

/** Ends the driver service for the work, and brings it back when the work fails. */
type WithoutDriver = (work: () => void) => Promise<void>;

type Report = (fraction: number) => void;

const shippedDriver = process.platform === 'win32' ? 'iot_driver.exe' : 'iot_driver';

/** Replaces the program, and the driver service that it ships, with newer ones. */
export class ProgramUpdater {
  private isUpdating = false;

  constructor(
    private readonly settings: UpdateSettings,
    private readonly withoutDriver: WithoutDriver,
  ) {}

  /** True when the new program is in place and waits for its start; otherwise the old one is as it was. */
  async upgradeSoftware(
    system: 'win' | 'mac',
    programPath: string,
    driver: DriverPackage | undefined,
    report: Report,
  ): Promise<boolean> {
    if (this.isUpdating) return false;
    this.isUpdating = true;
    const { root } = this.settings;
    try {
      // What lies there is somebody's work.
      if (existsSync(join(root, '.git'))) throw new Error('A checkout is updated with git');
      await clearUpdate(root);
      await this.install(system, programPath, driver, report);
      return true;
    } catch (fault) {
      console.error(`The program could not be updated: ${(fault as Error).message}`);
      await this.clearUp();
      return false;
    } finally {
      this.isUpdating = false;
    }
  }

  /** This program has yet to show that it starts. The folder that undoes updates marks that, and may be an older one. */
  hasProgramBefore(): boolean {
    return existsSync(join(newParts(this.settings.root), '../trial.json'));
  }

  /** This program starts, so the one before is no longer needed. */
  async keepProgram(): Promise<void> {
    this.isUpdating = true;
    await this.clearUp();
    this.isUpdating = false;
  }

  /** What cannot be removed yet is removed by the next update. */
  private async clearUp(): Promise<void> {
    try {
      await clearUpdate(this.settings.root);
    } catch {}
  }

  private async install(
    system: 'win' | 'mac',
    programPath: string,
    driver: DriverPackage | undefined,
    report: Report,
  ): Promise<void> {
    const { root } = this.settings;
    report(0);
    const program = await this.fetch(programPath, part(report, 0, 0.25));
    const service = driver && (await this.fetchDriver(driver.path, part(report, 0.25, 0.5)));
    const reportFiles = part(report, driver ? 0.5 : 0.25, 0.75);
    const paths = new Set(await unpackProgram(program, newParts(root), reportFiles));
    await this.refuseOlder(paths);
    const packages = await fetchPackages(root, newParts(root));
    if (packages) paths.add(packages);
    if (service) {
      await writeFile(join(newParts(root), shippedDriver), service, { mode: 0o755, flush: true });
      paths.add(shippedDriver);
    }
    await this.correctVersions(system, paths, service && driver?.serverVersion);
    await this.withoutDriver(() => swapProgram(root, [...paths]));
    report(1);
  }

  private fetch(path: string, report: Report): Promise<Buffer> {
    const { filesBase, publicKey } = this.settings;
    if (!publicKey) throw new Error('This build has no key to check updates with');
    const address = /^https?:/.test(path) ? path : `${filesBase}/${path}`;
    return fetchSigned(address, publicKey, report);
  }

  /** Nothing when it is none for this system: Linux is offered the one for Windows. */
  private async fetchDriver(path: string, report: Report): Promise<Buffer | undefined> {
    const service = await promisify(inflateRaw)(await this.fetch(path, report));
    const isForWindows = service.subarray(0, 2).toString('latin1') === 'MZ';
    return isForWindows && process.platform !== 'win32' ? undefined : service;
  }

  /** What a server says of a package is not signed, and an older program has faults that are known. */
  private async refuseOlder(paths: ReadonlySet<string>): Promise<void> {
    const { root, company } = this.settings;
    const versionIn = async (folder: string, configFolder: string) => {
      const config = await readJson(join(configFolder, `company/company_${company}/CONFIG.json`)).catch(
        () => {},
      );
      return config?.appVersion || (await readJson(join(folder, 'APPVersion.json'))).APPVersion;
    };
    const installed = await versionIn(root, root);
    const offered = await versionIn(newParts(root), paths.has('company') ? newParts(root) : root);
    if (!isNewerVersion(offered, installed)) throw new Error(`${offered} is not newer than ${installed}`);
  }

  /** The driver service is copied and started under its number, so that must be the number of the file in place. */
  private async correctVersions(
    system: 'win' | 'mac',
    paths: ReadonlySet<string>,
    newDriverVersion: string | undefined,
  ): Promise<void> {
    const { root } = this.settings;
    const file = join(newParts(root), 'APPVersion.json');
    const versions = await readJson(file);
    const key = system === 'mac' ? 'IOTMacVersion' : 'IOTVersion';
    if (newDriverVersion !== undefined) versions[key] = /\d+/.exec(newDriverVersion)?.[0] ?? '';
    else if (existsSync(join(root, shippedDriver)) && !paths.has(shippedDriver))
      versions[key] = (await readJson(join(root, 'APPVersion.json')))[key];
    await writeFile(file, JSON.stringify(versions, null, 4), { flush: true });
  }
}

const readJson = async (path: string) => JSON.parse(await readFile(path, 'utf8'));

/** Reports a part of the work as its share of the whole. */
const part =
  (report: Report, from: number, to: number): Report =>
  (fraction) =>
    report(from + fraction * (to - from));
