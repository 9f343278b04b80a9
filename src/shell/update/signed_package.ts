import { createPublicKey, verify } from 'node:crypto';
import { download } from './download';

/**
 * Packages are code that will run, so each has a signature at its own address with ".sig" added: the 64 bytes of
 * Ed25519 over the package as it is sent. `publicKey` is the key's SPKI form in base64.
 */
export async function fetchSigned(
  address: string,
  publicKey: string,
  report?: (fraction: number) => void,
): Promise<Buffer> {
  const key = createPublicKey({ key: Buffer.from(publicKey, 'base64'), format: 'der', type: 'spki' });
  if (key.asymmetricKeyType !== 'ed25519') throw new Error('The key for updates is none of Ed25519');
  const signature = await download(`${address}.sig`);
  const bytes = await download(address, report);
  if (!verify(null, bytes, key, signature)) throw new Error(`${address} has a wrong signature`);
  return bytes;
}
