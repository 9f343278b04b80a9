/*
 * Lists shared macros, ten to a page. A work belongs if its screen type contains the macro tag, so
 * text around the tag does no harm.
 */
import { ScreenTypeTag } from '../../../cloud';
import { ShareList } from './share_list';
import type { ShareListKind } from './share_list_kind';

const macros: ShareListKind = {
  shown: 'macro',
  pageSize: 10,
  labels: { new: '最新', hot: '最热', myLike: '我的点赞', myShare: '我的分享' },
  nameTitle: '文件名称',
  descriptionTitle: '文件描述',
  belongs: ({ screen_type }) => screen_type.includes(ScreenTypeTag.macro),
};

export const MacroShareList = () => <ShareList kind={macros} tag={ScreenTypeTag.macro} />;
