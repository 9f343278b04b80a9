/*
 * Shows the user's stored works of one kind as a table, with renaming in place, a menu for each
 * row and a dialog for sharing. useStoredWorks loads the items into appStore and gives back those
 * that belong, sorted; useInspectedWorks then finds their pictures and any damage. The columns
 * outlive single renders, so their cells fetch current values through a function. Renaming and
 * deleting change both ItemStore and the list in appStore. What differs between the kinds comes in
 * through WorksListKind.
 */
import { type ReactNode, useEffect, useMemo, useRef, useState } from 'react';
import { type DBPATH, type ImageLikeItem, ItemStore, toastRequests } from '../../driver_link';
import { getStrings, type StringsTable, type TextKey } from '../../JSON';
import { appStore } from '../../store';
import { IconButton } from '../../ui_kit';
import type { DataTableColumn } from './check_table';
import { DataTableWithBoundary } from './data_table';
import { NameField, type NameFieldProps } from './name_field';
import { ShareDialog, type SharedWorkKind } from './share_dialog';
import { type InspectWork, useInspectedWorks } from './use_inspected_works';
import { useWorksItemActions, type WorksAction, WorksItemMenu } from './works_item_menu';
import './works_list.css';

/** One of the places in the store where lists of works stand. */
type ListName = 'allPicsInDb' | 'allConfigsInDb';

/** What a list of the user's works does in its own way. An object that stays the same while the list is shown. */
export interface WorksListKind {
  shared: SharedWorkKind;
  list: ListName;
  /** Of records and of data. */
  stores: readonly [DBPATH, DBPATH];
  nameTitle: TextKey;
  tooLong: NameFieldProps['tooLong'];
  /** Leaving an empty field says so too, not Enter alone. */
  isEmptyNameTold: boolean;
  /** The column with the pictures; none for works without. */
  previewTitle?: TextKey;
  moreColumns?: { title: TextKey; width: string; text: (work: ImageLikeItem) => string }[];
  /** Whether the list shows the work while the current device is there. */
  belongs: (work: ImageLikeItem) => boolean;
  inspect: InspectWork<ImageLikeItem>;
  write: (work: ImageLikeItem) => void;
  /** Opens the work in its editor. */
  edit?: (work: ImageLikeItem) => void;
}

const closeSharing = () => {
  appStore.showShareModal = false;
};

const tell = (type: 'success' | 'error' | 'info', message: TextKey) => toastRequests.next({ type, message });

/** The user's own works of one kind. Each can be written to the device, renamed, deleted and shared. */
export function WorksList({ kind }: { kind: WorksListKind }) {
  const works = useStoredWorks(kind);
  const inspectionOf = useInspectedWorks(works, kind.inspect);
  const menu = useWorksItemActions();
  const [renamedId, setRenamedId] = useState<string>();
  const cells = { inspectionOf, menu, renamedId, setRenamedId };
  // The columns stay the same, or all rows would be checked at each refresh.
  const newest = useRef(cells);
  // Set during the render itself, before the rows are drawn, so that the older columns already
  // read the values of this render.
  newest.current = cells;
  const strings = getStrings();
  // A new array comes only with another kind or another table of strings.
  const columns = useMemo(() => columnsOf(kind, strings, () => newest.current), [kind, strings]);

  const { itemId, isOpen, position } = menu.dropdownState;
  // Found by the id that the menu keeps after closing, so the work is still known while the share
  // dialog is open. Once it has left the list this is undefined, and onConfirm gives false without
  // sharing.
  const chosen = works.find(({ id }) => id === itemId);
  // The effect does nothing but return closeSharing as its cleanup. The flag lives in the store
  // and would outlast this list, so the next one would open with the dialog on show.
  useEffect(() => closeSharing, []);

  // The menu below offers at most rename, edit and share, so what is left after the first two is
  // sharing, which needs a signed-in user.
  function select(action: WorksAction) {
    if (!chosen) return;
    if (action === 'rename') setRenamedId(chosen.id);
    else if (action === 'edit') kind.edit?.(chosen);
    else if (appStore.currentUser) appStore.showShareModal = true;
    else tell('info', '请登陆后再尝试');
  }
  const isAlone = appStore.companyConfig.newSingleDriver;
  return (
    <>
      <DataTableWithBoundary columns={columns} dataSource={works} idOf={({ id }) => id} />
      <WorksItemMenu
        isOpen={isOpen}
        position={position}
        menuElement={menu.menuElement}
        onClose={menu.close}
        onSelect={select}
        menuItems={[
          'rename',
          ...(kind.edit ? ['edit' as const] : []),
          ...(isAlone ? [] : ['share' as const]),
        ]}
      />
      <ShareDialog
        show={appStore.showShareModal}
        type={kind.shared}
        name={chosen?.title ?? ''}
        disableButtons={appStore.isWaitingServerResponse}
        onCancel={closeSharing}
        onConfirm={async (labels) => !!chosen && share(kind, chosen, labels)}
      />
    </>
  );
}

