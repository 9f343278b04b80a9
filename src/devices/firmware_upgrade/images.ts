/** What a part of a device takes of an image. */
export interface ImageForm {
  /** Where its data begin. */
  readonly offset: number;
  /** Data bytes of one packet; 64 without it. */
  readonly pageSize?: number;
  /** More do not fit into the packet that announces them; 16 bits without it. */
  readonly mostPages?: number;
}

export interface FirmwareData {
  readonly bytes: Uint8Array;
  readonly pages: readonly Uint8Array[];
  readonly sum: number;
}

/** Nothing when the image ends before its data, or has too many: a device that was sent such an image is dead. */
export function dataOf(image: Uint8Array, form: ImageForm): FirmwareData | undefined {
  const { offset, pageSize = 64, mostPages = 0xffff } = form;
  if (image.length <= offset) return undefined;
  const bytes = image.subarray(offset);
  const count = Math.ceil(bytes.length / pageSize);
  if (count > mostPages) return undefined;
  const pages = Array.from({ length: count }, (_, page) =>
    bytes.subarray(page * pageSize, (page + 1) * pageSize),
  );
  return { bytes, pages, sum: bytes.reduce((sum, byte) => sum + byte, 0) };
}

/** A number as devices take it, the lowest byte first. */
export const numberBytes = (value: number, length: number): number[] =>
  Array.from({ length }, (_, place) => Math.floor(value / 256 ** place) % 256);
