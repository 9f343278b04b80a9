import { setTimeout as wait } from 'node:timers/promises';
import type { MessageInitShape } from '@bufbuild/protobuf';
import si from 'systeminformation';
import type { SystemInfoSchema } from './gen/driver_pb';

type SystemInfo = MessageInitShape<typeof SystemInfoSchema>;

const PAUSE = 1000;

/** The computer's load, read again every second until the signal ends it. */
export async function* watchComputer(signal: AbortSignal): AsyncGenerator<SystemInfo> {
  while (!signal.aborted) {
    yield await readComputer();
    await wait(PAUSE, undefined, { signal });
  }
}

async function readComputer(): Promise<SystemInfo> {
  const [disks, networks, temperature, memory, load] = await Promise.all([
    si.fsSize(),
    si.networkStats('*'),
    si.cpuTemperature(),
    si.mem(),
    si.currentLoad(),
  ]);
  // Volumes that share one disk each report the whole of it.
  const ownSpace = [...new Map(disks.map((disk) => [`${disk.size}/${disk.available}`, disk])).values()];
  return {
    diskSpaceTotal: bytes(sum(ownSpace, (disk) => disk.size)),
    diskSpceAvailable: bytes(sum(ownSpace, (disk) => disk.available)),
    netWorkTotalUp: bytes(sum(networks, (network) => network.tx_bytes)),
    netWorkTotalDown: bytes(sum(networks, (network) => network.rx_bytes)),
    cpuTemperater: temperature.main ?? 0,
    memTotal: bytes(memory.total),
    memUsed: bytes(memory.active),
    cpuUsage: load.currentLoad,
  };
}

function sum<Item>(items: Item[], size: (item: Item) => number): number {
  return items.reduce((total, item) => total + (size(item) || 0), 0);
}

/** Some systems report no figure, or a negative one, for what they cannot measure. */
function bytes(count: number): bigint {
  return BigInt(Math.max(0, Math.round(count || 0)));
}
