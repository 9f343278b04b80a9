import type { HidHandle, HidLibrary } from './hid_device';

/** The system's HID access, which may be missing a library that it needs. */
export async function loadHidLibrary(): Promise<HidLibrary> {
  const { devicesAsync, HIDAsync } = await import('node-hid');
  return {
    devicesAsync: () => devicesAsync(),
    open: (path) => HIDAsync.open(path) as Promise<HidHandle>,
  };
}
