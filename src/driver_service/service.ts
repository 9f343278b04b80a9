import { createServer, type IncomingMessage, type Server, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { setTimeout as pause } from 'node:timers/promises';
import { connectNodeAdapter } from '@connectrpc/connect-node';
import { admit, MAX_REQUEST_BYTES, refuse } from './access';
import { callerOf } from './callers';
import { Database } from './database';
import { DeviceList } from './device_list';
import { driverGrpc } from './driver_grpc';
import { DriverGrpc } from './gen/driver_pb';
import { loadHidLibrary } from './hid/library';
import { watchRealDevices } from './hid/real_devices';
import type { ServiceOptions } from './options';
import { PageOwners } from './page_owners';
import { SimulatedBench } from './simulated/bench';
import { Control } from './simulated/control';
import { answerControl, CONTROL_PATH } from './simulated/control_channel';

/** ms */
const timeToSendAgain = 100;

export interface RunningService {
  port: number;
  /** What it listens at, for another process. Who was handed a server would take calls as well. */
  socket: Server;
  /** A page that has used it is still served, perhaps to a hidden window. */
  isNeeded(): Promise<boolean>;
  stop(): Promise<void>;
}

export async function startService(options: ServiceOptions): Promise<RunningService> {
  const database = await Database.open(options.data);
  const devices = new DeviceList();
  const bench = new SimulatedBench(devices, database);
  const hid = options.simulate
    ? undefined
    : await watchRealDevices(devices, bench, database, loadHidLibrary, console.error);
  for (const device of options.simulate ?? []) await bench.plug(device);

  const pages = new Set<string>();
  const open = new Set<ServerResponse>();
  const breakStreams = (page?: string) => {
    for (const response of open) if (!page || response.req.headers.origin === page) response.destroy();
  };
  // It asks again, and hears why it has the devices no longer.
  const pageOwners = new PageOwners(breakStreams);
  const control = new Control(bench, () => breakStreams());
  const handleCall = connectNodeAdapter({
    routes: (router) => router.service(DriverGrpc, driverGrpc(devices, database)),
    connect: false,
    grpc: false,
    acceptCompression: [],
    contextValues: callerOf,
    readMaxBytes: MAX_REQUEST_BYTES,
  });

  const letIn = { origins: options.origins, pageOwners };
  const answer = async (request: IncomingMessage, response: ServerResponse) => {
    if (!(await admit(request, response, letIn))) return;
    if (request.headers.origin) pages.add(request.headers.origin);
    if (options.control && request.url?.startsWith(CONTROL_PATH)) {
      answerControl(request, response, control);
      return;
    }
    open.add(response);
    response.once('close', () => open.delete(response));
    handleCall(request, response);
  };
  const server = createServer((request, response) => {
    // Whatever is wrong with one request is no reason to leave all other callers alone.
    answer(request, response).catch(() =>
      response.headersSent ? response.destroy() : refuse(response, 400, 'The request is broken'),
    );
  });
  // A call that meets the end of an idle connection would fail, so the pages end theirs.
  server.keepAliveTimeout = 600_000;
  const port = await listen(server, options);
  return {
    port,
    socket: (server as unknown as { _handle: Server })._handle,
    async isNeeded() {
      const owners = await Promise.all([...pages].map((page) => pageOwners.of(page)));
      return owners.includes('this user');
    },
    async stop() {
      // A browser sends a call again when its connection breaks, and nobody else may have the port by then.
      const hasSentAgain = pause(timeToSendAgain);
      server.on('connection', (socket) => socket.destroy());
      // Breaks the streams off: the page reopens those, but never one that ended well.
      server.closeAllConnections();
      hid?.stop();
      devices.close();
      await bench.save();
      await database.close();
      await hasSentAgain;
      server.close();
    },
  };
}

function listen(server: Server, { port, socket: fd }: ServiceOptions): Promise<number> {
  return new Promise((resolve, reject) => {
    server.once('error', reject);
    const place = fd === undefined ? { port, host: '127.0.0.1' } : { fd };
    server.listen(place, () => resolve((server.address() as AddressInfo).port));
  });
}
