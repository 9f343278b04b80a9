import { sleep } from '../common';
import { DriverClient } from './driver_client';
import type { LinkStatus, StatusReceiver } from './kept_stream';
import { hasGivenWay, holdOnToDevices, loseDevices, takeDevices, untilLookedAt } from './one_page';
import { getIsUseIOTSDK } from './service_choice';

export interface LaunchResult {
  result: boolean;
}

/** Resolves as soon as a driver service answers: true, or false when it cannot be started. */
export type DriverStarter = () => Promise<boolean>;

let startDriver: DriverStarter | undefined;

/** The page has no processes. The desktop program has, and registers how it starts the driver service. */
export function registerDriverStarter(start: DriverStarter | undefined): void {
  startDriver = start;
}

let connectThroughBrowser = async () => {};

/** The browser's own way to the devices needs the transport, which needs this file: so it registers itself. */
export function registerBrowserRoad(connect: () => Promise<void>): void {
  connectThroughBrowser = connect;
}

let launch: Promise<LaunchResult> | undefined;

export const DriverLauncher = {
  getIsUseIOTSDK,

  /**
   * Finds the running driver service, or asks the system to start it, and follows its devices. Who calls
   * during a launch gets that launch's result.
   */
  autoConnect(status?: StatusReceiver): Promise<LaunchResult> {
    launch ??= (startDriver ? connectDesktopBuild(startDriver, status) : connectWebBuild(status)).finally(
      () => {
        launch = undefined;
      },
    );
    return launch;
  },
};

async function connectDesktopBuild(start: DriverStarter, status?: StatusReceiver): Promise<LaunchResult> {
  const isStarted = await start().catch((fault) => {
    // The user can mend it, and has to hear of it until then.
    void comeBack(status);
    throw fault;
  });
  if (!isStarted) {
    void comeBack(status);
    return { result: false };
  }
  await startDriverWatch(status);
  return { result: true };
}

async function connectWebBuild(status?: StatusReceiver): Promise<LaunchResult> {
  if (!(await getIsUseIOTSDK())) {
    await connectThroughBrowser();
    return { result: true };
  }
  if (!(await findService())) return { result: false };
  await startDriverWatch(status);
  return { result: true };
}

async function findService(): Promise<boolean> {
  if (await DriverClient.isServiceRunning()) return true;
  openServiceLink();
  for (let look = 0; look < 5; look += 1) {
    await sleep(100);
    if (await DriverClient.isServiceRunning()) return true;
  }
  return false;
}

let linkFrame: HTMLIFrameElement | undefined;

/**
 * Starts an installed service; without one nothing happens. Safari would leave the page for a link that it cannot open,
 * so a frame follows it. The frame stays: with it would go the browser's question whether to open the service.
 */
function openServiceLink(): void {
  if (typeof document === 'undefined') return;
  linkFrame?.remove();
  linkFrame = document.createElement('iframe');
  linkFrame.hidden = true;
  linkFrame.src = 'iotdriver://';
  document.body.append(linkFrame);
}

async function startDriverWatch(status?: StatusReceiver): Promise<void> {
  if (!hasGivenWay()) await followDevices(status);
}

async function followDevices(status?: StatusReceiver): Promise<void> {
  await takeDevices(() => void giveWay(status));
  // Whoever had the devices before may have ended while the loop was stopped.
  await DriverClient.changeWirelessLoopStatus('start');
  openStreams(status);
}

/** Leaves the devices to another page, until the user turns to this one again. */
async function giveWay(status?: StatusReceiver): Promise<void> {
  DriverClient.closeStreams();
  DriverClient.devlistList = [];
  // However soon he turns to it, each device comes as a new visit: the other page may have changed it.
  await Promise.all([untilLookedAt(), DriverClient.findSupportDev()]);
  await followDevices(status);
}

const endsOfStream: LinkStatus[] = ['reconnect_failed', 'reconnect_refused', 'program_ended'];

/** The device list tells how the link stands: notifications stay away for hours on a sound one too. */
function openStreams(status?: StatusReceiver): void {
  if (hasGivenWay()) return;
  const follow = (state: LinkStatus) => {
    if (endsOfStream.includes(state)) void comeBack(status);
  };
  DriverClient.watchDevList((state) => {
    // A program outside this browser does not know that it should have waited.
    if (state === 'taken') return holdOnToDevices() ? openStreams(status) : loseDevices();
    status?.(state);
    follow(state);
  });
  DriverClient.watchVender(follow);
}

let isLookingForService = false;

/** A stream gave up, but the service may be started again at any time, or let this user in. */
async function comeBack(status?: StatusReceiver): Promise<void> {
  if (isLookingForService) return;
  isLookingForService = true;
  do await sleep(3000);
  while (!(await (startDriver ? startDriver().catch(() => false) : DriverClient.getIotVersion())));
  isLookingForService = false;
  await startDriverWatch(status);
}
