/**
 * The browser's own HID access, for pages without the driver service. It opens no device yet, so every use
 * fails in the way in which it fails for a device that is gone.
 */
export const hidManager = {
  async setFeature(_deviceKey: string, _reportId: number, _bytes: ArrayLike<number>): Promise<void> {
    throw new Error('设备未连接');
  },

  async getFeature(_deviceKey: string, _reportId: number): Promise<Uint8Array> {
    throw new Error('设备未连接');
  },
};

export const BrowserHidDiscovery = {
  /** Lets the user pick devices. */
  async requestDevice(): Promise<void> {
    throw new Error('设备未连接');
  },

  /** Takes the devices that the user granted to the page before. */
  async autoConnect(): Promise<void> {},
};
