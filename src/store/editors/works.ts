import { ScreenTypeTag, tagOf } from '../../cloud';
import type { ImageLikeItem } from '../../driver_link';
import { createState_CommunitySharingPage } from '../sharing/community_page_state';

export const createLocalConfigPageState = () => ({
  isRenaming: false,
  currentItemId: '',
  prevName: '',
  currentName: '',
});

/** A picture or animation for the small screen of a device. The previews of light effects are pictures too. */
export function isScreenWork({ screen_type }: Pick<ImageLikeItem, 'screen_type'>): boolean {
  const tag = tagOf(screen_type).toUpperCase();
  return tag === ScreenTypeTag.PNG || tag === ScreenTypeTag.GIF;
}

/** Saved configurations and works, and the pages that list and share them. */
export const createWorks = () => ({
  showSaveToMyWorkDialog: false,
  MsShowSaveToMyWorkDialog: false,
  allConfigsInDb: [] as ImageLikeItem[],
  allPicsInDb: [] as ImageLikeItem[],
  get screenPicsInDb(): ImageLikeItem[] {
    return this.allPicsInDb.filter(isScreenWork);
  },
  get lightPicsInDb(): ImageLikeItem[] {
    return this.allPicsInDb.filter(({ screen_type }) => screen_type.includes('keyboard_light'));
  },
  state_localConfigPage: createLocalConfigPageState(),
  createLocalConfigPageState,
  state_communitySharingPage: createState_CommunitySharingPage(),
  createState_CommunitySharingPage,
});
