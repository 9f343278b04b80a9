import { createClient } from '@connectrpc/connect';
import { createGrpcWebTransport } from '@connectrpc/connect-node';
import { DriverGrpc } from '../../driver_service/gen/driver_pb';

/** ms */
const longestAnswer = 3000;

/** The version of the driver service at the port; nothing when nobody answers as one. */
export async function askVersion(port: number): Promise<number | undefined> {
  const transport = createGrpcWebTransport({ baseUrl: `http://127.0.0.1:${port}`, httpVersion: '1.1' });
  const client = createClient(DriverGrpc, transport);
  return client.getVersion({}, { timeoutMs: longestAnswer }).then(
    ({ baseVersion }) => Number(baseVersion.replace(/^v/, '')),
    () => undefined,
  );
}
