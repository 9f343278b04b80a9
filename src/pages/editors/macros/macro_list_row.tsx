/*
 * Draws the rows of the macro list. A click anywhere in a normal row makes its macro the store's
 * current one, which the step panel, the play modes and the share dialog then work on. Renaming is
 * state of the single row, while recording locks the choice and the buttons. A damaged macro gets
 * a row that can only be deleted.
 */
import { useLayoutEffect, useRef, useState } from 'react';
import type { UiMacro } from '../../../devices';
import { textOf } from '../../../JSON';
import { NameField, tellError, tellInfo } from '../../../page_parts';
import { appStore, type DamagedMacro } from '../../../store';
import { IconButton } from '../../../ui_kit';

export function MacroListRow({ macro, canShare }: { macro: UiMacro; canShare: boolean }) {
  const [isRenaming, setIsRenaming] = useState(false);
  const isRecording = appStore.宏编辑.isRecord !== 'stop';
  // Compared by identity, so a copy of the macro with the same id would not be marked as current.
  const isCurrent = macro === appStore.currentSelectMacro;
  const row = useRef<HTMLDivElement>(null);
  // A new macro stands at the end of the list.
  useLayoutEffect(() => {
    // With "nearest" the list does not move when the row is already in full view.
    if (isCurrent) row.current!.scrollIntoView({ block: 'nearest' });
  }, [isCurrent]);

  // The clicks on the row's buttons choose it as well.
  function choose() {
    if (isRecording) tellError('请先停止录制');
    else appStore.currentSelectMacro = macro;
  }
  function rename(name: string) {
    // An empty name is refused with a message and an unchanged one is not saved; in both cases the
    // field closes and the old name stays.
    if (!name) tellError('宏名称不能为空');
    else if (name !== macro.name) appStore.renameMacro(macro, name);
    setIsRenaming(false);
  }
  return (
    // biome-ignore lint/a11y: the name in it is the button
    <div ref={row} className="macro-row" data-current={isCurrent || undefined} onClick={choose}>
      {isRenaming ? (
        <NameField
          className="macro-name"
          label={textOf('宏名称')}
          name={macro.name}
          tooLong="refuse"
          onTooLong={refuseOnceASecond}
          onDone={rename}
          onCancel={() => setIsRenaming(false)}
        />
      ) : (
        <button type="button" className="macro-name" title={macro.name}>
          {macro.name}
        </button>
      )}
      <IconButton type="宏编辑" disabled={isRecording} onClick={() => setIsRenaming(true)} />
      {canShare && <IconButton type="分享" disabled={isRecording} onClick={share} />}
      <IconButton
        type="删除"
        closesUp
        disabled={isRecording}
        onClick={() => void appStore.deleteMacro(macro)}
      />
    </div>
  );
}

/** One that cannot be opened. */
export function DamagedMacroRow({ macro }: { macro: DamagedMacro }) {
  return (
    <div className="macro-row" data-damaged>
      <span className="macro-name" title={macro.name}>
        {macro.name}
      </span>
      <span className="macro-damage">{textOf('加载失败')}</span>
      <IconButton
        type="删除"
        closesUp
        disabled={appStore.宏编辑.isRecord !== 'stop'}
        onClick={() => void appStore.deleteMacro(macro)}
      />
    </div>
  );
}

/**
 * Takes no macro: the dialog shares the current one, which the same click sets when it reaches the
 * row.
 */
function share() {
  if (appStore.currentUser) appStore.showShareModal = true;
  else tellInfo('请登陆后再尝试');
}

/**
 * Minus infinity lets the first refusal through even within a second of page load, when the clock
 * is still below 1000.
 */
let lastRefusal = Number.NEGATIVE_INFINITY;

function refuseOnceASecond() {
  const now = performance.now();
  // After a message at 5000 ms, a refusal at 5600 is silent and one at 6000 is told again. Silent
  // ones do not move the time, so steady typing cannot hold the message back.
  if (now - lastRefusal < 1000) return;
  lastRefusal = now;
  tellError('宏名称最多20个字符');
}
