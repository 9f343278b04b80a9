import { type KeyboardEvent, useRef, useState } from 'react';
import type { UiMacro } from '../../../devices';
import type { TextKey } from '../../../JSON';
import { tellError, tellInfo } from '../../../page_parts';
import { appStore } from '../../../store';
import { IconButton, SteadyInput } from '../../../ui_kit';

export function MacroListRow({ macro, canShare }: { macro: UiMacro; canShare: boolean }) {
  const [isRenaming, setIsRenaming] = useState(false);
  const isRecording = appStore.宏编辑.isRecord !== 'stop';

  // The clicks on the row's buttons choose it as well.
  function choose() {
    if (isRecording) tellError('请先停止录制');
    else appStore.currentSelectMacro = macro;
  }
  return (
    // biome-ignore lint/a11y: the name in it is the button
    <div
      className="macro-row"
      data-current={macro === appStore.currentSelectMacro || undefined}
      onClick={choose}
    >
      {isRenaming ? (
        <NameField macro={macro} onDone={() => setIsRenaming(false)} />
      ) : (
        <button type="button" className="macro-name" title={macro.name}>
          {macro.name}
        </button>
      )}
      <IconButton type="宏编辑" disabled={isRecording} onClick={() => setIsRenaming(true)} />
      {canShare && <IconButton type="分享" disabled={isRecording} onClick={share} />}
      <IconButton type="删除" disabled={isRecording} onClick={() => void appStore.deleteMacro(macro)} />
    </div>
  );
}

function share() {
  if (appStore.currentUser) appStore.showShareModal = true;
  else tellInfo('请登陆后再尝试');
}

const longestName = 20;
let lastRefusal = Number.NEGATIVE_INFINITY;

/** While an input method composes, neither its Enter nor its intermediate text counts. */
function NameField({ macro, onDone }: { macro: UiMacro; onDone: () => void }) {
  const [text, setText] = useState(macro.name);
  const accepted = useRef(macro.name);

  function take(typed: string, isComposing: boolean) {
    const isTooLong = !isComposing && typed.length > longestName && typed.length > accepted.current.length;
    if (isTooLong) refuseOnceASecond('宏名称最多20个字符');
    else if (!isComposing) accepted.current = typed;
    setText(isTooLong ? accepted.current : typed);
  }
  function finish() {
    if (!text.trim()) tellError('宏名称不能为空');
    else if (text !== macro.name) appStore.renameMacro(macro, text);
    onDone();
  }
  const leaveOnEnter = (event: KeyboardEvent<HTMLInputElement>) =>
    event.key === 'Enter' && !event.nativeEvent.isComposing && event.currentTarget.blur();
  return (
    <SteadyInput
      className="macro-name"
      autoFocus
      value={text}
      onChange={(event) => take(event.target.value, (event.nativeEvent as InputEvent).isComposing)}
      onCompositionEnd={(event) => take(event.currentTarget.value, false)}
      onKeyDown={leaveOnEnter}
      onBlur={finish}
    />
  );
}

function refuseOnceASecond(text: TextKey) {
  const now = performance.now();
  if (now - lastRefusal < 1000) return;
  lastRefusal = now;
  tellError(text);
}
