import { mkdirSync, readFileSync, rmSync, writeFileSync } from 'node:fs';
import { homedir } from 'node:os';
import { join, resolve } from 'node:path';

interface Preferences {
  [other: string]: unknown;
  extensions?: { theme?: object };
  partition?: { default_zoom_level?: { x?: number }; per_host_zoom_levels?: object };
}

/** The browser keeps a zoom as the logarithm to this base. */
const zoomBase = 1.2;

/** Where the browser keeps its own data. One that is a snap may write to no hidden folder, but to its own. */
export function profileFolder(executable: string, dataFolder: string): string {
  const [, snap] = /^\/snap\/(?:bin\/)?([^/.]+)/.exec(executable) ?? [];
  const own = snap && join(homedir(), 'snap', snap, 'common');
  return join(own ? join(own, resolve(dataFolder)) : dataFolder, 'window');
}

/** What must stand in the browser's preferences before it starts. The zoom is kept where there is one. */
export function prepareProfile(folder: string, firstZoom: number): void {
  const path = join(folder, 'Default', 'Preferences');
  const { extensions, partition, ...preferences } = readPreferences(path);
  const prepared: Preferences = {
    ...preferences,
    // Offers to translate and to keep passwords would cover the window's buttons.
    translate: { enabled: false },
    credentials_enable_service: false,
    // With the desktop's own theme the window gets the desktop's frame.
    extensions: { ...extensions, theme: { ...extensions?.theme, system_theme: 0 } },
    partition: {
      ...partition,
      default_zoom_level: {
        x: Math.log(firstZoom) / Math.log(zoomBase),
        ...partition?.default_zoom_level,
      },
      // Nobody could take a zoom back that he once came upon.
      per_host_zoom_levels: {},
    },
  };
  mkdirSync(join(folder, 'Default'), { recursive: true });
  // Passwords that it was once allowed to keep would be filled in for whoever signs in next.
  rmSync(join(folder, 'Default', 'Login Data'), { force: true });
  writeFileSync(path, JSON.stringify(prepared));
}

function readPreferences(path: string): Preferences {
  try {
    return JSON.parse(readFileSync(path, 'utf8'));
  } catch {
    return {};
  }
}
