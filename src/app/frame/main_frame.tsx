/*
 * Puts the screen together from the menu entries of the current device. One list serves both
 * sides: the side column draws it, and the store's `currentHomePageIndex` picks the page from it,
 * so a click in the menu reaches this component through the store.
 */
import type { CSSProperties } from 'react';
import { getStrings } from '../../JSON';
import { appStore, pageFlags } from '../../store';
import { LoadingOverlay, WebFooter } from '../../ui_kit';
import { useUiScale } from '../window/use_ui_scale';
import { WindowSizeGuard } from '../window/window_size_guard';
import { busyWith } from './busy';
import { FactoryResetLink } from './factory_reset_link';
import { buildMenuEntries } from './menu_entries';
import { PopUps } from './pop_ups';
import { SideColumn } from './side_column';
import { TopBar } from './top_bar';
import { WorkSign } from './work_sign';
import './frame.css';

/** The settings of the current device: menu and devices at the left, the chosen page beside them. */
export function MainFrame() {
  // In a large window all of a page grows, as the menu does.
  const zoom = useUiScale({ minScale: 1 });
  const entries = buildMenuEntries();
  // The index may come from a longer menu: 8 is the last slot of a keyboard, but a receiver has
  // four entries, so `entries[8]` is missing and the first page opens instead.
  const { Page, text } = entries[appStore.currentHomePageIndex] ?? entries[0]!;
  // A text without translation is shown as its own key. The overlay and the work sign exclude each
  // other.
  const busy = busyWith();
  return (
    <>
      <div className="frame" data-kind={pageFlags.isMousePage ? 'other' : 'keyboard'}>
        <SideColumn entries={entries} />
        <div className="main-column" style={{ zoom, '--page-zoom': zoom } as CSSProperties}>
          <TopBar />
          <main>
            <Page />
          </main>
          <footer>
            <WebFooter />
            {!pageFlags.isDanglePage && <FactoryResetLink />}
          </footer>
        </div>
      </div>
      <PopUps isMorePageOpen={text === '更多'} />
      {busy ? <LoadingOverlay shouldLockScreen text={getStrings()[busy] || busy} /> : <WorkSign />}
      <WindowSizeGuard />
    </>
  );
}
