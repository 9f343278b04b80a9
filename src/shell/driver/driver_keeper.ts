import { type ChildProcess, spawn } from 'node:child_process';
import { join } from 'node:path';
import { setTimeout as pause } from 'node:timers/promises';
import type { DriverFault } from '../../app/shell/desktop_shell';
import { isOwnPort } from '../../driver_service/other_users';
import { askVersion } from './ask_version';
import { installDriver } from './install_driver';
import { KeptPort } from './kept_port';
import { killIotProcess } from './kill_iot_process';
import { isPortInUse } from './port_in_use';

export interface DriverOptions {
  port: number;
  /** the version that this program needs */
  version: string;
  /** the folder of the program */
  root: string;
  dataFolder: string;
  /** the page that may use the devices */
  origin: string;
}

const mostRestarts = 3;
/** ms */
const pauseBetweenLooks = 100;
const pauseAtForeignPort = 3000;
const longestStart = 30_000;
const longestEnd = 3000;
/** A service that ran for so long did not fail to start. */
const soundTime = 60_000;

/** Finds, starts, replaces and restarts the driver service. Ends only the one that it has started. */
export class DriverKeeper {
  private child: ChildProcess | undefined;
  /** It ends with the last program that uses it. */
  private isShared = false;
  private readonly keptPort = new KeptPort();
  private launch: Promise<boolean> | undefined;
  private hasReplaced = false;
  /** The service is to run. */
  private isWanted = false;
  private isEnding = false;
  /** Another program has it. */
  private isAwaitingPort = false;
  /** Pending while the program is being replaced, and for good once it is. */
  private replacement: Promise<void> | undefined;
  /** in a row */
  private failures = 0;

  constructor(private readonly options: DriverOptions) {}

  /** True as soon as a service answers, false when it cannot be started. Rejects with a `DriverFault`. */
  installAndLaunchDriver(): Promise<boolean> {
    // Half a program must start no service, and neither must one that is about to make room for its successor.
    if (this.replacement) return this.replacement.then(() => this.installAndLaunchDriver());
    this.isWanted = !this.isEnding;
    this.launch ??= this.bringUp().finally(() => {
      this.launch = undefined;
    });
    return this.launch;
  }

  isOwnDriver = () => isOwnPort(this.options.port);

  /** Ends every driver service, until somebody asks for one again. */
  killIotProcess(): Promise<boolean> {
    this.isWanted = false;
    return killIotProcess(this.options.port);
  }

  /** Replaces the program while no service runs. When that fails, the old one is started again. */
  async withoutDriver(replaceProgram: () => void): Promise<void> {
    let goOn = () => {};
    this.replacement = new Promise((resolve) => {
      goOn = resolve;
    });
    try {
      await this.launch?.catch(() => {});
      await this.killIotProcess();
      replaceProgram();
    } catch (fault) {
      this.replacement = undefined;
      goOn();
      await this.installAndLaunchDriver().catch(() => {});
      throw fault;
    }
  }

  async end(): Promise<void> {
    this.isEnding = true;
    this.isWanted = false;
    await this.launch?.catch(() => {});
    const { child } = this;
    if (!child || hasEnded(child)) return;
    if (this.isShared) return void (child.connected && child.disconnect());
    const ended = new Promise((resolve) => child.once('exit', resolve));
    child.kill();
    const timer = setTimeout(() => child.kill('SIGKILL'), longestEnd);
    await ended;
    clearTimeout(timer);
  }

  private async bringUp(): Promise<boolean> {
    if (this.failures > mostRestarts) throw new Error('keeps ending' satisfies DriverFault);
    const { port, version } = this.options;
    const running = await this.runningVersion();
    // Replaced once, the service is what it is: another program may need an older one.
    if (running !== undefined && (running >= Number(version) || this.hasReplaced)) return true;
    if (this.keptPort.fd === undefined && (await isPortInUse(port))) {
      this.hasReplaced = true;
      await killIotProcess(port);
      if (!(await this.isPortFree())) this.giveUpPort();
    }
    return this.isWanted && this.start();
  }

