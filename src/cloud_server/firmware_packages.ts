import { deflateRawSync } from 'node:zlib';
import { Uint8ArrayReader, Uint8ArrayWriter, ZipWriter } from '@zip.js/zip.js';

/** Images by the names that a package gives them, such as "firmwareFile.bin"; a single image goes without an archive. */
export async function packFirmware(images: Record<string, Uint8Array>): Promise<Uint8Array> {
  const entries = Object.entries(images);
  if (entries.length === 1) return deflateRawSync(entries[0]![1]);
  const archive = new ZipWriter(new Uint8ArrayWriter());
  for (const [name, image] of entries) await archive.add(name, new Uint8ArrayReader(image));
  return archive.close();
}
