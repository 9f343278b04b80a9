/** Reaches devices through the browser's own HID access. No device can be opened on this path yet. */
export const hidManager = {
  async setFeature(_deviceKey: string, _reportId: number, _bytes: ArrayLike<number>): Promise<void> {
    throw new Error('设备未连接');
  },

  async getFeature(_deviceKey: string, _reportId: number): Promise<Uint8Array> {
    throw new Error('设备未连接');
  },
};
