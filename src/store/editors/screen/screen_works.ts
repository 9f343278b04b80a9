import { ScreenTypeTag } from '../../../cloud';
import { cloudCompany } from '../../../common';
import { DBPATH, deflateRaw, ItemStore, toastRequests } from '../../../driver_link';
import { ImageUtil } from '../../../pictures';
import type { AppStore } from '../../app_store_shape';

export type ScreenWorkKind = 'image' | 'gif';

/** Saves the current frame, or all frames as an animation, to the user's works, and tells him how it ended. */
export async function saveScreenWork(store: AppStore, title: string, kind: ScreenWorkKind): Promise<void> {
  const page = store.state_screenSettingsPage;
  const name = kind === 'image' ? '图片' : '动画';
  store.screenSettingsDemo.maskNoProgress = true;
  const isSaved = await save(store, title, kind).catch(() => false);
  store.screenSettingsDemo.maskNoProgress = false;
  page.isEditing = false;
  toastRequests.next({
    type: isSaved ? 'success' : 'error',
    message: `保存${name}${isSaved ? '成功' : '失败'}`,
  });
}

async function save(store: AppStore, title: string, kind: ScreenWorkKind): Promise<boolean> {
  const { drawingBoard: board, state_screenSettingsPage: page } = store;
  const { kbW: width, kbH: height } = board.drawBoardSize;
  const file = kind === 'image' ? pngBytes(board.totalFrames[board.currentIndex]) : await board.getGif();
  if (!file) return false;
  // An animation replaces the work that is being edited; a picture never does.
  const id = kind === 'gif' && page.isEditing ? page.currentItemId : crypto.randomUUID();
  const work = {
    ...{ id, title, screen_type: kind === 'image' ? ScreenTypeTag.PNG : ScreenTypeTag.GIF },
    ...{ create_at: Date.now(), company: cloudCompany },
    ...{ data: await deflateRaw(file), width, height },
  };
  return ItemStore.saveItemToDb(work, DBPATH.SCREEN, DBPATH.SCREEN_IMAGE_BUFFER);
}

const pngBytes = (picture?: string) =>
  picture && Uint8Array.from(atob(picture.slice(ImageUtil.pngMark.length)), (char) => char.charCodeAt(0));
