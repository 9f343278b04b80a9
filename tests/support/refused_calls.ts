import type { Page } from '@playwright/test';
import { ResSend, SendMsg } from '../../src/driver_link/gen/driver';

/** Answers the page's raw calls to devices as a driver service on another system would; nothing leaves them alone. */
export async function refuseCalls(page: Page, reasonFor: (path: string) => string | undefined) {
  await page.route('**/driver.DriverGrpc/sendRawFeature', async (route) => {
    const { devicePath } = SendMsg.fromBinary(route.request().postDataBuffer()!.subarray(5));
    const err = reasonFor(devicePath);
    if (!err) return route.fallback();
    const status = Buffer.from('grpc-status: 0\r\n');
    const body = Buffer.concat([frame(0, ResSend.toBinary({ err })), frame(128, status)]);
    await route.fulfill({ contentType: 'application/grpc-web+proto', body });
  });
}

/** As messages and the status behind them stand in an answer. */
function frame(kind: number, data: Uint8Array): Buffer {
  const head = Buffer.alloc(5);
  head.writeUInt8(kind, 0);
  head.writeUInt32BE(data.length, 1);
  return Buffer.concat([head, data]);
}
