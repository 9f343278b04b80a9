/** Starts the program for those who change it, with a simulated keyboard: the page shows each file once it is saved. */
import { runProgram } from './run_program.mjs';

const options = process.argv.slice(2);
const hasDevice = options.some((option) => option.startsWith('--simulate'));

await runProgram(
  'dev',
  hasDevice ? options : [...options, '--simulate', 'default'],
  async ({ createServer }, settings, place) => {
    const server = await createServer({ ...settings, server: place });
    await server.listen();
  },
);
