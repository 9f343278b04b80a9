/** Runs every bench in bench/ and prints its ratios. One name as argument runs that bench alone. */
import { spawnSync } from 'node:child_process';
import { readdirSync } from 'node:fs';
import { join } from 'node:path';
import { installPackages, requireChromium, root } from './prepare.mjs';

installPackages();
const env = { ...process.env, CHROMIUM: requireChromium() };
const wanted = process.argv[2];
const benches = readdirSync(join(root, 'bench')).filter((file) => file.endsWith('.bench.ts'));
let failed = 0;
for (const file of benches.filter((name) => !wanted || name.startsWith(wanted))) {
  console.log(`\n${file.replace('.bench.ts', '')}`);
  const done = spawnSync(process.execPath, [join(root, 'scripts/run_bench.mjs'), join(root, 'bench', file)], {
    cwd: root,
    stdio: 'inherit',
    env,
  });
  if (done.status !== 0) failed += 1;
}
process.exit(failed > 0 ? 1 : 0);
