import { existsSync } from 'node:fs';
import type { HidHandle, HidLibrary } from './hid_device';

/** The system's HID access. On Linux it may miss a package, which can be installed while the service runs. */
export async function loadHidLibrary(): Promise<HidLibrary> {
  const { devicesAsync, HIDAsync } = await import('node-hid');
  return {
    async devicesAsync() {
      try {
        return await devicesAsync();
      } catch (error) {
        throw new Error(explain((error as Error).message));
      }
    },
    open: (path) => HIDAsync.open(path) as Promise<HidHandle>,
  };
}

const installCommands = {
  'apt-get': 'apt install libusb-1.0-0',
  dnf: 'dnf install libusb1',
  pacman: 'pacman -S libusb',
  zypper: 'zypper install libusb-1_0-0',
};

function explain(problem: string): string {
  if (!problem.includes('libusb')) return problem;
  const [, command] = Object.entries(installCommands).find(([name]) => existsSync(`/usr/bin/${name}`)) ?? [];
  // On a line of its own, so that the page can offer it for copying.
  const howTo = command ? `This command installs it:\nsudo ${command}` : 'Install it from your system.';
  return `the package libusb is missing. ${howTo}`;
}
