/*
 * Brings the program up in a fixed order. First it hands functions to the store, the driver link
 * and the UI kit, then it starts the followers that turn events into store state, then it applies
 * the configuration. Only when the texts and the welcome page have been waited for is the tree
 * rendered into the given element. Work that the first screen can do without is started afterwards
 * or left running unawaited. The followers are never unsubscribed here, so a second call would
 * handle each event twice.
 */
import { isDesktopShell, reportFault } from '../../common';
import { DriverLauncher, registerCompanyReader } from '../../driver_link';
import { getStrings, loadStringsTable } from '../../JSON';
import { PageErrorBoundary } from '../../page_parts';
import { appStore, registerStoreNeighbours } from '../../store';
import { addLettersOf, registerLanguageMarker, showPage } from '../../ui_kit';
import { App } from '../frame/app';
import { askBeforePageEnds } from '../frame/closing_question';
import { prefetchKeyboardScreen } from '../frame/prefetch';
import { Page_欢迎页 } from '../pages/page_table';
import { appVersions } from '../shell/build_settings';
import { desktopShell } from '../shell/desktop_shell';
import { joinDesktopShell } from '../shell/join_desktop_shell';
import { ShellBridge } from '../shell/shell_bridge';
import { followToasts, ToastContainer } from '../toasts/toasts';
import { ProgramUpdateLayer } from '../updates/program_update_layer';
import { tellOfUndoneUpdate } from '../updates/undone_update';
import { configure } from './configure';
import { followServerRequests } from './server_requests';
import { followOtherPages, followSessionEnd } from './session_end';
import { followSupportErrors } from './support_errors';

/** ms */
const timeToPaint = 100;

/** Connects the rooms, takes up the build's configuration and shows the first screen. Called once. */
export async function startRenderer(div: HTMLElement): Promise<void> {
  registerStoreNeighbours({ setMeunText: ShellBridge.setMeunText, versions: appVersions });
  // The company is read at each call, so a later change of it is seen.
  registerCompanyReader(() => appStore.getCurrentCompany());
  registerLanguageMarker(() => desktopShell()?.createLanguageMarker());
  joinDesktopShell();

  // A device that is already in its boot loader at the start leads straight to the recovery page.
  if (appStore.getCurrentDevice().deviceType.isBoot) appStore.isShowDeviceRecoveryPage = true;
  followToasts();
  followServerRequests();
  followSessionEnd();
  followOtherPages();
  followSupportErrors();
  // Not awaited: the first screen may appear before the answer, and the store is corrected when it
  // comes.
  void DriverLauncher.getIsUseIOTSDK().then((isUsed) => {
    appStore.isUseIotSDK = isUsed;
  });
  ShellBridge.receiveData();
  configure();
  askBeforePageEnds();

  // Both are fetched at once. Should the page fail to come, its place tells.
  const searchPage = Page_欢迎页.preload().catch(reportFault);
  // A failed preload has been caught above and does not hold up the screen, but a rejection from
  // the texts ends the start before anything is shown.
  await Promise.all([textsInPlace(), searchPage]);
  showPage(
    div,
    appStore,
    <>
      <PageErrorBoundary onRetry={() => location.reload()}>
        <App />
      </PageErrorBoundary>
      {isDesktopShell && <ProgramUpdateLayer />}
      <ToastContainer />
    </>,
  );
  // Counted from the rendering, so that the prefetch does not compete with the first paint.
  setTimeout(prefetchKeyboardScreen, timeToPaint);
  void tellOfUndoneUpdate();
}

/** The first screen must not show text keys, nor another language. */
async function textsInPlace(): Promise<void> {
  await Promise.all([loadStringsTable(appStore.languageCode), addLettersOf(appStore.languageCode)]);
  // Giving up the turn before and after getStrings splits the work into separate tasks, between
  // which the browser can paint and take input.
  await nextTurn();
  getStrings();
  await nextTurn();
}

/**
 * A timer, because a resolved promise would go on in the same task, before the browser gets its
 * turn.
 */
const nextTurn = () => new Promise((done) => setTimeout(done, 0));
