/** Starts the program as its users have it: builds the page and serves what was built. */
import { runProgram } from './run_program.mjs';

await runProgram('start', process.argv.slice(2), async ({ build, preview }, settings, place) => {
  await build(settings);
  await preview({ ...settings, preview: place });
});
