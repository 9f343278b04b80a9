import { idToWidthAndHeight, ScreenTypeTag, tagOf } from '../../../cloud';
import { DBPATH } from '../../../driver_link';
import { WorksList, type WorksListKind } from '../../../page_parts';
import { appStore } from '../../../store';

const lightEffects: WorksListKind = {
  shared: 'light',
  list: 'allPicsInDb',
  stores: [DBPATH.LIGHT, DBPATH.LIGHT_IMAGE_BUFFER],
  previewTitle: '灯光',
  nameTitle: '灯效名称',
  tooLong: 'cut',
  isEmptyNameTold: true,
  /** An effect names the keys of the model that it was drawn for. */
  belongs({ screen_type, width, height }) {
    const own = idToWidthAndHeight(appStore.getCurrentDeviceId() ?? 0);
    return screen_type.includes('keyboard_light') && width === own.width && height === own.height;
  },
  inspect: (work) => appStore.state_lightCustomizationPage.previewOfLightWork(work),
  write({ screen_type, data }) {
    const isAnimated = tagOf(screen_type) === ScreenTypeTag.keyboard_light_gif;
    void appStore.handleWriteLightEffect(isAnimated ? 'dynamic' : 'static', data);
  },
  edit: ({ id }) => void appStore.handleEditLightWork(id),
};

/** The light effects that the user has saved for this model. */
export const LightWorksList = () => (
  <div className="works-list">
    <WorksList kind={lightEffects} />
  </div>
);
