/*
 * Shows logo, menu and device card, and turns a click on an entry into a change of the store's
 * page index. `openPage` does this in one place, so a running macro recording is ended before the
 * page changes.
 */
import type { CSSProperties } from 'react';
import { getStrings } from '../../JSON';
import { BrandLogo, tellError } from '../../page_parts';
import { appStore } from '../../store';
import { lazyWidget, loadMenuButton, type MenuButtonProps, Skeleton } from '../../ui_kit';
import { brandPicture } from '../shell/build_settings';
import { useUiScale } from '../window/use_ui_scale';
import { DeviceCard } from './device_card';
import type { MenuEntry } from './menu_entries';

const placeholderStyle: CSSProperties = { background: '#606060', marginBottom: 5 };
/**
 * Until the drawn button is loaded, a grey bar of 265 by 45 holds its place; `PlainMenuButton`
 * stands in when it cannot be loaded.
 */
const Menu_左侧导航按钮 = lazyWidget(
  () => loadMenuButton().then((button) => button.Menu_左侧导航按钮),
  <Skeleton width={265} height={45} animation="wave" borderRadius={0} style={placeholderStyle} />,
  PlainMenuButton,
);

export function SideColumn({ entries }: { entries: MenuEntry[] }) {
  // Taken without the lower limit of 1 that the main column sets for its zoom.
  const scale = useUiScale();
  const strings = getStrings();
  return (
    <div className="side-column" style={{ zoom: scale }}>
      <div className="side-logo">
        <BrandLogo picture={brandPicture('topnav_logo', appStore.getCurrentCompany())} />
      </div>
      <nav>
        {entries.map(({ text, icon, enabled }, index) =>
          enabled ? (
            <Menu_左侧导航按钮
              key={text}
              text={strings[text] || text}
              icon={icon}
              isCurrent={index === appStore.currentHomePageIndex}
              onClick={() => openPage(index)}
            />
          ) : null,
        )}
      </nav>
      <DeviceCard />
    </div>
  );
}

/** Without its art the menu still has to lead everywhere. */
function PlainMenuButton({ text, isCurrent, onClick }: MenuButtonProps) {
  // Takes the same properties as the drawn button but leaves the icon out.
  return (
    <button type="button" className="plain-menu-button" aria-pressed={isCurrent} onClick={onClick}>
      {text}
    </button>
  );
}

function openPage(index: number) {
  // Has to be asked before the index changes, since it concerns the page that is being left.
  const isOnMacroPage = appStore.isPageOpen('宏编辑页');
  if (isOnMacroPage && appStore.宏编辑.isRecord !== 'stop') {
    void appStore.stopRecording(false);
    tellError('宏录制已停止');
  }
  // A subpage index belongs to the page where it was chosen, so both return to 0. Pressing the
  // current entry again therefore also leads back to its first subpage.
  appStore.currentHomePageIndex = index;
  appStore.current键盘设置页SubpageIndex = 0;
  appStore.current磁轴设置SubpageIndex = 0;
}
