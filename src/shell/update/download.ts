import { fetchWhole } from '../fetch_whole';

/** ms without a byte after which a download has failed, however long a whole one may take */
const longestSilence = 30_000;
/** No program has a tenth of it. */
const largestSize = 512 * 1024 * 1024;

/** Rejects unless the whole file comes. */
export async function download(address: string, report?: (fraction: number) => void): Promise<Buffer> {
  const limits = { stallTimeout: longestSilence, largestSize };
  const { response, bytes } = await fetchWhole(address, {}, limits, report);
  if (!response.ok) throw new Error(`${address} answers with ${response.status}`);
  return bytes;
}
