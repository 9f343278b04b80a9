/*
 * Lists light effects that fit the current keyboard, six to a page, with a search. What the search
 * box reports goes through useSearch and reaches ShareList as the keyword, next to a tag for still
 * or moving effects. A change of either gives ShareList a new view to load.
 */
import { useState } from 'react';
import { idToWidthAndHeight, ScreenTypeTag, tagOf } from '../../../cloud';
import { getStrings } from '../../../JSON';
import { appStore } from '../../../store';
import { DropDownList } from '../../../ui_kit';
import { SearchBox } from './search_box';
import { ShareList } from './share_list';
import type { ShareListKind } from './share_list_kind';
import { useSearch } from './use_search';

const { keyboard_light_png: still, keyboard_light_gif: moving } = ScreenTypeTag;

const lightEffects: ShareListKind = {
  shown: 'light',
  pageSize: 6,
  labels: { new: 'new', hot: 'hot', myLike: 'myLike', myShare: 'myShare' },
  previewTitle: '灯效',
  nameTitle: '灯效名称',
  descriptionTitle: '灯光描述',
  menu: ['download'],
  isForModel: true,
  /** An effect names the keys of the model that it was drawn for. */
  belongs({ screen_type, width, height }) {
    // Looked up at each call, so the test follows a change of device. Without a device, id 0 is
    // looked up.
    const own = idToWidthAndHeight(appStore.getCurrentDeviceId() ?? 0);
    // Still and moving effects both pass, as the tag of the query already tells them apart. Width
    // and height must both be equal.
    return /keyboard_light_(png|gif)/.test(screen_type) && width === own.width && height === own.height;
  },
  write({ image, data }) {
    const isAnimated = tagOf(image.bit_image.screen_type) === moving;
    return appStore.handleWriteLightEffect(isAnimated ? 'dynamic' : 'static', data);
  },
  edit: (md5) => void appStore.handleEditLightWork(md5),
};

/** Light effects for the current keyboard. */
export function LightShareList() {
  const strings = getStrings();
  const [chosen, choose] = useState(still);
  const { keyword, ...search } = useSearch();
  // Without support for moving effects the tag is the still one, whatever was chosen before.
  const hasMoving = appStore.supportDynamicLightEffects;
  return (
    <ShareList kind={lightEffects} tag={hasMoving ? chosen : still} keyword={keyword}>
      {hasMoving && (
        <DropDownList
          value={chosen}
          options={[
            { value: still, text: strings.静态灯光分享 },
            { value: moving, text: strings.动态灯光分享 },
          ]}
          onChange={choose}
          width={240}
          height={36}
        />
      )}
      <SearchBox placeholder={strings.搜索} debounceTime={600} {...search} />
    </ShareList>
  );
}
