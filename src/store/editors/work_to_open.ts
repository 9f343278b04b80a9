import type { ImageLikeItem } from '../../driver_link';
import type { AppStore } from '../app_store_shape';

/** The works on show are those of the community. */
export const isShared = (store: AppStore) => store.isPageOpen('社区分享');

/** One of the user's own works by its id, or a shared one by its md5. */
export function workToOpen(
  store: AppStore,
  id: string,
  own: readonly ImageLikeItem[],
): Pick<ImageLikeItem, 'data' | 'screen_type'> | undefined {
  if (!isShared(store)) return own.find((work) => work.id === id);
  const { sharedDataList } = store.state_communitySharingPage;
  const shared = sharedDataList.find(({ image }) => image.bit_image.md5 === id);
  return shared && { data: shared.data, screen_type: shared.image.bit_image.screen_type };
}
