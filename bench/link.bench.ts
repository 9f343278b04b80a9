/*
 * Measures what the page's own client adds to an exchange with the driver service, then how many
 * reports and questions one device takes in a second. Both kinds of trip put the same question to
 * the same device and fetch its answer, once by bare fetch and once through DriverClient, and the
 * medians of their rounds are compared. DeviceTransport is then timed with and without its pauses.
 * No browser takes part, and the client must be connected to the service before its first call.
 */
import { CheckSumType, DeviceRecord, DeviceTransport, DriverClient, driver } from '../src/driver_link';
import { startDriverService } from '../tests/support/driver_service';

const rounds = 40;
const tripsInRound = 50;
const idQuery = 0x8f;

const service = await startDriverService();
DriverClient.connectTo(service.address);
const devicePath = await service.control.plug();

/** Milliseconds for each of many runs, one after another. */
async function timePerRun(run: () => Promise<unknown>, runs: number): Promise<number> {
  const start = performance.now();
  // Each run is awaited before the next, so the result is the time of one run and not of many at
  // once.
  for (let done = 0; done < runs; done += 1) await run();
  return (performance.now() - start) / runs;
}

/**
 * Sorts the given array in place, which is fine for lists that are read only here. Of 40 values it
 * takes index 20, the upper one of the middle pair.
 */
const median = (values: number[]) => values.sort((a, b) => a - b)[Math.floor(values.length / 2)]!;

/** The cheapest call that a page can make: the same bytes, without any of its client's work on them. */
async function call(method: string, message: Uint8Array): Promise<void> {
  // A zero flag byte and the length in four bytes go before the message. Only the lowest length
  // byte is set, so this holds for messages below 256 bytes.
  const body = Uint8Array.of(0, 0, 0, 0, message.length, ...message);
  const headers = { 'Content-Type': 'application/grpc-web+proto' };
  const response = await fetch(`${service.address}/driver.DriverGrpc/${method}`, {
    method: 'POST',
    headers,
    body,
  });
  await response.arrayBuffer();
}

const query = driver.SendMsg.toBinary({
  devicePath,
  msg: Uint8Array.of(idQuery),
  checkSumType: driver.CheckSumType.Bit7,
  dangleDevType: driver.DangleDevType.Keyboard,
});
const answer = driver.ReadMsg.toBinary({ devicePath });

/**
 * The order matters: the answer is there to be read only after the question was sent.
 */
async function tripDirect() {
  await call('sendMsg', query);
  await call('readMsg', answer);
}
async function tripOfPage() {
  await DriverClient.sendMsg([idQuery], devicePath, driver.CheckSumType.Bit7, driver.DangleDevType.Keyboard);
  await DriverClient.readMsg(devicePath);
}

const direct: number[] = [];
const ofPage: number[] = [];
// The two kinds take turns, so a machine that slows down or warms up during the run weighs on both
// alike.
for (let round = 0; round < rounds; round += 1) {
  direct.push(await timePerRun(tripDirect, tripsInRound));
  ofPage.push(await timePerRun(tripOfPage, tripsInRound));
}
const page = median(ofPage);
const plain = median(direct);
const times = `${page.toFixed(2)} ms against ${plain.toFixed(2)} ms`;
console.log(
  `  report and answer through the page's client: ${(page / plain).toFixed(2)} x a direct call (${times})`,
);

const keyboard = new DeviceTransport(
  new DeviceRecord({ devAddr: devicePath, connect: 'usb', type: 'keyboard' }),
);
/**
 * Without pauses a run is short, so 500 of them are averaged; 50 are enough where a pause makes up
 * much of the time.
 */
const unpaced = await timePerRun(() => keyboard.sendMsgNOSleep([idQuery], CheckSumType.Bit7), 500);
const paced = await timePerRun(() => keyboard.sendMsg([idQuery], CheckSumType.Bit7), 50);
const asked = await timePerRun(() => keyboard.commonMsg([idQuery], CheckSumType.Bit7), 50);
/**
 * Turns ms for one run into runs in a second: 12.5 ms gives 80.
 */
const perSecond = (time: number) => Math.round(1000 / time);
console.log(`  reports that one device takes in a second: ${perSecond(unpaced)}`);
console.log(`  with the pause of 10 ms that it needs before each: ${perSecond(paced)}`);
console.log(`  questions that it answers in a second, with both their pauses: ${perSecond(asked)}`);

await service.stop();
