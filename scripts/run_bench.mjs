/** Runs one bench the way the page's modules are built, so that it can import any room. */
import { runnerImport } from 'vite';

await runnerImport(process.argv[2]);
process.exit(process.exitCode ?? 0);
