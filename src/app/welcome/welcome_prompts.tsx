/*
 * Shows the dialogs that lie over the welcome screen: the install guide, the download that it
 * leads to, and a question about changing to another driver. Store flags open them, so other code
 * can raise them too, and the handlers here clear those flags. Only the guide's page and its
 * permission to show are local state. Guide and download hand over to each other through
 * `startInstall` and `closeDownload`.
 */
import { useState } from 'react';
import { isDesktopShell } from '../../common';
import { useLanguageStrings } from '../../JSON';
import { appStore } from '../../store';
import { lazyWidget } from '../../ui_kit';
import { ConfirmDialog } from '../prompts/confirm_dialog';
import { DownloadPrompt } from '../prompts/download_prompt';

const IotInstallGuide = lazyWidget(() =>
  import('./iot_install_guide').then((guide) => guide.IotInstallGuide),
);

const guidePages = 7;

/** What the user needs before the first device is found. */
export function WelcomePrompts() {
  const { getString } = useLanguageStrings();
  // Lives here and not in the guide, so a guide that is closed and opened again resumes at its
  // last page. The handlers below keep it within 1 to 7: on page 7, next gives min(8, 7) = 7.
  const [guidePage, setGuidePage] = useState(1);
  // While the download that the guide led to is open, the guide waits below it.
  const [isGuideAllowed, setIsGuideAllowed] = useState(true);

  function closeGuide() {
    appStore.showInstallIotGuide = false;
    setIsGuideAllowed(true);
  }
  // Clearing the store flag alone would not do: if something sets it again during the download,
  // `isGuideAllowed` still keeps the guide hidden.
  function startInstall() {
    appStore.showInstallIotGuide = false;
    appStore.showDownloadIotPrompt = true;
    setIsGuideAllowed(false);
  }
  // Clears the guide's flag before allowing it again, so the guide does not spring up once the
  // download closes.
  function closeDownload() {
    appStore.showDownloadIotPrompt = false;
    appStore.showInstallIotGuide = false;
    setIsGuideAllowed(true);
  }

  return (
    <>
      {!isDesktopShell && !appStore.isUseIotSDK && <OtherDriverQuestion />}
      {appStore.showDownloadIotPrompt && (
        <DownloadPrompt title={getString('下载驱动支持')} onClose={closeDownload} />
      )}
      {appStore.showInstallIotGuide && isGuideAllowed && (
        <IotInstallGuide
          currentPage={guidePage}
          totalPages={guidePages}
          onClose={closeGuide}
          onNextPage={() => setGuidePage(Math.min(guidePage + 1, guidePages))}
          onPrevPage={() => setGuidePage(Math.max(guidePage - 1, 1))}
          onStartInstall={startInstall}
          onTurnOffIot={
            !isDesktopShell && appStore.canSwitchDevicePath
              ? () => void appStore.switchDevicePath(false)
              : undefined
          }
        />
      )}
    </>
  );
}

/** For devices that the browser's own access, or this whole build, cannot serve. */
function OtherDriverQuestion() {
  const { getString } = useLanguageStrings();
  // The wireless case takes precedence: with both flags set, its title, text and action are used.
  const isWireless = appStore.isConnectingWirelessDevicesInWebHidMode;
  if (!isWireless && !appStore.showJumpToOldDriverModal) return null;

  // Clears both flags, since one left set would bring up the other question at once.
  function close() {
    appStore.isConnectingWirelessDevicesInWebHidMode = false;
    appStore.showJumpToOldDriverModal = false;
  }
  // Without an address for the old driver, confirming does the same as cancelling.
  function goOn() {
    if (isWireless) void appStore.switchDevicePath(true);
    else if (appStore.oldDriverUrl) location.assign(appStore.oldDriverUrl);
    else close();
  }
  const title = getString(isWireless ? '切换至IOT驱动' : '跳转至IOT网页版驱动');
  const content = isWireless ? '无线模式设备连接驱动需要切换至iot模式' : '当前设备暂未加入此版本驱动';
  return (
    <ConfirmDialog
      title={title}
      content={getString(content)}
      confirmButtonText={title}
      cancelButtonText={getString(isWireless ? '暂不启用' : '取消')}
      onConfirm={goOn}
      onCancel={close}
      onClose={close}
    />
  );
}
