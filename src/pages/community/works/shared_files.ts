import { type BitImage, BitImageApi } from '../../../cloud';
import { ShareImageStore } from '../../../driver_link';
import { openSharedWork } from './shared_work';

/**
 * The bytes of a shared work, from the driver service where they were seen before. Nothing when they cannot be had.
 * What turns out to be no work is not kept: a network that wants a sign-in answers in the place of every server.
 */
export async function sharedFileOf({ md5, screen_type }: BitImage): Promise<Uint8Array | undefined> {
  const kept = await ShareImageStore.getShareImage(md5);
  if (kept) return kept.data;
  const file = await BitImageApi.downloadImageBymd5(md5);
  const isWork = file && (await openSharedWork({ screen_type, data: file.data }).then(Boolean, () => false));
  if (isWork) await ShareImageStore.addShareImageToDB(file);
  return file?.data;
}
