/*
 * Puts together the root of the page: one screen chosen from the state of the store, with the
 * closing question beside it, whichever screen is up. The store is read during rendering, so a
 * change of it shows only with the next render; the upkeep hooks get the function that forces one.
 */
import { useEffect } from 'react';
import { appStore } from '../../store';
import { useForceUpdate, useFrameRefresh } from '../../ui_kit';
import { Page_RecoveryMode, Page_欢迎页 } from '../pages/page_table';
import { desktopShell } from '../shell/desktop_shell';
import { ClosingQuestion } from './closing_question';
import { MainFrame } from './main_frame';
import { useIdleTime, useUpkeep } from './use_upkeep';
import { WayBack } from './way_back';
import '../app.css';

export function App() {
  useFrameRefresh();
  const update = useForceUpdate();
  useUpkeep(update);
  useIdleTime(update);
  // Runs once, after the first screen is in the document, so the shell hears that the page is up
  // only when there is something to see. Where desktopShell() gives nothing, that call is skipped.
  useEffect(() => {
    appStore.keyboardState = appStore.createKeyboardState();
    desktopShell()?.pageIsUp();
  }, []);
  return (
    <>
      <Screen />
      <ClosingQuestion />
    </>
  );
}

/** A device to recover, no device yet, or the settings of the current one. */
function Screen() {
  // The order decides when several conditions hold: recovery goes before the welcome page, and the
  // main frame is what remains.
  if (appStore.isShowDeviceRecoveryPage)
    return (
      <>
        <Page_RecoveryMode />
        <WayBack />
      </>
    );
  if (appStore.isShowWelcomePage) return <Page_欢迎页 />;
  return <MainFrame />;
}
