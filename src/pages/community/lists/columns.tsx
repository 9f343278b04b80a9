/*
 * Builds the columns of a share list from its kind and the open sub-list. The small makers column,
 * text, button and rating each wrap the one before or column itself; the descriptive columns come
 * first and the actions last. Own works get editing and deleting, those of others get ratings and
 * a menu or a download. Whatever can change between drawings is fetched through cells() at the
 * moment of drawing or pressing, so the columns themselves need not be built anew for it.
 */
import type { ReactNode } from 'react';
import { toastRequests } from '../../../driver_link';
import type { StringsTable, TextKey } from '../../../JSON';
import type { DataTableColumn, Inspection } from '../../../page_parts';
import { appStore, type SharedItem } from '../../../store';
import { IconButton, lazyWidget, loadStatusIcons } from '../../../ui_kit';
import { download } from '../works/download';
import { oncePerWork } from '../works/once_per_work';
import { rate } from '../works/rating';
import type { ShareListKind, SubList } from './share_list_kind';
import { sinceThen } from './since_then';

const OnOffIcon = lazyWidget(async () => (await loadStatusIcons()).OnOffIcon);

/** What changes while the columns stay the same. */
export interface Cells {
  inspectionOf: (item: SharedItem) => Inspection | undefined;
  toggleMenu: (md5: string, button: Element) => void;
  write: (item: SharedItem) => void;
}

export function columnsOf(
  kind: ShareListKind,
  subList: SubList,
  strings: StringsTable,
  cells: () => Cells,
): DataTableColumn<SharedItem>[] {
  // The title serves as the key too, so no two columns of one table may share it. A missing or
  // empty translation falls back to the key itself.
  const column = (title: TextKey, width: string, render: (item: SharedItem) => ReactNode) => ({
    key: title,
    title: strings[title] || title,
    width,
    // The table hands over the cell's value first; the columns here need the whole row and pass
    // over it.
    render: (_: unknown, item: SharedItem) => render(item),
  });
  const text = (title: TextKey, width: string, textOf: (item: SharedItem) => string) =>
    column(title, width, (item) => (
      <span className="community-text" title={textOf(item)}>
        {textOf(item)}
      </span>
    ));
  // The element that was pressed goes along with the item, which lets the menu know the button it
  // belongs to. Lists with a picture column get the narrower button width.
  const button = (title: TextKey, type: Icon, press: (item: SharedItem, button: Element) => void) =>
    column(title, kind.previewTitle ? forButton : forWord, (item) => (
      <IconButton
        type={type}
        text={title}
        hideTextBelowWidth={Number.POSITIVE_INFINITY}
        style={buttonStyle}
        closesUp={type === '删除'}
        onClick={({ currentTarget }) => press(item, currentTarget)}
      />
    ));
  const rating = (title: '赞' | '踩', wanted: 1 | -1) =>
    column(title, forCount, ({ image }) => {
      const count = wanted === 1 ? image.like_count : image.dislike_count;
      // An unknown count leaves the cell empty, without a thumb to press, while a count of 0 is
      // drawn as usual.
      if (count === undefined) return null;
      // With my_score at 1 the thumb up is on and the thumb down off. In the list of liked works
      // the thumb up is on whatever my_score says.
      const isOn = image.my_score === wanted || (wanted === 1 && subList === 'myLike');
      return (
        <span className="community-rating">
          <OnOffIcon
            type={title}
            deviceName={strings[title]}
            status={isOn ? 'on' : 'off'}
            style={{ margin: '0 4px 0 0' }}
            onClick={() => void rate(image, wanted, subList === 'myLike')}
          />
          {count}
        </span>
      );
    });

  const { menu, write, edit } = kind;
  // Own works take the author's name from the signed-in user, not from the work.
  const isOwn = subList === 'myShare';
  const about: DataTableColumn<SharedItem>[] = [
    ...(kind.previewTitle
      ? [column(kind.previewTitle, forPicture, (item) => <Thumbnail {...cells().inspectionOf(item)} />)]
      : []),
    text(kind.nameTitle, 'minmax(0px, 2fr)', ({ image }) => image.bit_image.title),
    text(kind.descriptionTitle, 'minmax(0px, 2fr)', ({ image }) => image.bit_image.description),
    ...(kind.hasSizes
      ? [
          text(
            '尺寸',
            'minmax(4rem, 1fr)',
            ({ image: { bit_image } }) => `${bit_image.width}x${bit_image.height}`,
          ),
        ]
      : []),
    text('用户名称', 'minmax(0px, 1.3fr)', ({ image }) =>
      isOwn ? (appStore.currentUser?.name ?? '') : (image.user_name ?? ''),
    ),
    column('时间', 'minmax(6rem, 1.3fr)', ({ image: { bit_image } }) => (
      <span className="community-date">
        {bit_image.create_at && sinceThen(bit_image.create_at.secs_since_epoch)}
      </span>
    )),
    text('下载量', forWord, ({ image }) => String(image.bit_image.download_times)),
  ];
  // The kind decides only whether the column exists; a press goes to the write of cells(), which
  // is looked up at that moment.
  const writing = write ? [button('写入', '写入', (item) => cells().write(item))] : [];
  if (isOwn)
    return [
      ...about,
      ...(edit ? [button('编辑', '宏编辑', ({ image }) => edit(image.bit_image.md5))] : []),
      ...writing,
      button('删除', '删除', remove),
    ];
  return [
    ...about,
    rating('赞', 1),
    rating('踩', -1),
    ...writing,
    menu
      ? button('操作', '操作', ({ image }, element) => cells().toggleMenu(image.bit_image.md5, element))
      : button('下载', '写入', (item) => void download(item)),
  ];
}

type Icon = '宏编辑' | '写入' | '删除' | '操作';

/** Small windows need the room for the texts. */
const forPicture = 'clamp(116px, 9vw, 170px)';
/**
 * In a window 1000px wide, 4.7vw is 47px and is raised to 62px; at 1500px it is 70.5px and stays;
 * at 2000px it would be 94px and is cut to 80px.
 */
const forCount = 'clamp(62px, 4.7vw, 80px)';
const forWord = 'clamp(70px, 4.7vw, 80px)';
const forButton = 'clamp(52px, 4.1vw, 80px)';
const buttonStyle = { width: 30, height: 30 };

/**
 * The properties are partial because spreading an absent inspection gives none. The cell then
 * stays empty, which differs from a damaged work, whose placeholder is shown.
 */
const Thumbnail = ({ preview, isDamaged }: Partial<Inspection>) => {
  if (preview) return <img className="works-preview" src={preview} alt="" draggable={false} />;
  return isDamaged ? <span className="community-no-picture" /> : null;
};

/**
 * The sign-in is tested at the press, since the user may have changed after the columns were
 * built. Deleting goes by the work's id, whereas the menu and editing go by its md5.
 */
function remove({ image: { bit_image } }: SharedItem): void {
  const page = appStore.state_communitySharingPage;
  if (appStore.currentUser)
    void oncePerWork('delete', bit_image, () => page.handleDeleteMyShareItem(bit_image.id));
  else toastRequests.next({ type: 'error', message: '请登陆后再尝试' });
}
