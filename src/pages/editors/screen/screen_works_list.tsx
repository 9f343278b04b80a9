/*
 * Describes to the shared works list how screen pictures and animations are stored, shown, written
 * and edited; the work itself is done by the store.
 */
import { DBPATH } from '../../../driver_link';
import { WorksList, type WorksListKind } from '../../../page_parts';
import { appStore, isScreenWork } from '../../../store';

const picturesAndAnimations: WorksListKind = {
  shared: 'screen',
  list: 'allPicsInDb',
  stores: [DBPATH.SCREEN, DBPATH.SCREEN_IMAGE_BUFFER],
  previewTitle: '图片',
  nameTitle: '图片名称',
  moreColumns: [{ title: '尺寸', width: '1fr', text: ({ width, height }) => `${width}*${height}` }],
  tooLong: 'cut',
  isEmptyNameTold: true,
  belongs: isScreenWork,
  inspect: (work) => appStore.pictureOfScreenWork(work),
  // Writing and editing run on their own: void drops the promise, so the list gets nothing to wait
  // for, whereas inspect hands its result back.
  write: (work) => void appStore.handleWriteScreenWork(work),
  edit: ({ id }) => void appStore.handleEditScreenWork(id),
};

/** The pictures and animations that the user has saved for the small screens of his devices. */
export const ScreenWorksList = () => (
  <div className="works-list">
    <WorksList kind={picturesAndAnimations} />
  </div>
);