/** Reads them when the list opens, and again for another device. */
function useStoredWorks({ list, stores, belongs }: WorksListKind): ImageLikeItem[] {
  const { isUseIotSDK } = appStore;
  const { id, company } = appStore.getCurrentDevice().deviceType;
  // biome-ignore lint/correctness/useExhaustiveDependencies: another device has other works
  useEffect(() => {
    // Without this flag nothing is read, and the list shows what the store already holds.
    if (!isUseIotSDK) return undefined;
    let isShown = true;
    // The share dialog has its buttons disabled by the same flag, so they rest while the items are
    // read.
    appStore.isWaitingServerResponse = true;
    void ItemStore.getAllItems(...stores).then((items) => {
      appStore.isWaitingServerResponse = false;
      // The list that is on show now has its own.
      if (isShown) appStore[list] = items.filter(belongs);
    });
    // Runs when the list goes and also before the effect starts again for another device or kind;
    // an answer still on its way is then dropped.
    return () => {
      isShown = false;
    };
  }, [isUseIotSDK, id, company, list, stores, belongs]);

  // The result below is memoized because useInspectedWorks has the array as a dependency: a new
  // one at each render would start its effect over. The newest work comes first.
  const works = appStore[list];
  // The store may still hold those of another list.
  return useMemo(() => works.filter(belongs).toSorted((a, b) => b.create_at - a.create_at), [works, belongs]);
}

/**
 * What cells take from the latest render. They get it through a function, as a captured value
 * would grow old.
 */
interface Cells {
  inspectionOf: ReturnType<typeof useInspectedWorks<ImageLikeItem>>;
  menu: ReturnType<typeof useWorksItemActions>;
  renamedId: string | undefined;
  setRenamedId: (id: string | undefined) => void;
}

/**
 * Runs far less often than the table is drawn. Call cells() inside a render function or a handler,
 * not once up here, or the columns would keep the inspections, menu and renamedId of the render
 * that built them.
 */
