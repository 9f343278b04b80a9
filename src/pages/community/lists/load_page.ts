import { BitImageApi, composeScreenType } from '../../../cloud';
import { cloudCompany } from '../../../common';
import { sentenceOf } from '../../../JSON';
import { appStore } from '../../../store';
import { sharedFileOf } from '../works/shared_files';
import type { ShareListKind, SubList } from './share_list_kind';

export interface View {
  subList: SubList;
  /** Undefined while the user is not searching. */
  keyword: string | undefined;
  /** What the server calls the kind of works. */
  tag: string;
}

export interface Load {
  isUnderWay: boolean;
  failure?: string;
}

const ask = {
  new: BitImageApi.getList,
  hot: BitImageApi.getList,
  myLike: BitImageApi.getUserLikes,
  myShare: BitImageApi.getUserBitImageList,
};

/** Fills the page of a list from top to bottom, as its files arrive. */
export async function loadPage(
  page: typeof appStore.state_communitySharingPage,
  kind: ShareListKind,
  { subList, keyword, tag }: View,
  isWanted: () => boolean,
  onRow: () => void,
): Promise<Load> {
  const done = { isUnderWay: false };
  const { currentPage } = page;
  page.sharedDataList = [];
  page.imageShareList = [];
  const query = {
    ...{ company: cloudCompany, page: currentPage, per_page: kind.pageSize },
    order_by_date: subList === 'new',
    screen_type: composeScreenType(tag, appStore.getCurrentCompany() ?? ''),
  };
  page.getListData = query;
  const { data: list, errMsg } = await (keyword === undefined
    ? ask[subList](query)
    : BitImageApi.searchList(query, keyword));
  if (!isWanted()) return done;
  if (!list) return { ...done, failure: sentenceOf(errMsg, '网络连接失败') };

  page.totalPages = list.totle_count;
  const lastPage = Math.max(list.totle_count, 1);
  if (currentPage > lastPage) {
    // A search has fewer pages, or the works of this one have gone.
    page.currentPage = lastPage;
    return { isUnderWay: true };
  }
  page.imageShareList = list.data;
  const shown = list.data.filter(({ bit_image }) => kind.belongs(bit_image));
  const files = shown.map(({ bit_image }) => sharedFileOf(bit_image));
  for (const [at, image] of shown.entries()) {
    const data = await files[at];
    if (!isWanted()) return done;
    if (!data) continue;
    page.sharedDataList = [...page.sharedDataList, { image, data }];
    onRow();
  }
  return done;
}
