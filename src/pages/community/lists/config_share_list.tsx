import { ScreenTypeTag } from '../../../cloud';
import { appStore } from '../../../store';
import { ShareList } from './share_list';
import type { ShareListKind } from './share_list_kind';

/** Mice and keyboards have configurations of their own. */
const tagOfDevice = () =>
  appStore.getCurrentDevice().deviceType.type === 'mouse' ? ScreenTypeTag.config_mouse : ScreenTypeTag.config;

const configurations: ShareListKind = {
  shown: 'config',
  pageSize: 10,
  labels: { new: '最新', hot: '最热', myLike: '我的点赞', myShare: '我的分享' },
  nameTitle: '文件名称',
  descriptionTitle: '文件描述',
  belongs: ({ screen_type }) => screen_type.split(':')[0] === tagOfDevice(),
};

export const ConfigShareList = () => <ShareList kind={configurations} tag={tagOfDevice()} />;