function columnsOf(
  kind: WorksListKind,
  strings: StringsTable,
  cells: () => Cells,
): DataTableColumn<ImageLikeItem>[] {
  const column = (
    key: string,
    title: TextKey,
    width: string,
    render: (work: ImageLikeItem) => ReactNode,
  ): DataTableColumn<ImageLikeItem> => ({
    key,
    title: strings[title] || title,
    width,
    // The first argument is not needed, as each column works from the whole work.
    render: (_, work) => render(work),
  });
  // A work not inspected yet counts as undamaged, so its write button is enabled until reading its
  // data has failed.
  const isDamaged = (work: ImageLikeItem) => cells().inspectionOf(work)?.isDamaged ?? false;
  const damageNote = () => <span className="works-damaged">{strings.加载失败}</span>;

  // Gives the note for a damaged work and the picture where there is one. While the inspection is
  // pending, or when it found no picture, the cell stays empty.
  const preview = (work: ImageLikeItem) => {
    if (isDamaged(work)) return damageNote();
    const source = cells().inspectionOf(work)?.preview;
    return source && <img className="works-preview" src={source} alt="" draggable={false} />;
  };
  // NameField gets no name here, so it opens empty and not with the present title. Leaving it
  // empty keeps the title.
  const name = (work: ImageLikeItem) => (
    <div className="works-name">
      {cells().renamedId === work.id ? (
        <NameField
          label={strings[kind.nameTitle] || kind.nameTitle}
          tooLong={kind.tooLong}
          onDone={(title, isByEnter) => {
            // The field closes whatever was typed, and a save that fails does not bring it back.
            cells().setRenamedId(undefined);
            // NameField turns a name of nothing but spaces into an empty one, so such a title does
            // not reach rename.
            if (title) void rename(kind, work, title);
            else if (isByEnter || kind.isEmptyNameTold) tell('error', '名称不能为空');
          }}
          onCancel={() => cells().setRenamedId(undefined)}
        />
      ) : (
        <button type="button" title={work.title} onClick={() => cells().setRenamedId(work.id)}>
          {work.title}
        </button>
      )}
      {!kind.previewTitle && isDamaged(work) && damageNote()}
    </div>
  );
  // With pictures the title takes all the width that is left. Without them it shares: beside three
  // buttons and no further columns, 4fr is four parts of seven.
  const buttonWidth = kind.previewTitle ? '80px' : '1fr';
  return [
    ...(kind.previewTitle ? [column('data', kind.previewTitle, '170px', preview)] : []),
    column('title', kind.nameTitle, kind.previewTitle ? '1fr' : '4fr', name),
    ...(kind.moreColumns ?? []).map(({ title, width, text }) => column(title, title, width, text)),
    column('write', '写入', buttonWidth, (work) => (
      <IconButton
        type="写入"
        style={isDamaged(work) ? { ...buttonStyle, opacity: 0.4 } : buttonStyle}
        disabled={isDamaged(work)}
        onClick={() => kind.write(work)}
      />
    )),
    column('delete', '删除', buttonWidth, (work) => (
      <IconButton type="删除" style={buttonStyle} closesUp onClick={() => void remove(kind, work)} />
    )),
    column('operation', '操作', buttonWidth, (work) => (
      <IconButton
        type="操作"
        style={buttonStyle}
        onClick={({ currentTarget }) => cells().menu.toggle(work.id, currentTarget)}
      />
    )),
  ];
}

/**
 * Shared by the buttons of all rows; the faded one spreads it into a new object and leaves this
 * one as it is.
 */
const buttonStyle = { width: 30, height: 30 };

/** The record alone is written: whatever happens, the work keeps its data. */
async function rename(kind: WorksListKind, work: ImageLikeItem, title: string): Promise<void> {
  // Reads the list afresh at each call, so changes made to other works during the save are kept.
  const show = (named: ImageLikeItem) => {
    appStore[kind.list] = appStore[kind.list].map((other) => (other.id === work.id ? named : other));
  };
  // The new title shows before the save has ended. The copy refers to the same data array, under
  // which useInspectedWorks keeps its findings, so the data is not read again.
  show({ ...work, title });
  if (await ItemStore.saveRecordToDb({ ...work, title }, kind.stores[0]))
    return tell('success', '重命名成功');
  // Puts back the work as it was before, old title included.
  show(work);
  tell('error', '保存失败');
}

/**
 * Unlike rename, this waits for the store before it touches the list, so a failed deletion leaves
 * the row in place.
 */
async function remove({ list, stores }: WorksListKind, work: ImageLikeItem): Promise<void> {
  if (!(await ItemStore.deleteItem(work, ...stores))) return tell('error', '删除当前作品失败');
  appStore[list] = appStore[list].filter(({ id }) => id !== work.id);
  tell('success', '删除当前作品成功');
}

/**
 * The result goes to the dialog: true closes it, false leaves it open with what was typed.
 */
async function share(
  { shared }: WorksListKind,
  { id, title }: ImageLikeItem,
  { name = '', description }: { name?: string; description?: string },
): Promise<boolean> {
  // The dialog sends no name for a config, so the work's own title is used, and a missing
  // description becomes an empty string.
  if (shared === 'config') return appStore.handleShareConfig(title, description ?? '', id);
  // Trimmed for the check only; the name is passed on as typed.
  if (name.trim())
    return appStore.handleShareLocalImageLikeItem(id, {
      title: name,
      ...(description !== undefined && { description }),
    });
  tell('error', '名称不能为空');
  return false;
}
