/*
 * Sends a like, a dislike or its withdrawal to the server and then corrects the list on show
 * without loading it again. The score is worked out from the entry as it was when pressed, and the
 * list changes only after the server has agreed. Two pure functions hold the arithmetic, so it can
 * be tested alone.
 */
import { cloudCompany } from '../../../catalogue';
import { BitImageApi, type BitImageListEntry } from '../../../cloud';
import { toastRequests } from '../../../driver_link';
import { tellFailure } from '../../../page_parts';
import { appStore } from '../../../store';
import { oncePerWork } from './once_per_work';

type Score = 1 | 0 | -1;

/** Likes or dislikes a work of the list on show, or takes it back. */
export async function rate(entry: BitImageListEntry, wanted: 1 | -1, isInMyLikes: boolean): Promise<void> {
  if (!appStore.currentUser) return toastRequests.next({ type: 'error', message: '请登陆后再尝试' });
  const score = scoreAfter(entry, wanted, isInMyLikes);
  await oncePerWork('rate', entry.bit_image, () => send(entry, score, isInMyLikes));
}

async function send({ bit_image: { id } }: BitImageListEntry, score: Score, isInMyLikes: boolean) {
  const page = appStore.state_communitySharingPage;
  const { imageShareList: ownLikes } = page;
  const { errCode, errMsg } = await BitImageApi.evaluateImage(cloudCompany, id, score);
  if (errCode !== 0) return tellFailure(errMsg, '未知错误');
  if (page !== appStore.state_communitySharingPage) return;
  // flatMap lets an item vanish by giving an empty list for it. Among the own likes the score sent
  // can only be 0 or -1, so the work no longer belongs there.
  page.sharedDataList = page.sharedDataList.flatMap((item) => {
    if (item.image.bit_image.id !== id) return [item];
    // The user may have gone on to the works that everybody likes.
    const isOver = isInMyLikes && page.imageShareList === ownLikes;
    return isOver ? [] : [{ ...item, image: rated(item.image, score) }];
  });
}

/** Pressed again, a rating is taken back. Whatever stands among the own likes is liked. */
export function scoreAfter({ my_score }: BitImageListEntry, wanted: 1 | -1, isInMyLikes: boolean): Score {
  const isOn = my_score === wanted || (wanted === 1 && isInMyLikes);
  return isOn ? 0 : wanted;
}

export function rated(entry: BitImageListEntry, score: Score): BitImageListEntry {
  const { my_score, like_count, dislike_count } = entry;
  // Adds one where the new score matches the mark and takes one where the old score did. From 1 to
  // -1, five likes become four and five dislikes become six.
  const count = (before: number, mark: Score) =>
    Math.max(0, before + Number(score === mark) - Number(my_score === mark));
  return {
    ...entry,
    my_score: score,
    ...(like_count !== undefined && { like_count: count(like_count, 1) }),
    ...(dislike_count !== undefined && { dislike_count: count(dislike_count, -1) }),
  };
}
