/*
 * Copies a shared work from the community list into the user's own store for its kind. After the
 * sign-in check, oncePerWork lets one run per work through. The run opens the file with
 * openSharedWork, looks for a copy already kept when the work is a picture or light effect, asks
 * the server to count the download, and only then writes to the database. A step that refuses ends
 * the run with a message, so nothing after it happens.
 */
import { BitImageApi } from '../../../cloud';
import { deepEqual } from '../../../common';
import { type ImageLikeItem, ItemStore, toastRequests } from '../../../driver_link';
import { getStrings, sentenceOf, type TextKey } from '../../../JSON';
import { tellError, tellSuccess } from '../../../page_parts';
import { appStore, MacroShareCodec, type SharedItem } from '../../../store';
import { oncePerWork } from './once_per_work';
import { fileOf, openSharedWork, type SharedWork, storesOfKind } from './shared_work';

const tell = (type: 'success' | 'error' | 'info', message: TextKey) => toastRequests.next({ type, message });

/** Takes a work of the list on show over among the user's own, and tells him how it ended. */
export async function download(item: SharedItem): Promise<void> {
  if (!appStore.currentUser) return tell('error', '请登陆后再尝试');
  await oncePerWork('download', item.image.bit_image, () => takeOver(item));
}

async function takeOver(item: SharedItem): Promise<void> {
  const work = await openSharedWork(fileOf(item)).catch(() => undefined);
  if (!work) return tell('error', '下载失败');
  const { kind } = work;
  const [records, buffers] = storesOfKind[kind];
  if (kind === 'light' || kind === 'screen') {
    const own = await ItemStore.getAllItems(records, buffers);
    // Pictures and light effects keep the server's md5 as their id, so an earlier download is
    // found by id. Comparing the data also finds the same content saved under another id.
    const isKept = own.some(({ id, data }) => id === item.image.bit_image.md5 || deepEqual(data, item.data));
    if (isKept) return tell('info', kind === 'light' ? '灯效已存在' : '图片已存在');
  }
  if (!(await countDownload(item))) return;

  const copy = await ownCopyOf(item, work);
  const isSaved = await ItemStore.saveItemToDb(copy, records, buffers);
  if (kind === 'config') return isSaved ? tell('success', '下载成功') : tell('error', '下载失败');
  if (kind === 'macro')
    return isSaved ? tell('success', '下载成功，请返回宏编辑页查看') : tell('error', '下载失败');
  if (!isSaved) return tellError('下载失败');
  appStore.allPicsInDb = [...appStore.allPicsInDb, copy];
  tellSuccess('下载成功，请返回我的作品查看');
}

/** The server counts first: what it refuses is not taken. */
async function countDownload({ image }: SharedItem): Promise<boolean> {
  // Held from before the request, so that the new count goes to the page on which the user
  // pressed, even if the store holds another one when the answer comes.
  const page = appStore.state_communitySharingPage;
  const { id } = image.bit_image;
  const { errCode, errMsg } = await BitImageApi.addBitImageDownloadTime(id);
  if (errCode !== 0) {
    const message = `${getStrings().下载失败}: ${sentenceOf(errMsg, '未知错误')}`;
    toastRequests.next({ type: 'error', message });
    return false;
  }
  page.sharedDataList = page.sharedDataList.map((item) => {
    const { bit_image } = item.image;
    if (bit_image.id !== id) return item;
    // The list was loaded before this download, so its number is raised here by hand: 7 becomes 8
    // without another request.
    const counted = { ...bit_image, download_times: bit_image.download_times + 1 };
    return { ...item, image: { ...item.image, bit_image: counted } };
  });
  return true;
}

/** Configurations and macros can be had more than once, so each copy has an id of its own. */
async function ownCopyOf({ image, data }: SharedItem, { kind, macro }: SharedWork): Promise<ImageLikeItem> {
  const { md5, title, description, screen_type, company, width, height, create_at } = image.bit_image;
  const copy: ImageLikeItem = {
    id: md5,
    title,
    describe: description,
    screen_type,
    company,
    width,
    height,
    data,
    create_at: Date.now(),
  };
  if (kind === 'config') return { ...copy, id: crypto.randomUUID() };
  // Pictures and light effects leave here with the md5 as their id, which the search for a kept
  // copy relies on at the next download.
  if (!macro) return copy;
  const id = crypto.randomUUID();
  // The new id goes into the encoded macro as well, so that the entry and its content agree. The
  // server tells the time in seconds and the store keeps milliseconds: 1700000000 becomes
  // 1700000000000. Without a time from the server, that of the download stays.
  return {
    ...copy,
    id,
    ...(create_at && { create_at: create_at.secs_since_epoch * 1000 }),
    data: await MacroShareCodec.encodeBuffer({ ...macro, id }),
  };
}
