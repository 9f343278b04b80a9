/*
 * Draws a button naming the current profile or Fn layer, and on demand a list under it and a small
 * save menu beside one entry. One state object holds the places of both menus, measured on screen
 * at the click that opens them. Choosing goes straight to the store, while saving is handed to the
 * caller. Whatever closes the list closes the entry menu too, since the whole object is replaced.
 */
import { type MouseEvent, useEffect, useRef, useState } from 'react';
import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { pageZoom } from '../../ui_kit';
import { FixedPortal } from '../fixed_portal';
import { ProfileList } from './profile_list';
import './profile_selector.css';

export interface OnboardProfileSelectorProps {
  type: 'keyboardSettings' | 'fnSettings';
  /** Called with the profile whose "save" was chosen. */
  onSave?: (profile: number, isFn: boolean) => void;
}

interface Place {
  top: number;
  left: number;
}

/** The menu of a profile's entry is open only together with the list. */
interface OpenMenus {
  list?: Place;
  entry?: Place & { profile: number };
}

/** px */
const entryMenuWidth = 90;

/** Shows which onboard profile, or Fn layer, is in use, and lets the user take another one. */
export function OnboardProfileSelector({ type, onSave }: OnboardProfileSelectorProps) {
  const isFn = type === 'fnSettings';
  const box = useRef<HTMLDivElement>(null);
  const button = useRef<HTMLButtonElement>(null);
  const [{ list, entry }, setOpen] = useState<OpenMenus>({});
  useEffect(() => {
    const close = () => setOpen({});
    // Both menus are drawn through FixedPortal, so they are recognised by their class names; the
    // box itself accounts for the button. Without that test a click in a menu would count as one
    // outside.
    const closeFromOutside = ({ target }: Event) => {
      const isInside = target instanceof Element && target.closest('.dropdown-menu, .more-menu');
      if (!isInside && !box.current?.contains(target as Node)) close();
    };
    document.addEventListener('click', closeFromOutside);
    // The places were measured once, and a resize would leave the menus away from their button.
    window.addEventListener('resize', close);
    return () => {
      document.removeEventListener('click', closeFromOutside);
      window.removeEventListener('resize', close);
    };
  }, []);

  const strings = getStrings();
  const device = appStore.getCurrentDevice();
  const isBlocked = isFn && !!device.deviceType.other?.isLayerSelectionDisabledOnDriver;
  const current = isFn ? appStore.板载_fn层 : appStore.板载;
  const count = isFn ? appStore.totalFnLayers : appStore.totalLayers;
  const canSave = appStore.isUseIotSDK && !appStore.isNoLocalConfig();
  // Profiles count from 0 but are shown from 1: profile 0 reads "板载 1".
  const nameOf = (profile: number) =>
    `${isFn ? strings.fn板载 || 'FN板载' : strings.板载 || '板载'} ${profile + 1}`;

  function toggleList({ currentTarget }: MouseEvent) {
    const { bottom, left } = currentTarget.getBoundingClientRect();
    setOpen(list ? {} : { list: { top: bottom, left } });
  }
  function choose(profile: number) {
    setOpen({});
    if (isFn) appStore.chooseFnLayer(profile);
    else appStore.chooseLayer(profile);
  }
  function toggleEntryMenu(event: MouseEvent, profile: number) {
    // A second click on the same entry closes just its menu and keeps the list.
    if (entry?.profile === profile) return setOpen({ list });
    const { top, left, right } = event.currentTarget.parentElement!.getBoundingClientRect();
    // The width is scaled to compare with the measured edges. At zoom 1 in a window 1280 wide, an
    // entry from 1050 to 1200 would need 1295 on its right, so the menu goes left, to 1050 - 5 -
    // 90 = 955.
    const width = entryMenuWidth * pageZoom();
    const hasRoom = right + 5 + width <= window.innerWidth;
    const place = { top, left: hasRoom ? right + 5 : left - 5 - width };
    setOpen({ list, entry: { profile, ...place } });
  }

  // The focused option vanishes with the list, so the focus returns to the button.
  function closeByKey() {
    setOpen({});
    button.current?.focus();
  }

  return (
    <div ref={box} className="profile-selector">
      <button
        ref={button}
        type="button"
        className="profile-button"
        aria-haspopup="listbox"
        aria-expanded={!!list}
        disabled={isBlocked}
        onClick={toggleList}
      >
        {nameOf(current)}
      </button>
      {list && (
        <FixedPortal {...list}>
          <ProfileList
            names={Array.from({ length: count }, (_, profile) => nameOf(profile))}
            current={current}
            onChoose={choose}
            onMore={canSave ? toggleEntryMenu : undefined}
            onLeaveByKey={closeByKey}
          />
        </FixedPortal>
      )}
      {entry && (
        <FixedPortal top={entry.top} left={entry.left}>
          <div className="more-menu" style={{ width: entryMenuWidth }}>
            <button
              type="button"
              onClick={() => {
                // While a write is refused nothing is saved, yet both menus close either way.
                if (!appStore.refuseDuringWrite()) onSave?.(entry.profile, isFn);
                setOpen({});
              }}
            >
              {strings.保存 || '保存'}
            </button>
          </div>
        </FixedPortal>
      )}
    </div>
  );
}
