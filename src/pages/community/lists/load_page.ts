import { cloudCompany } from '../../../catalogue';
import {
  type ApiResult,
  BitImageApi,
  type BitImageList,
  type BitImageListEntry,
  composeScreenType,
  type ListQuery,
} from '../../../cloud';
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
  /** What the server says, or a text key. */
  failure?: unknown;
}

type List = ApiResult<BitImageList>;

function ask({ subList, keyword }: View, query: ListQuery): Promise<List> {
  if (keyword !== undefined) return BitImageApi.searchList(query, keyword);
  if (subList === 'myLike') return BitImageApi.getUserLikes(query);
  if (subList === 'myShare') return BitImageApi.getUserBitImageList(query);
  return BitImageApi.getList(query);
}

const worksPerQuestion = 60;
const mostQuestions = 20;

/** Pages without gaps, though the server's lists hold the works for other models as well. */
async function askForModel(
  kind: ShareListKind,
  view: View,
  query: ListQuery,
  isWanted: () => boolean,
): Promise<List> {
  const { page, per_page } = query;
  const found: BitImageListEntry[] = [];
  let questions = 1;
  // One more than the page needs tells that there is another page.
  for (let at = 1; at <= questions && found.length <= page * per_page && isWanted(); at += 1) {
    const answer = await ask(view, { ...query, page: at, per_page: worksPerQuestion });
    if (!answer.data) return answer;
    questions = Math.min(answer.data.totle_count, mostQuestions);
    found.push(...answer.data.data.filter(({ bit_image }) => kind.belongs(bit_image)));
  }
  const data = found.slice((page - 1) * per_page, page * per_page);
  return { errCode: 0, data: { data, totle_count: Math.ceil(found.length / per_page) } };
}

/** Fills the page of a list from top to bottom, as its files arrive. */
export async function loadPage(
  page: typeof appStore.state_communitySharingPage,
  kind: ShareListKind,
  view: View,
  isWanted: () => boolean,
  onRow: () => void,
): Promise<Load> {
  const done = { isUnderWay: false };
  const { currentPage } = page;
  page.sharedDataList = [];
  page.imageShareList = [];
  const query = {
    company: cloudCompany,
    page: currentPage,
    per_page: kind.pageSize,
    order_by_date: view.subList === 'new',
    screen_type: composeScreenType(view.tag, appStore.getCurrentCompany() ?? ''),
  };
  page.getListData = query;
  const { data: list, errMsg } = await (kind.isForModel
    ? askForModel(kind, view, query, isWanted)
    : ask(view, query));
  if (!isWanted()) return done;
  if (!list) return { ...done, failure: errMsg || '网络连接失败' };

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
  // A list without files is one that cannot be had, not one of which there is nothing.
  let failure = shown.length > 0 ? '网络连接失败' : undefined;
  for (const [at, image] of shown.entries()) {
    const data = await files[at];
    if (!isWanted()) return done;
    if (!data) continue;
    failure = undefined;
    page.sharedDataList = [...page.sharedDataList, { image, data }];
    onRow();
  }
  return { ...done, failure };
}
