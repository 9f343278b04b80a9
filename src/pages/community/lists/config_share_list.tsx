/*
 * Lists shared configurations, ten to a page. One function gives both the tag that the query asks
 * for and the tag that a work must carry to be shown.
 */
import { tagOf } from '../../../cloud';
import { appStore, configTypeOf } from '../../../store';
import { ShareList } from './share_list';
import type { ShareListKind } from './share_list_kind';

const wantedType = () => configTypeOf(appStore.getCurrentDevice());

const configurations: ShareListKind = {
  shown: 'config',
  pageSize: 10,
  labels: { new: '最新', hot: '最热', myLike: '我的点赞', myShare: '我的分享' },
  nameTitle: '文件名称',
  descriptionTitle: '文件描述',
  belongs: ({ screen_type }) => tagOf(screen_type) === wantedType(),
};

export const ConfigShareList = () => <ShareList kind={configurations} tag={wantedType()} />;
