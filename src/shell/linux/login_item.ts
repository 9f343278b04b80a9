import { existsSync, mkdirSync, rmSync, writeFileSync } from 'node:fs';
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
  return {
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
}

/** These files have a percent sign for fields, and quote twice: for the line and for its text. */
function quote(word: string): string {
  const escaped = word
    .replace(/["`$\\]/g, '\\$&')
    .replaceAll('\\', '\\\\')
    .replaceAll('%', '%%');
  return `"${escaped}"`;
}
