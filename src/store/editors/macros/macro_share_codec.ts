import { deflateRaw, inflateRaw } from '../../../driver_link';

/** Far above any macro that a device could play. */
const mostInflatedBytes = 4 * 1024 * 1024;

/** The form in which macros are stored and shared. Nothing here ever rejects. */
export const MacroShareCodec = {
  /** Also reads plain JSON. */
  async decodeBuffer(bytes: Uint8Array): Promise<unknown> {
    const inflated = await inflateRaw(bytes, mostInflatedBytes).catch(() => bytes);
    try {
      return JSON.parse(new TextDecoder().decode(inflated)) ?? undefined;
    } catch {
      return undefined;
    }
  },

  async encodeBuffer(value: unknown): Promise<Uint8Array> {
    try {
      const bytes = new TextEncoder().encode(JSON.stringify(value));
      return await deflateRaw(bytes).catch(() => bytes);
    } catch {
      return new Uint8Array();
    }
  },
};
