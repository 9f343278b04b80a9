import type { UnaryCall } from '@protobuf-ts/runtime-rpc';
import { beginRestAt } from './device_rest';
import { driverService } from './driver_service';
import { type CheckSumType, DangleDevType } from './gen/driver';
import { hasGivenWay } from './one_page';

/** To the device at the path, or to the peer behind the receiver there. A refusal rejects with its reason. */
export async function sendMsg(
  bytes: ArrayLike<number>,
  devicePath: string,
  checkSumType: CheckSumType,
  dangleDevType: DangleDevType,
): Promise<boolean> {
  if (hasGivenWay()) throw new Error('Another page of this program has the devices.');
  const msg = Uint8Array.from(bytes);
  const { client } = driverService;
  const reply = await exchange(devicePath, () =>
    client.sendMsg({ devicePath, msg, checkSumType, dangleDevType }),
  );
  return accepted(reply);
}

/** To the very device at the path. False when the service cannot be reached; a refusal rejects. */
export async function sendRawMsg(
  bytes: ArrayLike<number>,
  devicePath: string,
  checkSumType: CheckSumType,
): Promise<boolean> {
  if (hasGivenWay()) return false;
  const msg = Uint8Array.from(bytes);
  const dangleDevType = DangleDevType.DangleDevTypeNone;
  const reply = await driverService.client
    .sendRawFeature({ devicePath, msg, checkSumType, dangleDevType })
    .then(({ response }) => response)
    .catch(() => undefined);
  return reply ? accepted(reply) : false;
}

export async function readMsg(devicePath: string): Promise<Uint8Array> {
  const reply = await exchange(devicePath, () => driverService.client.readMsg({ devicePath }));
  accepted(reply);
  return reply.msg;
}

export async function readRawMsg(devicePath: string): Promise<Uint8Array> {
  const { response } = await driverService.client.readRawFeature({ devicePath });
  accepted(response);
  return response.msg;
}

/** The page may learn late of an answer, while it draws; the device rests since it had the report. */
async function exchange<Reply extends object>(
  devicePath: string,
  call: () => UnaryCall<object, Reply>,
): Promise<Reply> {
  const calledAt = Date.now();
  const { response, headers = {} } = await call();
  beginRestAt(devicePath, Number(headers['report-time']), calledAt);
  return response;
}

/** The service's own text is the reason of the rejection, word for word. */
function accepted({ err }: { err: string }): true {
  if (err) throw new Error(err);
  return true;
}
