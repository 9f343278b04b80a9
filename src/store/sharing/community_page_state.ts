import { BitImageApi, type BitImageListEntry, type ListQuery } from '../../cloud';
import { toastRequests } from '../../driver_link';
import { sentenceOf } from '../../JSON';

/** One row of a community list, with the bytes of its file. */
export interface SharedItem {
  image: BitImageListEntry;
  data: Uint8Array;
}

export const createState_CommunitySharingPage = () => ({
  isReportModalOpen: false,
  reportItemId: undefined as number | undefined,
  sharedDataList: [] as SharedItem[],
  imageShareList: [] as BitImageListEntry[],
  /** The query of the list on show. */
  getListData: {} as Partial<ListQuery>,
  totalPages: 0,
  currentPage: 1,
  pageSize: 6,
  redirectedFromMacroEditPage: false,

  /** Takes one of the user's own works back from the community, and tells him how it ended. */
  async handleDeleteMyShareItem(id: number | string): Promise<void> {
    const isIt = ({ image }: SharedItem) => image.bit_image.id === Number(id);
    const item = this.sharedDataList.find(isIt);
    if (!item) return toastRequests.next({ type: 'error', message: '删除失败' });
    const { company, id: shareId } = item.image.bit_image;
    const { errCode, errMsg } = await BitImageApi.deleteBitImage(company, shareId);
    if (errCode !== 0)
      return toastRequests.next({ type: 'error', message: sentenceOf(errMsg, 'session错误') });
    const left = this.sharedDataList.filter((other) => !isIt(other));
    // While another page is being loaded the list is empty as well.
    const wasLast = left.length === 0 && this.sharedDataList.length > 0;
    if (wasLast) this.currentPage = Math.max(this.currentPage - 1, 1);
    this.sharedDataList = left;
    toastRequests.next({ type: 'success', message: '删除成功' });
  },
});
