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

test('the entry that all brands once had goes to the program that it starts', () => {
  const entry = (systemName: string, name: string, ...ports: string[]) =>
    autostartFile(systemName, { name, words: ['node', ...ports] });
  entry('device-configurator', 'Lirma Driver', '--page-port', '3817').setOpenAtLogin(true);
  expect(entry('device-configurator-3819', 'Other Driver').isOpenAtLogin()).toBe(false);
  expect(entry('device-configurator-3818', 'Lirma Driver').isOpenAtLogin()).toBe(true);
  expect(entry('device-configurator', 'Other Driver').isOpenAtLogin()).toBe(false);
});
