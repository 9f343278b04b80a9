/*
 * Draws a table of shared works with tabs and pages, for the kind it is given. Tab, keyword and
 * tag form the view that useSharedWorks loads; the rows that come back fill the table, and their
 * files are opened to get the pictures. The page object in the store links the parts: the table's
 * page changes, the row menu and the report dialog all work by writing to it.
 */
import { type ReactNode, useMemo, useRef, useState } from 'react';
import { toastRequests } from '../../../driver_link';
import { getStrings, sentenceOf } from '../../../JSON';
import {
  DataTableWithBoundary,
  tellError,
  tellInfo,
  useInspectedWorks,
  useWorksItemActions,
  type WorksAction,
  WorksItemMenu,
} from '../../../page_parts';
import { appStore, type SharedItem } from '../../../store';
import { UnderlineTab, useFrameRefresh } from '../../../ui_kit';
import { download } from '../works/download';
import { fileOf, openSharedWork } from '../works/shared_work';
import { columnsOf } from './columns';
import { ReportDialog } from './report_dialog';
import type { ShareListKind, SubList } from './share_list_kind';
import { useSharedWorks } from './use_shared_works';
import './community.css';

const subLists: readonly SubList[] = ['new', 'hot', 'myLike', 'myShare'];
/**
 * These two lists depend on who asks, so they are closed to a user who is not signed in.
 */
const needsUser = (subList: SubList) => subList === 'myLike' || subList === 'myShare';
const idOf = ({ image }: SharedItem) => String(image.bit_image.id);

interface ShareListProps {
  kind: ShareListKind;
  /** What the server calls the kind of works. */
  tag: string;
  keyword?: string | undefined;
  /** Beside the names of the sub-lists. */
  children?: ReactNode;
}

/** Works of one kind that users share with each other. */
export function ShareList({ kind, tag, keyword, children }: ShareListProps) {
  useFrameRefresh();
  const strings = getStrings();
  const [chosen, setChosen] = useState<SubList>('hot');
  // Derived at each render and not stored. If the user signs out while on his likes, the hot list
  // takes over, and signing in again brings the likes back.
  const subList = needsUser(chosen) && !appStore.currentUser ? 'hot' : chosen;
  const { page, rows, load, loadAgain } = useSharedWorks(kind, { subList, keyword, tag });
  // A search finds the works of everybody.
  const shownAs = keyword === undefined ? subList : 'hot';

  // Made once for each kind, so useInspectedWorks gets the same function at each refresh.
  const inspect = useMemo(() => inspectionFor(kind), [kind]);
  const inspectionOf = useInspectedWorks(rows, inspect);
  const menu = useWorksItemActions();
  const [isWriting, setIsWriting] = useState(false);
  // The file is opened and its kind compared before anything is written. A file that cannot be
  // opened counts as unusable and ends in the toast, since isUsable turns the rejection into
  // false.
  async function write(item: SharedItem) {
    setIsWriting(true);
    if (await isUsable(kind, item)) await kind.write?.(item);
    else toastRequests.next({ type: 'error', message: '加载失败' });
    setIsWriting(false);
  }
  const cells = { inspectionOf, toggleMenu: menu.toggle, write };
  // The columns stay the same, or all rows would be checked at each refresh.
  const newest = useRef(cells);
  // columnsOf gets a function that reads this ref, so columns made at an earlier render still
  // reach the present cells.
  newest.current = cells;
  const columns = useMemo(
    () => columnsOf(kind, shownAs, strings, () => newest.current),
    [kind, shownAs, strings],
  );

  function open(next: SubList) {
    // The present tab stays when nobody is signed in; only a message appears.
    if (needsUser(next) && !appStore.currentUser) {
      if (kind.menu) tellError('请登陆后再尝试');
      else toastRequests.next({ type: 'error', message: '请登陆后再尝试' });
      return;
    }
    // The page number belongs to the former tab. Left at 4, it could lie beyond the end of the
    // next list.
    page.currentPage = 1;
    setChosen(next);
  }
  const { isOpen, position, itemId } = menu.dropdownState;
  // Leaves reportItemId alone, so the dialog keeps its key and with it the text typed so far.
  const closeReport = () => {
    page.isReportModalOpen = false;
  };
  return (
    <div className="community-list">
      <header>
        <div role="tablist">
          {subLists.map((name) => (
            <UnderlineTab
              key={name}
              text={strings[kind.labels[name]]}
              isCurrent={name === subList}
              style={tabStyle}
              textStyle={tabTextStyle}
              onClick={() => open(name)}
            />
          ))}
        </div>
        {children}
      </header>
      <DataTableWithBoundary
        columns={columns}
        idOf={idOf}
        dataSource={rows}
        pageSize={kind.pageSize}
        isWaiting={isWriting || (load.isUnderWay && rows.length === 0)}
        failure={load.failure ? sentenceOf(load.failure, '网络连接失败') : undefined}
        onRetry={loadAgain}
        totalPagesFromServer={page.totalPages}
        currentPageFromServer={page.currentPage}
        onPageChange={(next) => {
          // Starts no load by itself. The effect in useSharedWorks depends on currentPage and
          // loads once a render has read the new number.
          page.currentPage = next;
        }}
      />
      {kind.menu && (
        <>
          <WorksItemMenu
            isOpen={isOpen}
            position={position}
            menuElement={menu.menuElement}
            menuItems={kind.menu}
            onClose={menu.close}
            onSelect={(action) => handleDropdownSelect(itemId, action)}
          />
          {/* What is typed about one work says nothing of the next. */}
          <ReportDialog key={page.reportItemId} isOpen={page.isReportModalOpen} onClose={closeReport} />
        </>
      )}
    </div>
  );
}

/**
 * Outside the component, so each render hands the tabs the same objects.
 */
const tabStyle = { margin: 0, marginLeft: 0 };
const tabTextStyle = { fontSize: 15 };

/** Light effects come along with pictures, and are none. */
const isUsable = (kind: ShareListKind, item: SharedItem) =>
  openSharedWork(fileOf(item)).then(
    (work) => work.kind === kind.shown,
    () => false,
  );

/** Gives the picture of a work. Rejects where there is none. */
const inspectionFor = (kind: ShareListKind) => async (item: SharedItem) => {
  // A kind without a picture column gets undefined, and no file is opened.
  if (!kind.previewTitle) return undefined;
  const { picture } = await openSharedWork(fileOf(item));
  // A picture alone is not enough: a file of another kind is rejected too, even if it has one.
  if (!picture || !(await isUsable(kind, item))) throw new Error('There is no picture.');
  return picture;
};

/** By the md5 of the work whose menu is open. */
function handleDropdownSelect(itemId: string, action: WorksAction): void {
  // Read from the store at each call, because useSharedWorks puts a new object there for each list
  // it opens.
  const page = appStore.state_communitySharingPage;
  // Finds nothing if the rows have been replaced since the menu was opened. Both actions then end
  // in a message.
  const item = page.sharedDataList.find(({ image }) => image.bit_image.md5 === itemId);
  if (action === 'download') {
    if (item) void download(item);
    else toastRequests.next({ type: 'error', message: '没有找到图片' });
  } else if (!appStore.currentUser) tellInfo('请先登录');
  else if (!item) tellError('没有找到图片');
  else {
    // The id is also the key of ReportDialog, so another work gets a dialog with fresh state.
    page.reportItemId = item.image.bit_image.id;
    page.isReportModalOpen = true;
  }
}
