import { inflateRaw } from '../common';

/** Firmware images of the parts of one device; a part without news is absent. */
export interface FirmwareFiles {
  fw?: Uint8Array;
  fwRF?: Uint8Array;
  fwOled?: Uint8Array;
  fwMled?: Uint8Array;
  fwNordic?: Uint8Array;
  fwFlash?: Uint8Array;
}

const mainImage = 'firmwareFile.bin';

/** The chips beside the main one, by the tag that marks their version in the server's text. */
export const furtherFirmwareParts = [
  { method: 'rf', tag: 'rfv', file: 'fwRF', image: 'firmwareRFFile.bin' },
  { method: 'nordic', tag: 'nordicv', file: 'fwNordic', image: 'firmwareNordicFile.bin' },
  { method: 'mled', tag: 'mledv', file: 'fwMled', image: 'firmwareMledFile.bin' },
  { method: 'oled', tag: 'oledv', file: 'fwOled', image: 'firmwareOledFile.bin' },
  { method: 'flash', tag: 'flashv', file: 'fwFlash', image: 'firmwareFlashFile.bin' },
] as const satisfies { file: keyof FirmwareFiles; [name: string]: string }[];

/** Four times what nearly every part of a device could take: 65,535 packets of 64 bytes. */
const largestImage = 16 * 1024 * 1024;
/** Has room for the images of all parts, even where they do not shrink. */
export const largestPackage = 2 * largestImage;

/** Versions of a device's parts, the main one first. */
export const versionParts = (version: string): string[] => version.split('_').filter(Boolean);

/** Rejects when any part of the package is broken: half a firmware must not reach a device. */
export async function unpackFirmware(bytes: Uint8Array, version: string): Promise<FirmwareFiles> {
  if (versionParts(version).length <= 1) return { fw: await inflateRaw(bytes, largestImage) };
  const { Uint8ArrayReader, Uint8ArrayWriter, ZipReader } = await import('@zip.js/zip.js');
  const archive = new ZipReader(new Uint8ArrayReader(bytes), { checkSignature: true });
  const files: FirmwareFiles = {};
  try {
    for (const entry of await archive.getEntries()) {
      const part =
        entry.filename === mainImage
          ? 'fw'
          : furtherFirmwareParts.find(({ image }) => image === entry.filename)?.file;
      if (!part || entry.directory) continue;
      // More than it says does not come out of an entry.
      if (entry.uncompressedSize > largestImage) throw new Error(`${entry.filename} is too large.`);
      files[part] = await entry.getData(new Uint8ArrayWriter());
    }
  } finally {
    await archive.close();
  }
  return files;
}
