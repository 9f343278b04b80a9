/*
 * Answers the page's calls by passing them to the device list, the stores and the system watcher.
 * Sends and reads of reports go through one `Turns` object by device path and caller, and a
 * successful one stamps the reply with the time at which the device was done. Their failures, and
 * those of the store calls, come back as a sentence in the reply's `err` or `errStr`, while
 * `setLightType`, `getWeather` and a device list lost to another page throw a `ConnectError`.
 */
import { Code, ConnectError, type HandlerContext, type ServiceImpl } from '@connectrpc/connect';
import { REPORT_TIME } from './access';
import { callerKey, PageInCharge } from './callers';
import { toReport } from './checksum';
import type { Database } from './database';
import type { Device } from './device';
import type { DeviceList } from './device_list';
import {
  type DangleDevType,
  DeviceListChangeType,
  type DriverGrpc,
  type ReadMsg,
  type SendMsg,
} from './gen/driver_pb';
import { watchComputer } from './system_info';
import { Turns } from './turns';
import { version } from './version';

const NO_MICROPHONE = 'This driver service does not control the microphone: use the system settings.';

/** Every method of the contract; what this service cannot do says so. */
export function driverGrpc(devices: DeviceList, database: Database): ServiceImpl<typeof DriverGrpc> {
  // Each message carries the whole list as it stands now, and the type tells only why it was sent.
  // A page that missed a change is therefore right again after the next one.
  function devList(type: DeviceListChangeType) {
    return { devList: devices.all().map((device) => device.listing()), type };
  }

  const pageInCharge = new PageInCharge();
  const turns = new Turns();

  function send({ devicePath, msg, checkSumType }: SendMsg, context: HandlerContext, peer?: DangleDevType) {
    const report = toReport(msg, checkSumType);
    const work = async () => {
      // For a path without a device `demandAccess` may fail with more exact advice. When it
      // resolves, `at` still fails with its general sentence, unless the device has come in the
      // meantime.
      if (!devices.has(devicePath)) await devices.demandAccess(devicePath);
      const device = devices.at(devicePath);
      // Compared with `undefined` because a peer may have the value 0, which must not turn the
      // send into a raw one.
      await (peer === undefined ? device.sendRaw(report) : device.send(report, peer));
      tellReportTime(context);
    };
    return outcome(() => turns.send(devicePath, context.values.get(callerKey), work, context.signal));
  }

  function read(
    { devicePath }: ReadMsg,
    context: HandlerContext,
    work: (device: Device) => Promise<Uint8Array>,
  ) {
    return answer(async () => {
      const caller = context.values.get(callerKey);
      // The path is looked up inside the callback, so what counts is the device that is there when
      // `turns` runs it, not the one at the time of the call.
      const msg = await turns.read(devicePath, caller, async () => work(devices.at(devicePath)));
      tellReportTime(context);
      return msg;
    });
  }

  return {
    async *watchDevList(_, { signal, requestHeader, values }: HandlerContext) {
      const lost = pageInCharge.take(requestHeader.get('Origin'), values.get(callerKey));
      // `follow` registers at once, before the first list goes out. A change that comes while that
      // list is on its way waits in the feed; following only after the `yield` would lose it.
      const changes = devices.changes.follow(AbortSignal.any([signal, lost]));
      if (!lost.aborted) yield devList(DeviceListChangeType.Init);
      for await (const type of changes) yield devList(type);
      // The loop ends for either signal. A page that left ends quietly, and only one that was
      // replaced gets the error, even if it was replaced before its first list.
      if (lost.aborted) throw new ConnectError('Another program has the devices now.', Code.Aborted);
    },

    async *watchVender(_, { signal }: HandlerContext) {
      const notifications = devices.notifications.follow(signal);
      // Devices may be silent for hours, and a browser drops a stream that has not even begun by then.
      yield { msg: new Uint8Array() };
      for await (const msg of notifications) yield { msg };
    },

    async *watchSystemInfo(_, { signal }: HandlerContext) {
      yield* watchComputer(signal);
    },

    sendMsg: (request, context) => send(request, context, request.dangleDevType),
    readMsg: (request, context) => read(request, context, (device) => device.read()),
    sendRawFeature: (request, context) => send(request, context),
    readRawFeature: (request, context) => read(request, context, (device) => device.readRaw()),

    /**
     * The service hears and sees nothing of the computer, so these effects stand still. That is no failure
     * for the page, which names the effect again after every write to a device.
     */
    setLightType({ devicePath, lightType, dangleDevType }) {
      try {
        devices.at(devicePath).setLight(lightType, dangleDevType);
        return {};
      } catch (error) {
        throw new ConnectError(sentence(error), Code.NotFound);
      }
    },

    changeWirelessLoopStatus({ lock }) {
      devices.lockWirelessLoop(lock);
      return {};
    },

    insertDb: ({ dbPath, key, value }) => outcome(() => database.put(dbPath, key, value)),
    deleteItemFromDb: ({ dbPath, key }) => outcome(() => database.delete(dbPath, key)),

    async getItemFromDb({ dbPath, key }) {
      try {
        const value = await database.get(dbPath, key);
        // An entry with an empty value is still found, since an empty array is truthy; only
        // `undefined` means that there is none.
        return value ? { value } : { errStr: 'There is no entry of this key.' };
      } catch (error) {
        return { errStr: sentence(error) };
      }
    },
    getAllKeysFromDb: ({ dbPath }) => list(() => database.keys(dbPath)),
    getAllValuesFromDb: ({ dbPath }) => list(() => database.values(dbPath)),

    // The device stays in the list and no change is announced; only its handle is given up until
    // the next exchange.
    cleanDev: ({ devicePath }) => outcome(async () => devices.at(devicePath).close()),
    getVersion: () => version,

    async *upgradeOTAGATT() {
      yield {
        progress: 0,
        err: 'This driver service does not upgrade devices over Bluetooth: use the cable.',
      };
    },
    muteMicrophone: () => ({ err: NO_MICROPHONE }),
    toggleMicrophoneMute: () => ({ err: NO_MICROPHONE }),
    getMicrophoneMute: () => ({ err: NO_MICROPHONE }),
    getWeather() {
      throw new ConnectError('This driver service knows no weather.', Code.Unimplemented);
    },
  };
}

/** Who leaves the device a pause counts from now on, and not from when the reply has reached him. */
function tellReportTime({ responseHeader }: HandlerContext): void {
  responseHeader.set(REPORT_TIME, String(Date.now()));
}

async function outcome(work: () => Promise<void>) {
  try {
    await work();
    return {};
  } catch (error) {
    return { err: sentence(error) };
  }
}

async function answer(read: () => Promise<Uint8Array>) {
  try {
    return { msg: await read() };
  } catch (error) {
    return { err: sentence(error) };
  }
}

async function list(read: () => Promise<Uint8Array[]>) {
  try {
    return { data: await read() };
  } catch (error) {
    return { errStr: sentence(error) };
  }
}

/** Never empty, since an empty text would mean success. */
function sentence(error: unknown): string {
  // An error without a message gives its name, `Error`; a thrown empty string gets past both
  // earlier choices and ends at the fixed sentence.
  return (error instanceof Error && error.message) || String(error) || 'The call failed.';
}
