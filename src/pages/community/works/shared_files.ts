import { type BitImage, BitImageApi } from '../../../cloud';
import { ShareImageStore } from '../../../driver_link';
import { openSharedWork } from './shared_work';

/** Files that have turned out to be no works, by their names on the server. They are not fetched again. */
const refused = new Set<string>();
const nothing = () => new Uint8Array();

/**
 * The bytes of a shared work, from the driver service where they were seen before. Nothing when they cannot be had.
 * What turns out to be no work is not kept there: a later version of this program may know it.
 */
export async function sharedFileOf({ md5, screen_type }: BitImage): Promise<Uint8Array | undefined> {
  if (refused.has(md5)) return nothing();
  const kept = await ShareImageStore.getShareImage(md5);
  if (kept) return kept.data;
  const file = await BitImageApi.downloadImageBymd5(md5);
  if (!file) return undefined;
  const isWork = await openSharedWork({ screen_type, data: file.data }).then(Boolean, () => false);
  if (isWork) await ShareImageStore.addShareImageToDB(file);
  else if (!isText(file.data)) refused.add(md5);
  return isWork ? file.data : nothing();
}

/** A network that wants a sign-in answers in the place of every server. Packed works are no text. */
function isText(data: Uint8Array): boolean {
  try {
    return !!new TextDecoder('utf-8', { fatal: true }).decode(data);
  } catch {
    return false;
  }
}
