/*
 * Draws the dialogs and floating parts that lie above the page. Most are shown while a flag of the
 * store is set, and closing one lowers its flag, so whoever raises a flag needs no link to this
 * component. The assistant has no such flag: it decides from the device and from what the user is
 * doing.
 */
import { isDesktopShell } from '../../common';
import { getStrings, readsChinese } from '../../JSON';
import { lazyDialog, SaveToMyWorksDialog } from '../../page_parts';
import { appStore, pageFlags } from '../../store';
import { AiFloat } from '../pages/page_table';
import { ConfirmDialog } from '../prompts/confirm_dialog';
import { DownloadPrompt } from '../prompts/download_prompt';
import { brandPicture } from '../shell/build_settings';
import { desktopShell } from '../shell/desktop_shell';
import { closeSignIn } from '../start/session_end';
import { isPromptSilenced, silencePrompt } from '../updates/driver_service_version';
import { busyWith } from './busy';
import { frameState } from './frame_state';
import { useRoomBelowMenu } from './use_room_below_menu';

/**
 * The account pages are imported through this loader, apart from the code of the frame.
 */
const LogInOrRegisterPopUp = lazyDialog(
  async () => (await import('../../pages/account')).LogInOrRegisterPopUp,
);

type Flag = 'showSaveToMyWorkDialog' | 'isConnectingWirelessDevicesInWebHidMode' | 'showDownloadIotPrompt';

/** What opens above the frame, each by a flag of the store that anybody may set. */
export function PopUps({ isMorePageOpen }: { isMorePageOpen: boolean }) {
  // Gives a handler and lowers nothing by itself, so it can be called while drawing.
  const lower = (flag: Flag) => () => {
    appStore[flag] = false;
  };
  return (
    <>
      {appStore.isShowLogInOrRegisterPopUp && (
        <LogInOrRegisterPopUp
          logo={brandPicture('login_logo', appStore.getCurrentCompany())}
          onClose={closeSignIn}
        />
      )}
      {appStore.showSaveToMyWorkDialog && (
        <SaveToMyWorksDialog
          visible
          type={appStore.isFnLayer ? 'fnConfig' : 'config'}
          onClose={lower('showSaveToMyWorkDialog')}
          onSave={(name) => {
            // The dialog closes before the saving begins and does not wait for its result.
            appStore.showSaveToMyWorkDialog = false;
            void appStore.handleSaveConfig(name, !!appStore.isFnLayer);
          }}
        />
      )}
      {appStore.showDownloadIotPrompt && <NewerServicePrompt hasTickBox={!isMorePageOpen} />}
      {!isDesktopShell && appStore.isConnectingWirelessDevicesInWebHidMode && (
        <WirelessQuestion onNo={lower('isConnectingWirelessDevicesInWebHidMode')} />
      )}
      <Assistant />
      {frameState.isConsoleOffered && <ConsoleButton />}
    </>
  );
}

/**
 * Handed over as a function, so that the assistant can ask at the moment it needs to know and does
 * not depend on the last drawing.
 */
const isBusy = () => busyWith() !== undefined;

/** It helps with keyboards, and stays away while all keys are taken for something else. */
function Assistant() {
  const { id, displayName, company, type } = appStore.getCurrentDevice().deviceType;
  // Has to stay above the early return: React expects the same hooks in the same order at each
  // drawing.
  const room = useRoomBelowMenu(id);
  // Recording a macro and calibrating the key travel both need the keys.
  const areKeysTaken = appStore.宏编辑.isRecord !== 'stop' || appStore.state_行程校准.显示行程校准弹窗;
  if (areKeysTaken || pageFlags.isMousePage || pageFlags.isDanglePage || appStore.isNoAIAssistant())
    return null;
  return (
    <AiFloat
      deviceName={displayName ?? ''}
      company={company ?? ''}
      deviceType={type ?? ''}
      useProductionServer
      userId={appStore.currentUser?.id}
      isBusy={isBusy}
      room={room}
    />
  );
}

function NewerServicePrompt({ hasTickBox }: { hasTickBox: boolean }) {
  const strings = getStrings();
  // The same dialog serves two cases. The type 版本低 means that a service runs but is too old; with
  // any other type, null included, the title offers the download.
  const title = appStore.iotPromptType === '版本低' ? '驱动支持更新' : '下载驱动支持';
  // The type goes with the flag, or a later opening that sets the flag alone would still speak of
  // an update.
  function close() {
    appStore.showDownloadIotPrompt = false;
    appStore.iotPromptType = null;
  }
  // The tick takes effect at once, not when the dialog closes. `defaultChecked` reads the stored
  // choice when the box first appears, and from then on the browser keeps its state.
  return (
    <DownloadPrompt title={strings[title] || title} onClose={close}>
      {hasTickBox && (
        <label>
          <input
            type="checkbox"
            defaultChecked={isPromptSilenced()}
            onChange={(event) => silencePrompt(event.target.checked)}
          />
          {strings._30天内不再提示 || '30天内不再提示'}
        </label>
      )}
    </DownloadPrompt>
  );
}

/** The browser's own access reaches wired keyboards alone. */
function WirelessQuestion({ onNo }: { onNo: () => void }) {
  const strings = getStrings();
  // Serves as the title and as the label of the button that confirms, so both name the same
  // action.
  const title = strings.切换至IOT驱动 || '切换至IOT驱动';
  return (
    <ConfirmDialog
      title={title}
      content={strings.无线模式设备连接驱动需要切换至iot模式 || '无线模式设备连接驱动需要切换至iot模式'}
      confirmButtonText={title}
      cancelButtonText={strings.取消 || '取消'}
      onConfirm={() => void appStore.switchDevicePath(true)}
      onCancel={onNo}
      onClose={onNo}
    />
  );
}

/** In a browser the developer tools have their own key. */
function ConsoleButton() {
  // Without a desktop shell the optional call does nothing, and the hint names the key to use
  // instead.
  return (
    <button
      type="button"
      className="console-button"
      title={isDesktopShell ? undefined : 'F12'}
      onClick={() => void desktopShell()?.toggleDeveloperTools()}
    >
      {readsChinese() ? '控制台' : 'Console'}
    </button>
  );
}
