/*
 * Puts a desktop shell on the global object and returns the calls made to it, in order, with the
 * listeners by channel. Facts from the test win over the defaults.
 */
import { vi } from 'vitest';
import type { DesktopShell } from '../desktop_shell';

/** For tests: a desktop program that notes what the page asks of it. */
export function recordingShell(facts: Partial<DesktopShell> = {}) {
  const done: [operation: string, ...args: unknown[]][] = [];
  const listeners: Record<string, (value?: never) => void> = {};
  const given: Partial<DesktopShell> = {
    versions: {},
    companyFolder: 'company',
    scaleFactor: 1,
    hasLanguageMarker: false,
    getWindowState: async () => ({
      isMaximized: false,
      width: 1000,
      height: 700,
      workArea: { width: 1920, height: 1040 },
    }),
    listen: (channel: string, listener: (value: never) => void) => {
      listeners[channel] = listener as (value?: never) => void;
    },
    ...facts,
  };
  const shell = new Proxy(given, {
    get(target, name: keyof DesktopShell) {
      // What is given is handed out as it is and its calls are not noted. A field left out
      // altogether reads as a function, not as undefined.
      if (name in target) return target[name];
      // Returns undefined and no promise: `await` accepts that, `.catch` on it does not.
      return (...args: unknown[]) => {
        done.push([name, ...args]);
      };
    },
  });
  vi.stubGlobal('desktopShell', shell);
  return { done, listeners };
}
