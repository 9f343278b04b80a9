/** Starts the machine that the tests plug real devices into, for whoever wants to try something there. */
import { createInterface } from 'node:readline';
import { giveUp, installPackages, whyNoMachine } from './prepare.mjs';

const driverPort = 3814;
const controlPort = 3818;

installPackages();
/**
 * Undefined means that the machine can start. Asking may already install packages and fetch a
 * kernel.
 */
const reason = whyNoMachine();
if (reason) giveUp(`The machine cannot be started: ${reason}.`);
const { register } = await import('tsx/esm/api');
// Has to come before machine.ts is imported, and after installPackages, which brings tsx: static
// imports would run too early for both.
register();
const { startMachine } = await import('../tests/real_devices/machine.ts');
console.log('The machine starts …');
const machine = await startMachine(driverPort, controlPort).catch((error) => giveUp(error.message));
console.log(`
Its driver service answers where pages look for one: "npx vite" serves them. Devices are plugged in so:
  curl 127.0.0.1:${controlPort}/control/plug -d '[{ "id": 2116 }]'
What you type here runs in the machine, such as the commands that the page tells. Ctrl-C ends it.
`);
// Each line waits for the answer to the one before. A failing command prints its message, and the
// loop goes on.
for await (const line of createInterface({ input: process.stdin }))
  console.log(await machine.shell(line).catch((error) => error.message));
