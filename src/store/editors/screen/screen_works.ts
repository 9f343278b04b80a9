import { cloudCompany } from '../../../catalogue';
import { ScreenTypeTag } from '../../../cloud';
import { deflateRaw, fromBase64, inflateAuto, sleep } from '../../../common';
import { DBPATH, type ImageLikeItem, ItemStore, toastRequests } from '../../../driver_link';
import { ImageUtil, isGif, openGif, openPictureFile, smallPicture } from '../../../pictures';
import type { AppStore } from '../../app_store_shape';
import { ScreenSettingsSubpage } from '../../pages';
import { isShared, workToOpen } from '../work_to_open';
import { usualGifDelay } from './drawing_board';
import { refuseOverRadio, writeToScreen } from './write_to_screen';

export type ScreenWorkKind = 'image' | 'gif';

type StoredPicture = Pick<ImageLikeItem, 'data' | 'screen_type'>;

/** Saved pictures and animations for the small screens of devices. */
export interface ScreenWorks {
  /** Saves the current frame, or all frames as an animation, to the user's works, and tells him how it ended. */
  saveScreenWork(title: string, kind: ScreenWorkKind): Promise<void>;
  /** The file of a work. Rejects when it cannot be read. */
  pictureOfScreenWork(work: StoredPicture): Promise<Blob>;
  /** Has the device show a work. What stands on the drawing board stays. */
  handleWriteScreenWork(work: StoredPicture): Promise<void>;
  /** Opens a work on the drawing board: one of the user's own by its id, or a shared one by its md5. */
  handleEditScreenWork(id: string): Promise<void>;
}

const stores = [DBPATH.SCREEN, DBPATH.SCREEN_IMAGE_BUFFER] as const;

/** ms */
const delayOfPictures = 50;
const pauseBetweenLooks = 100;

const tell = (type: 'success' | 'error', message: string) => toastRequests.next({ type, message });

export function createScreenWorks(store: AppStore): ScreenWorks {
  async function save(title: string, kind: ScreenWorkKind): Promise<boolean> {
    const { drawingBoard: board } = store;
    const { kbW: width, kbH: height } = board.drawBoardSize;
    // Making the file takes seconds, and by then the board may belong to another device.
    const { editedWork, totalFrames, currentIndex } = board;
    board.editedWork = undefined;
    const file = kind === 'image' ? pngBytes(totalFrames[currentIndex]) : await board.getGif();
    if (!file) return false;
    // An animation replaces the work that is being edited; a picture never does.
    const id = (kind === 'gif' && editedWork) || crypto.randomUUID();
    // The list of works may be that of the light effects by now.
    const stored = editedWork ? await ItemStore.getItemsOfAllBrands(...stores) : [];
    const describe = stored.find((other) => other.id === id)?.describe;
    const work: ImageLikeItem = {
      id,
      title,
      describe,
      screen_type: kind === 'image' ? ScreenTypeTag.PNG : ScreenTypeTag.GIF,
      create_at: Date.now(),
      company: cloudCompany,
      data: await deflateRaw(file),
      width,
      height,
    };
    const isSaved = await ItemStore.saveItemToDb(work, ...stores);
    if (isSaved)
      board.keep(kind === 'image' ? totalFrames.slice(currentIndex, currentIndex + 1) : totalFrames);
    return isSaved;
  }

  /** In the size of the current device's screen. */
  async function framesOf(work: StoredPicture): Promise<{ pictures: string[]; delay: number }> {
    const file = await fileOf(work);
    const { drawingBoard: board } = store;
    store.fitBoardToScreen();
    if (!isGif(file)) {
      const source = URL.createObjectURL(file);
      const canvas = await board.imageToKBCanvas(source).finally(() => URL.revokeObjectURL(source));
      return { pictures: [canvas.toDataURL()], delay: delayOfPictures };
    }
    const gif = await openGif(new Uint8Array(await file.arrayBuffer()));
    const { pictures, delays } = await board.framesOf(gif).finally(() => gif.close());
    return { pictures, delay: delays[0] || usualGifDelay };
  }

  /** Undefined when the user has turned to something else meanwhile. */
  async function open(id: string): Promise<boolean | undefined> {
    const device = store.getCurrentDevice();
    const work = workToOpen(store, id, store.screenPicsInDb);
    const isStored = !isShared(store);
    if (!device.deviceType.other?.screen || !work) return false;
    const file = await fileOf(work);
    store.fitBoardToScreen();
    store.openPage('屏幕设置页');
    store.currentScreenSettingPageIndex = ScreenSettingsSubpage.drawingBoard;
    const isWanted = () =>
      store.getCurrentDevice() === device &&
      store.isPageOpen('屏幕设置页') &&
      store.currentScreenSettingPageIndex === ScreenSettingsSubpage.drawingBoard;
    while (!store.isCanvasLoaded && isWanted()) await sleep(pauseBetweenLooks);
    if (!isWanted()) return undefined;

    const { drawingBoard: board } = store;
    await board.showCurrentFrame();
    if (!(await board.file2Canvas(file))) return false;
    // While an animation was opened, its device may have left, and the board may belong to another one.
    if (isStored && store.getCurrentDevice() === device) board.editedWork = id;
    return true;
  }

  return {
    async saveScreenWork(title, kind) {
      const name = kind === 'image' ? '图片' : '动画';
      store.screenSettingsDemo.maskNoProgress = true;
      const isSaved = await save(title, kind).catch(() => false);
      store.screenSettingsDemo.maskNoProgress = false;
      tell(isSaved ? 'success' : 'error', `保存${name}${isSaved ? '成功' : '失败'}`);
    },

    async pictureOfScreenWork(work) {
      const file = await fileOf(work);
      (await openPictureFile(file)).close();
      return file;
    },

    async handleWriteScreenWork(work) {
      if (refuseOverRadio(store)) return;
      const device = store.getCurrentDevice();
      store.isWaitingServerResponse = true;
      const frames = await framesOf(work).catch(() => undefined);
      store.isWaitingServerResponse = false;
      if (frames && device.isOnline && device === store.getCurrentDevice())
        writeToScreen(store, frames.pictures, frames.delay);
      else tell('error', frames ? '写入失败' : '加载失败');
    },

    async handleEditScreenWork(id) {
      const isOpen = await open(id).catch(() => false);
      if (isOpen) tell('success', '请在画布编辑后保存');
      else if (isOpen === false) tell('error', '加载失败');
    },
  };
}

const pngBytes = (picture?: string) => picture && fromBase64(picture.slice(ImageUtil.pngMark.length));

async function fileOf({ data, screen_type }: StoredPicture): Promise<File> {
  const bytes = await inflateAuto(data);
  const picture = bytes && smallPicture(bytes);
  if (!picture) throw new Error('The work is damaged.');
  return new File([picture], screen_type, { type: picture.type });
}
