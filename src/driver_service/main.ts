import { readOptions, USAGE } from './options';
import { startService } from './service';

/** Ends the service with one sentence for the person in front of it. */
function giveUp(sentence: string): never {
  console.error(sentence);
  process.exit(1);
}

function explain(error: unknown, port: number): string {
  const { code, message, cause } = error as Error & { code?: string; cause?: { code?: string } };
  if (code === 'EADDRINUSE')
    return `Port ${port} is taken: end the program that uses it, an older driver service perhaps.`;
  if (code === 'LEVEL_DATABASE_NOT_OPEN' && cause?.code === 'LEVEL_LOCKED')
    return 'The data folder is in use: end the driver service that runs already, or name another with --data.';
  return `The driver service cannot start: ${message}`;
}

let options: ReturnType<typeof readOptions>;
try {
  options = readOptions(process.argv.slice(2));
} catch (error) {
  giveUp(`${(error as Error).message}.\n${USAGE}`);
}

const service = await startService(options).catch((error) => giveUp(explain(error, options.port)));
console.log(`The driver service listens on 127.0.0.1:${service.port}`);
for (const signal of ['SIGINT', 'SIGTERM'] as const)
  process.once(signal, () => service.stop().finally(() => process.exit(0)));
