import { setTimeout as pause } from 'node:timers/promises';
import { readOptions, type ServiceOptions, USAGE } from './options';
import { startService } from './service';

// The desktop program finds a running service by this name.
process.title = 'iot_driver';

/** Ends the service with one sentence for the person in front of it. */
function giveUp(sentence: string): never {
  console.error(sentence);
  process.exit(1);
}

const OTHER_FOLDER = 'name another one with "npm start -- --data FOLDER"';

function explain(error: unknown, { port, data }: ServiceOptions): string {
  const { code, message, cause, path } = error as NodeJS.ErrnoException & { cause?: NodeJS.ErrnoException };
  if (code === 'EADDRINUSE')
    return `Port ${port} is taken: end the program that uses it, an older driver service perhaps.`;
  if (cause?.code === 'LEVEL_LOCKED')
    return `The data folder ${data} is in use: end the driver service that runs already, or ${OTHER_FOLDER}.`;
  if (code === 'LEVEL_DATABASE_NOT_OPEN' || path)
    return `The data folder ${data} cannot be used (${cause?.message ?? message}): ${OTHER_FOLDER}.`;
  return `The driver service cannot start: ${message}`;
}

let options: ServiceOptions;
try {
  options = readOptions(process.argv.slice(2));
} catch (error) {
  giveUp(`${(error as Error).message}.\n${USAGE}`);
}

const starting = startService(options).catch((error) => giveUp(explain(error, options)));

/** ms */
const LONGEST_END = 5000;
let isStopping = false;
async function stop() {
  if (isStopping) return;
  isStopping = true;
  // A folder or device that never answers must not keep it alive. What was confirmed to the page is on the disk.
  setTimeout(() => process.kill(process.pid, 'SIGKILL'), LONGEST_END).unref();
  const service = await starting;
  await service.stop().finally(() => process.exit(0));
}
// Whoever waits for the port may ask again and again.
for (const signal of ['SIGINT', 'SIGTERM'] as const) process.on(signal, stop);

/** ms */
const PAUSE_BETWEEN_LOOKS = 300;
/** A program that runs the service is told when to go on, and takes the service with it when it ends. */
async function leaveProgram() {
  const { isNeeded } = await starting;
  while (options.isShared && (await isNeeded())) await pause(PAUSE_BETWEEN_LOOKS);
  await stop();
}
process.once('disconnect', leaveProgram);
// It may have ended while this one was still being loaded.
if (process.send && !process.connected) void leaveProgram();
// Who read what is said here may have ended by then.
for (const output of [process.stdout, process.stderr]) output.on('error', () => {});

const { port, socket } = await starting;
console.log(`The driver service listens on 127.0.0.1:${port}`);
// Windows could not hand it on to the next one.
const isPortKept = options.isShared && process.platform !== 'win32';
if (process.connected) process.send!('listening', isPortKept ? socket : undefined);
