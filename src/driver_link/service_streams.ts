import { discovery, followDeviceList } from './device_discovery';
import { driverService } from './driver_service';
import { missedTimes } from './event_buses';
import type { SystemInfo } from './gen/driver';
import { KeptStream, type StatusReceiver } from './kept_stream';
import { parseDeviceNotification } from './notification_decoder';

const deviceLists = new KeptStream(
  (abort) => driverService.client.watchDevList({}, { abort }),
  ({ devList }) => {
    discovery.devlistList = devList;
    void followDeviceList();
  },
  true,
  () => missedTimes.next(),
);
driverService.onSilence = () => deviceLists.doubt();

const notifications = new KeptStream(
  (abort) => driverService.client.watchVender({}, { abort }),
  ({ msg }) => parseDeviceNotification(msg),
  false,
  () => missedTimes.next(),
);

/** Devices may do something just now, and nobody will tell this page what it was. */
export const isMissingNews = (): boolean => notifications.isBroken;

/** While it is off, the device list is kept up to date but devices neither come nor go. */
export function HIDAttachSwich(on: boolean): void {
  discovery.isAttachmentOn = on;
}

export function watchDevList(status?: StatusReceiver): void {
  deviceLists.watch(status);
}

export function watchVender(status?: StatusReceiver): void {
  notifications.watch(status);
}

let systemInfo: AbortController | undefined;

/** Figures of the computer, for the screens of devices. One stream for the whole page; it is not reopened. */
export function watchSystemInfo(receive: (figures: SystemInfo) => void): void {
  if (systemInfo) return;
  const opened = new AbortController();
  systemInfo = opened;
  followSystemInfo(receive, opened.signal)
    .catch(() => {})
    .finally(() => {
      if (systemInfo === opened) systemInfo = undefined;
    });
}

async function followSystemInfo(receive: (figures: SystemInfo) => void, abort: AbortSignal): Promise<void> {
  for await (const figures of driverService.client.watchSystemInfo({}, { abort }).responses) receive(figures);
}

/** Ends every stream, so that a program that used the link can end as well. */
export function closeStreams(): void {
  deviceLists.close();
  notifications.close();
  systemInfo?.abort();
  systemInfo = undefined;
}
