import { generateKeyPairSync, type KeyObject, sign } from 'node:crypto';
import { Uint8ArrayReader, Uint8ArrayWriter, ZipWriter } from '@zip.js/zip.js';

/** Files by their paths below the folder of the program. */
export async function packProgram(files: Record<string, string | Uint8Array>): Promise<Uint8Array> {
  const archive = new ZipWriter(new Uint8ArrayWriter(), { useWebWorkers: false });
  for (const [path, file] of Object.entries(files))
    await archive.add(path, new Uint8ArrayReader(typeof file === 'string' ? Buffer.from(file) : file));
  return archive.close();
}

/** Signs packages; the program is built with the public half. */
export function createSigningKey(): { publicKey: string; privateKey: KeyObject } {
  const { publicKey, privateKey } = generateKeyPairSync('ed25519');
  return { publicKey: publicKey.export({ format: 'der', type: 'spki' }).toString('base64'), privateKey };
}

/** Goes beside the package, at its own path with ".sig" added. */
export const signatureOf = (file: Uint8Array, privateKey: KeyObject): Uint8Array =>
  sign(null, file, privateKey);
