/*
 * Puts the macro list beside the editor of the current macro and owns what must last as long as
 * the page: the recorder's window listeners and the share dialog. The parts pass no macro to each
 * other; they all read the current one from the store, so this page makes sure that it is a valid
 * choice before they render.
 */
import { useEffect, useLayoutEffect } from 'react';
import { ShareDialog } from '../../../page_parts';
import { appStore } from '../../../store';
import { useForceUpdate, useFrameRefresh } from '../../../ui_kit';
import { MacroList } from './macro_list';
import { PlayModeCard } from './play_mode_card';
import { listenForMacros } from './recorder';
import { StepPanel } from './step_panel';
import './macros.css';

/** The user's macros: their list, and the steps of one. Keys get them on the remap pages. */
export function Page_宏编辑页() {
  useFrameRefresh();
  const update = useForceUpdate();
  useLayoutEffect(() => {
    appStore.openFirstMacro();
    // The first render came before the macro was opened; this repeats it before the browser
    // paints.
    update();
    const stopListening = listenForMacros();
    return () => {
      // This also stops a recording that is still running, so none outlives the page.
      stopListening();
      appStore.shouldAutoFocusPositionMacro = false;
      appStore.showShareModal = false;
    };
  }, [update]);
  useEffect(() => {
    if (appStore.isUseIotSDK) void appStore.syncIotDbMacrosToLocalStorage();
  }, []);

  // Checked at every render, since the current macro can drop out of the list, for example by
  // being deleted.
  if (!isCurrentMacroThere()) appStore.openFirstMacro();
  return (
    <div className="macro-page">
      <MacroList />
      <div className="macro-editor">
        <PlayModeCard />
        <StepPanel />
      </div>
      <ShareDialog
        show={appStore.showShareModal}
        type="macro"
        name={appStore.currentSelectMacro.name}
        disableButtons={appStore.isWaitingServerResponse}
        onCancel={endSharing}
        onConfirm={({ description = '' }) =>
          appStore.handleShareMacro(appStore.currentSelectMacro, description)
        }
      />
    </div>
  );
}

function endSharing() {
  appStore.showShareModal = false;
}

/** A macro that is not listed yet stays for the sake of its steps. */
function isCurrentMacroThere(): boolean {
  const { 宏列表, currentSelectMacro } = appStore;
  // A macro with an id must be the very object in the list. One without an id stays while the list
  // is empty or it has steps.
  if (currentSelectMacro.id) return 宏列表.includes(currentSelectMacro);
  return 宏列表.length === 0 || currentSelectMacro.event.length > 0;
}
