import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { autostartFile } from './login_item';

let folder: string;
beforeEach(() => {
  folder = mkdtempSync(join(tmpdir(), 'login-'));
  vi.stubEnv('XDG_CONFIG_HOME', folder);
});
afterEach(() => {
  vi.unstubAllEnvs();
  rmSync(folder, { recursive: true });
});

test('the start at login is a file that comes and goes, with any path in it', () => {
  const item = autostartFile('device-configurator', {
    name: 'Lirma Driver',
    words: ['/my 100% "$HOME"\\node', '--hidden'],
  });
  expect(item.isOpenAtLogin()).toBe(false);
  item.setOpenAtLogin(true);
  expect(item.isOpenAtLogin()).toBe(true);
  const file = join(folder, 'autostart', 'device-configurator.desktop');
  expect(readFileSync(file, 'utf8').split('\n')).toContain(
    String.raw`Exec="/my 100%% \\"\\$HOME\\"\\\\node" "--hidden"`,
  );
  item.setOpenAtLogin(false);
  expect(item.isOpenAtLogin()).toBe(false);
});
