import { fetchWhole } from '../fetch_whole';

/** ms without a byte after which a download has failed, however long a whole one may take */
const longestSilence = 30_000;

/** Rejects unless the whole file comes. */
export async function download(address: string, report?: (fraction: number) => void): Promise<Buffer> {
  const { response, bytes } = await fetchWhole(address, {}, { stallTimeout: longestSilence }, report);
  if (!response.ok) throw new Error(`${address} answers with ${response.status}`);
  return bytes;
}
