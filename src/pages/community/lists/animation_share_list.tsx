/*
 * Describes shared screen works to the general ShareList and puts a search box above it. The kind
 * object holds what is peculiar to them: titles, menu, the test of membership, and how a work is
 * written or edited. The search hook's keyword goes to the list, the rest of its result to the
 * box.
 */
import { useEffect } from 'react';
import { getStrings } from '../../../JSON';
import { appStore } from '../../../store';
import { fileOf } from '../works/shared_work';
import { SearchBox } from './search_box';
import { ShareList } from './share_list';
import type { ShareListKind } from './share_list_kind';
import { useSearch } from './use_search';

const picturesAndAnimations: ShareListKind = {
  shown: 'screen',
  pageSize: 6,
  labels: { new: 'new', hot: 'hot', myLike: 'myLike', myShare: 'myShare' },
  previewTitle: '图片',
  nameTitle: '图片名称',
  descriptionTitle: '屏幕描述',
  hasSizes: true,
  menu: ['download', 'report'],
  // The match ignores case and position, so gif and image/png both belong.
  belongs: ({ screen_type }) => /PNG|GIF/i.test(screen_type),
  write: (item) => appStore.handleWriteScreenWork(fileOf(item)),
  edit: (md5) => void appStore.handleEditScreenWork(md5),
};

/** Pictures and animations for the small screens of devices. */
export function AnimationShareList() {
  const { keyword, ...search } = useSearch();
  useEffect(() => appStore.fitBoardToScreen(), []);
  return (
    // No kind: the server then gives both.
    <ShareList kind={picturesAndAnimations} tag="undefined" keyword={keyword}>
      <SearchBox placeholder={getStrings().搜索} debounceTime={600} {...search} />
    </ShareList>
  );
}
