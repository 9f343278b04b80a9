import type { DeviceRecord } from './device_records';
import { beginRest } from './device_rest';
import { driverService } from './driver_service';
import { DangleDevType, LightType } from './gen/driver';
import { refusalOf } from './grpc_web_transport';
import { getIsUseIOTSDK } from './service_choice';

export interface ServiceVersion {
  /** Decimal digits. */
  version: string;
  timeStamp: string;
}

/** "stop" ends the service's own traffic with the receivers, for the time of a long exchange with one. */
export async function changeWirelessLoopStatus(mode: 'start' | 'stop'): Promise<boolean> {
  return driverService.client.changeWirelessLoopStatus({ lock: mode === 'stop' }).then(
    () => true,
    () => false,
  );
}

export async function cleanDevByPath(devicePath: string): Promise<boolean> {
  return driverService.client.cleanDev({ devicePath }).then(
    ({ response }) => response.err === '',
    () => false,
  );
}

/** Nothing when no service answers. */
export async function getIotVersion(): Promise<ServiceVersion | undefined> {
  return driverService.client.getVersion({}).then(
    ({ response }) => ({ version: response.baseVersion, timeStamp: response.timeStamp }),
    () => undefined,
  );
}

/** True as well when a service answers that refuses everything. */
export async function isServiceRunning(): Promise<boolean> {
  return driverService.client.getVersion({}).then(
    () => true,
    (failure) => refusalOf(failure) !== undefined,
  );
}

const hostDrivenEffects = new Map([
  ['LightMusicFollow2', LightType.Music2],
  ['LightScreenColor', LightType.Screen],
]);

/** On these the host draws nothing: it need not be told so again before every write. */
const leftAlone = new WeakSet<DeviceRecord>();

/** The host draws these two effects; every other one runs on the device alone. */
export async function startLight(effect: string, screenId: number, record: DeviceRecord): Promise<void> {
  const type = hostDrivenEffects.get(effect);
  if (type === undefined) return;
  leftAlone.delete(record);
  await setLightType(type, screenId, record);
}

export async function stopLight(record: DeviceRecord): Promise<void> {
  if (leftAlone.has(record)) return;
  leftAlone.add(record);
  try {
    await setLightType(LightType.Other, 0, record);
  } catch (fault) {
    leftAlone.delete(record);
    throw fault;
  }
  // Its last report may just have gone out.
  beginRest(String(record.devAddr));
}

async function setLightType(lightType: LightType, screenId: number, record: DeviceRecord): Promise<void> {
  if (!(await getIsUseIOTSDK())) return;
  const devicePath = String(record.devAddr);
  await driverService.client.setLightType({ devicePath, lightType, screenId, dangleDevType: peerOf(record) });
}

/** Told by the connection, unlike the peer of a report, which goes by the device's type alone. */
function peerOf({ connect, type }: DeviceRecord): DangleDevType {
  if (connect !== '24g') return DangleDevType.DangleDevTypeNone;
  return type === 'keyboard' ? DangleDevType.Keyboard : DangleDevType.Mouse;
}
