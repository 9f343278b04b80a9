import { mkdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';

interface Preferences {
  translate?: object;
  partition?: { default_zoom_level?: { x?: number } };
}

/** The browser keeps a zoom as the logarithm to this base. */
const zoomBase = 1.2;

/** What must stand in the browser's preferences before it starts. The zoom is kept where there is one. */
export function prepareProfile(folder: string, firstZoom: number): void {
  const path = join(folder, 'Default', 'Preferences');
  const preferences = readPreferences(path);
  // An offer to translate would cover the window's buttons.
  preferences.translate = { ...preferences.translate, enabled: false };
  preferences.partition = {
    ...preferences.partition,
    default_zoom_level: {
      x: Math.log(firstZoom) / Math.log(zoomBase),
      ...preferences.partition?.default_zoom_level,
    },
  };
  mkdirSync(join(folder, 'Default'), { recursive: true });
  writeFileSync(path, JSON.stringify(preferences));
}

function readPreferences(path: string): Preferences {
  try {
    return JSON.parse(readFileSync(path, 'utf8'));
  } catch {
    return {};
  }
}
