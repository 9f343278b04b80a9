import { existsSync, mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { homedir } from 'node:os';
import { join } from 'node:path';
import type { LoginItem } from '../host';

export interface StartCommand {
  name: string;
  /** program and arguments */
  words: string[];
}

/** A file that the desktop runs at login. */
export function autostartFile(systemName: string, { name, words }: StartCommand): LoginItem {
  const folder = join(process.env['XDG_CONFIG_HOME'] || join(homedir(), '.config'), 'autostart');
  const file = join(folder, `${systemName}.desktop`);
  const item: LoginItem = {
    isOpenAtLogin: () => existsSync(file),
    setOpenAtLogin(isOpen) {
      if (!isOpen) {
        rmSync(file, { force: true });
        return;
      }
      mkdirSync(folder, { recursive: true });
      const lines = [
        '[Desktop Entry]',
        'Type=Application',
        `Name=${name}`,
        `Exec=${words.map(quote).join(' ')}`,
      ];
      writeFileSync(file, `${lines.join('\n')}\n`);
    },
  };
  const oldFile = join(folder, 'device-configurator.desktop');
  if (isOldEntryOf(name, oldFile)) {
    rmSync(oldFile);
    item.setOpenAtLogin(true);
  }
  return item;
}

/** The programs of all brands had one entry once, and the port that it names. */
function isOldEntryOf(name: string, file: string): boolean {
  const lines = existsSync(file) ? readFileSync(file, 'utf8') : '';
  return lines.includes(`Name=${name}\n`) && lines.includes('"--page-port" "3817"');
}

/** These files have a percent sign for fields, and quote twice: for the line and for its text. */
function quote(word: string): string {
  const escaped = word
    .replace(/["`$\\]/g, '\\$&')
    .replaceAll('\\', '\\\\')
    .replaceAll('%', '%%');
  return `"${escaped}"`;
}
