import { spawn, spawnSync } from 'node:child_process';
import { once } from 'node:events';
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import versions from '../../APPVersion.json' with { type: 'json' };
import { version } from '../../src/driver_service/version';

test('an option that npm took for itself is missed aloud', () => {
  const env = { ...process.env, npm_config_data: 'true' };
  const { status, stderr } = spawnSync(process.execPath, ['scripts/run.mjs', 'start'], {
    env,
    encoding: 'utf8',
  });
  expect(status).toBe(1);
  expect(stderr).toContain('npm start -- --data');
});

test('the driver service is the version that the desktop program asks for', () => {
  const { IOTVersion, IOTMacVersion } = versions;
  expect([IOTVersion, IOTMacVersion]).toEqual([version.baseVersion, version.baseVersion]);
});

test('a driver service whose starter broke off early ends as well', async () => {
  const data = await mkdtemp(join(tmpdir(), 'driver-data-'));
  const service = spawn(
    process.execPath,
    ['--import', 'tsx', 'src/driver_service/main.ts', '--port', '0', '--data', data, '--simulate', 'none'],
    { stdio: ['ignore', 'ignore', 'ignore', 'ipc'] },
  );
  const ended = once(service, 'exit');
  service.disconnect();
  expect(await ended).toEqual([0, null]);
  await rm(data, { recursive: true });
});