  /** Another user's service may answer as well, and would have this one's works. */
  private async runningVersion(): Promise<number | undefined> {
    return (await this.isOwnDriver()) ? askVersion(this.options.port) : undefined;
  }

  private giveUpPort(): never {
    // That says nothing of the service.
    this.failures = 0;
    void this.startWhenPortIsFree();
    throw new Error('port taken' satisfies DriverFault);
  }

  /** The old service holds port and data folder until it has ended. */
  private async isPortFree(): Promise<boolean> {
    const giveUp = performance.now() + longestEnd;
    while (await isPortInUse(this.options.port)) {
      if (performance.now() > giveUp) return false;
      await pause(pauseBetweenLooks);
    }
    return true;
  }

  private async startWhenPortIsFree(): Promise<void> {
    // The page asks for a service again and again, and the port may be taken for hours.
    if (this.isAwaitingPort) return;
    this.isAwaitingPort = true;
    while (this.isWanted && (await isPortInUse(this.options.port))) await pause(pauseAtForeignPort);
    this.isAwaitingPort = false;
    if (this.isWanted) await this.installAndLaunchDriver().catch(() => {});
  }

  private async start(): Promise<boolean> {
    const { port, version, root, dataFolder, origin } = this.options;
    const installed = await installDriver({ program: root, data: dataFolder }, version);
    const source = ['--import', 'tsx', join(root, 'src/driver_service/main.ts')];
    const data = join(dataFolder, 'driver-data');
    const { fd } = this.keptPort;
    const place = fd === undefined ? ['--port', `${port}`] : ['--socket', '4'];
    const settings = [...place, '--data', data, '--origin', origin, '--shared'];
    const child = spawn(installed ?? process.execPath, installed ? [] : [...source, ...settings], {
      cwd: root,
      // Through the fourth one a service from source notices the end of this program, however that comes.
      stdio: ['ignore', 'inherit', 'pipe', 'ipc', fd],
      // Keys that end this program in its terminal would end the service for all others.
      detached: process.platform !== 'win32',
      windowsHide: true,
    });
    let lastWords = '';
    child.stderr!.on('data', (piece: Buffer) => {
      process.stderr.write(piece);
      lastWords = `${piece}`.trim().split('\n').at(-1) || lastWords;
    });
    const startedAt = performance.now();
    this.child = child;
    this.isShared = !installed;
    child.once('error', () => {});
    this.keptPort.follow(child);
    if (!(await this.isListening(child))) {
      // The program of another brand may have been quicker, or another user.
      if (await this.runningVersion()) return true;
      if (hasEnded(child) && (await isPortInUse(port)) && !(await this.isOwnDriver())) this.giveUpPort();
      // It ends with the one sentence that helps its user.
      if (hasEnded(child) && lastWords) throw new Error(lastWords);
      return false;
    }
    child.once('exit', () => {
      if (performance.now() - startedAt > soundTime) this.failures = 0;
      void this.restart();
    });
    return true;
  }

  private async isListening(child: ChildProcess): Promise<boolean> {
    const giveUp = performance.now() + longestStart;
    while (performance.now() < giveUp && child.pid && !hasEnded(child)) {
      if (await this.runningVersion()) return !hasEnded(child);
      await pause(pauseBetweenLooks);
    }
    return false;
  }

  /** The page finds the new service by itself, as it does after a fault of the line. */
  private async restart(): Promise<void> {
    let isBack = false;
    while (this.isWanted && !isBack && !this.isAwaitingPort && this.failures <= mostRestarts) {
      this.failures += 1;
      isBack = await this.installAndLaunchDriver().catch(() => false);
    }
    // That of another program may run better.
    if (!isBack) this.keptPort.letGo();
    // Another program was quicker with its own, and this one has ended for that alone.
    else if (hasEnded(this.child!)) this.failures = 0;
  }
}

const hasEnded = (child: ChildProcess) => child.exitCode !== null || child.signalCode !== null;
