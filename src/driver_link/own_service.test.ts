/*
 * Runs a real service, kills it and puts another server on its port, to check that the ownership
 * answer is kept while calls succeed and asked for again after a failure.
 */
import { once } from 'node:events';
import { createServer } from 'node:http';
import { expect, test, vi } from 'vitest';
import { startDriverService } from '../../tests/support/driver_service';
import { DriverGrpcClient } from './gen/driver.client';
import { createGrpcWebTransport } from './grpc_web_transport';
import { onlyToOwnService } from './own_service';

test('whoever listens where the service has ended hears nothing', async () => {
  const isOwn = vi.fn(async () => true);
  const service = await startDriverService({ simulate: [] });
  const transport = createGrpcWebTransport(service.address, undefined, onlyToOwnService(isOwn));
  const client = new DriverGrpcClient(transport);
  const stream = client.watchVender({});
  await stream.headers;
  await client.getVersion({});
  expect(isOwn).toHaveBeenCalledOnce();

  // Attached before the kill, so that the rejection finds a handler. This failure also makes the
  // transport forget its kept answer.
  const hasBroken = expect(stream.status).rejects.toThrow();
  await service.kill();
  await hasBroken;
  const hears = vi.fn((_, response) => response.end());
  const stranger = createServer(hears).listen(service.port, '127.0.0.1');
  await once(stranger, 'listening');
  isOwn.mockResolvedValue(false);
  await expect(client.getVersion({})).rejects.toThrow();
  await expect(client.watchVender({})).rejects.toThrow();
  expect(hears).not.toHaveBeenCalled();

  stranger.close();
  // The refused calls failed too, so the `false` was not kept and the next call asks again.
  isOwn.mockResolvedValue(true);
  await service.restart();
  await expect(client.getVersion({})).resolves.toBeDefined();
  await service.stop();
});
