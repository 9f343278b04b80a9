import { create, fromBinary, toBinary } from '@bufbuild/protobuf';
import {
  createConnectRouter,
  createContextValues,
  type HandlerContext,
  type ServiceImpl,
} from '@connectrpc/connect';
import { createFetchHandler } from '@connectrpc/connect/protocol';
import type { Database } from '../../src/driver_service/database';
import { DeviceList } from '../../src/driver_service/device_list';
import { driverGrpc } from '../../src/driver_service/driver_grpc';
import { DriverGrpc } from '../../src/driver_service/gen/driver_pb';
import { SimulatedBench } from '../../src/driver_service/simulated/bench';
import { Control } from '../../src/driver_service/simulated/control';
import type { DriverControl, DriverService } from './driver_service';

export type InnerDriverService = Pick<DriverService, 'address' | 'control' | 'stop'>;

const address = 'http://inner.driver.service';

/**
 * The driver service inside the test's own process, for tests that exchange thousands of reports: every byte of a
 * call is the same, but no socket and no second process carry it, which would cost most of the time. It keeps
 * nothing and has no database.
 */
export function startInnerDriverService(): InnerDriverService {
  const devices = new DeviceList();
  const memories = new Map<string, Uint8Array>();
  const bench = new SimulatedBench(devices, {
    saveDevice: async (name, memory) => void memories.set(name, memory),
    loadDevice: (name) => memories.get(name),
  });
  const router = createConnectRouter({ grpc: false, connect: false, acceptCompression: [] });
  const service = driverGrpc(devices, undefined as unknown as Database);
  router.service(DriverGrpc, service);
  const streams = new Set<AbortController>();
  const breakStreams = () => {
    for (const stream of streams) stream.abort();
    streams.clear();
  };
  const handlers = new Map<string, (input: RequestInfo | URL, init?: RequestInit) => Promise<Response>>(
    router.handlers.map((handler) => {
      const handle = createFetchHandler(handler);
      const answer = (input: RequestInfo | URL, init?: RequestInit) => handle(new Request(input, init));
      const isStream = handler.method.methodKind === 'server_streaming';
      return [
        address + handler.requestPath,
        isStream ? async (...call) => breakable(await answer(...call), streams) : answer,
      ];
    }),
  );
  for (const name of ['sendMsg', 'readMsg'] as const) {
    const path = `${address}/${DriverGrpc.typeName}/${DriverGrpc.method[name].name}`;
    handlers.set(path, (_, init) => exchangeReport(service, name, init!));
  }

  const { fetch } = globalThis;
  globalThis.fetch = async (input, init) => {
    const handle = handlers.get(String(input));
    return handle ? untilAborted(handle(input, init), init?.signal) : fetch(input, init);
  };
  return {
    address,
    control: controlOf(new Control(bench, breakStreams)),
    async stop() {
      globalThis.fetch = fetch;
      devices.close();
      await bench.save();
    },
  };
}

function breakable({ body, headers }: Response, streams: Set<AbortController>): Response {
  const stream = new AbortController();
  streams.add(stream);
  const { readable, writable } = new TransformStream<Uint8Array, Uint8Array>();
  // It breaks for whoever reads it.
  body!.pipeTo(writable, { signal: stream.signal }).catch(() => {});
  return new Response(readable, { headers });
}

/** Nearly all calls are these two, whose failures are answers as well. The router would take longer than the rest. */
async function exchangeReport(
  service: ServiceImpl<typeof DriverGrpc>,
  name: 'sendMsg' | 'readMsg',
  { body, signal }: RequestInit,
): Promise<Response> {
  const { input, output } = DriverGrpc.method[name];
  const request = fromBinary(input, (body as Uint8Array).subarray(frameHeader));
  const responseHeader = new Headers({ 'Content-Type': 'application/grpc-web+proto' });
  const context = { signal, values: createContextValues(), responseHeader } as HandlerContext;
  const answer = create(output, await service[name](request as never, context));
  const trailer = new TextEncoder().encode('grpc-status: 0\r\n');
  const frames = [...frame(0, toBinary(output, answer)), ...frame(0x80, trailer)];
  return new Response(Buffer.concat(frames), { headers: responseHeader });
}

const frameHeader = 5;
function frame(flags: number, bytes: Uint8Array): Uint8Array[] {
  const header = new DataView(new ArrayBuffer(frameHeader));
  header.setUint8(0, flags);
  header.setUint32(1, bytes.length);
  return [new Uint8Array(header.buffer), bytes];
}

/** Whoever gives a call up hears so at once, whatever the service is doing. */
function untilAborted(response: Promise<Response>, signal?: AbortSignal | null): Promise<Response> {
  if (!signal) return response;
  const aborted = new Promise<never>((_, reject) => {
    signal.addEventListener('abort', () => reject(signal.reason), { once: true });
  });
  return Promise.race([response, aborted]);
}

/** Copies go in and out, as through the control channel of a real service. */
function controlOf(control: Control): DriverControl {
  const copy = <Value>(value: Value): Value => JSON.parse(JSON.stringify(value ?? null)) ?? undefined;
  return new Proxy({} as DriverControl, {
    get: (_, name) => {
      // Without the exception the whole object would pass for a promise.
      if (name === 'then') return undefined;
      const operation = control[name as keyof Control] as (...args: unknown[]) => unknown;
      return async (...args: unknown[]) => copy(await operation.apply(control, copy(args)));
    },
  });
}
