/** What Chromium and the driver service add to one question and its answer, beside the pauses that the device needs. */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { chromium } from '@playwright/test';
import { driver } from '../src/driver_link';
import { startDriverService } from '../tests/support/driver_service';

/**
 * With 500 sorted times, one slow exchange moves neither of the two printed ranks much.
 */
const exchanges = 500;
/** ms, before the question and before reading the answer */
const pauses = 10 + 10;
/**
 * 143, so its first byte is at least 128, which is what isQuestion in bench/pauses.ts takes for a
 * question and not for a setting.
 */
const idQuery = 0x8f;

// The service lets no page in but those of known addresses; what the page shows does not matter.
const server = createServer((_, response) => response.setHeader('Content-Type', 'text/html').end());
// Port 0 lets the system choose a free one. The address can be read only once the server listens,
// so this has to be awaited first.
await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
const address = `http://127.0.0.1:${(server.address() as AddressInfo).port}`;

const service = await startDriverService({ simulate: [], origins: [address] });
const devicePath = await service.control.plug();
/**
 * Both messages are encoded once, before the clock runs, so the cost of encoding is in none of the
 * times.
 */
const question = driver.SendMsg.toBinary({
  devicePath,
  msg: Uint8Array.of(idQuery),
  checkSumType: driver.CheckSumType.Bit7,
  dangleDevType: driver.DangleDevType.Keyboard,
});
const answer = driver.ReadMsg.toBinary({ devicePath });

const browser = await chromium.launch({ executablePath: process.env['CHROMIUM'] || '/usr/bin/chromium' });
const page = await browser.newPage();
await page.goto(address);

/**
 * The function runs inside the page and sees nothing of this module. What it needs is passed as an
 * argument, with the bytes as plain number arrays.
 */
const times = await page.evaluate(
  async ({ service, calls, exchanges }) => {
    // Five bytes go before the message: a zero flag and its length in four bytes, highest first.
    // Only the last length byte is filled, so a message must stay below 256 bytes.
    async function call([method, message]: [string, number[]]) {
      const response = await fetch(`${service}/driver.DriverGrpc/${method}`, {
        method: 'POST',
        headers: { 'Content-Type': 'application/grpc-web+proto', 'X-Grpc-Web': '1' },
        body: Uint8Array.of(0, 0, 0, 0, message.length, ...message),
      });
      // Waits for the whole body, so that an exchange does not end with the headers.
      await response.arrayBuffer();
    }
    const times: number[] = [];
    for (let done = 0; done < exchanges; done += 1) {
      const start = performance.now();
      // One after the other, because readMsg fetches what the sendMsg before it has asked for.
      for (const each of calls) await call(each);
      times.push(performance.now() - start);
    }
    return times.sort((a, b) => a - b);
  },
  {
    service: service.address,
    calls: [
      ['sendMsg', [...question]],
      ['readMsg', [...answer]],
    ] as [string, number[]][],
    exchanges,
  },
);

/**
 * Picks by rank from the sorted times: 0.5 gives times[250] and 0.95 gives times[475], so part
 * must stay below 1. A time of 5 ms beside 20 ms of pauses reads as 25 %.
 */
const share = (part: number) => {
  const time = times[Math.floor(part * exchanges)]!;
  return `${((100 * time) / pauses).toFixed(0)} % of its pauses (${time.toFixed(1)} ms beside ${pauses} ms)`;
};
console.log(`  half of the exchanges take at most ${share(0.5)}`);
console.log(`  nineteen in twenty at most ${share(0.95)}`);
await browser.close();
await service.stop();
server.close();
