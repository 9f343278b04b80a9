/*
 * Draws the bar across the top of the window: a language choice, then a strip that can be dragged
 * in the desktop shell or a plain gap elsewhere, then the sign-in area and the window buttons
 * where they apply. Whether the language menu is open is kept in the component, while the chosen
 * language and the sign-in pop-up live in appStore, where other parts read them.
 */
import { useEffect, useRef, useState } from 'react';
import { isDesktopShell } from '../../common';
import { getStrings, languageCodeToDisplayName } from '../../JSON';
import { appStore } from '../../store';
import { LanguageDropdownButton, lazyWidget, loadLanguageList } from '../../ui_kit';
import { refuseWhileRecording } from './refuse_while_recording';
import { WindowButtons } from './window_buttons';

const Menu_语言选择列表 = lazyWidget(() => loadLanguageList().then((list) => list.Menu_语言选择列表));

export function TopBar() {
  return (
    <header className="top-bar">
      <LanguageChoice />
      {isDesktopShell ? (
        <div className="drag-region" data-above-lock="" />
      ) : (
        <div className="top-bar-space" />
      )}
      {appStore.isShowLoginAndRegisterButtons && !appStore.companyConfig.newSingleDriver && <User />}
      {isDesktopShell && <WindowButtons />}
    </header>
  );
}

function LanguageChoice() {
  const [isOpen, setIsOpen] = useState(false);
  const place = useRef<HTMLDivElement>(null);

  // Listens on the window just while the menu is open; closing it or removing the component takes
  // both listeners away.
  useEffect(() => {
    if (!isOpen) return;
    const closeOutside = (event: MouseEvent) => {
      // The language button lies inside this element too. Were its press taken as outside, the
      // menu would close on mousedown and the click after it would open it again.
      if (!place.current?.contains(event.target as Node)) setIsOpen(false);
    };
    const closeByKey = (event: KeyboardEvent) => event.key === 'Escape' && setIsOpen(false);
    // Captured, since sliders keep their press to themselves.
    window.addEventListener('mousedown', closeOutside, true);
    window.addEventListener('keydown', closeByKey);
    return () => {
      // The capture flag has to match the one given when adding, or the listener would stay.
      window.removeEventListener('mousedown', closeOutside, true);
      window.removeEventListener('keydown', closeByKey);
    };
  }, [isOpen]);

  return (
    <div ref={place} className="language-choice">
      <LanguageDropdownButton
        text={languageCodeToDisplayName(appStore.languageCode)}
        isCurrent={isOpen}
        onClick={() => refuseWhileRecording() || setIsOpen(!isOpen)}
      />
      <Menu_语言选择列表
        isOpen={isOpen}
        onSelect={(code) => {
          // Without a code the language stays as it is, and the menu closes all the same.
          if (code) appStore.languageCode = code;
          setIsOpen(false);
        }}
      />
    </div>
  );
}

function User() {
  const { 登录, 注册 } = getStrings();
  if (appStore.currentUser) return <span className="user-name">{appStore.currentUser.name}</span>;
  return (
    <div className="sign-in">
      <button type="button" onClick={() => openSignIn('login')}>
        {登录 ?? '登录'}
      </button>
      <button type="button" onClick={() => openSignIn('register')}>
        {注册 ?? '注册'}
      </button>
    </div>
  );
}

/**
 * The page is set before the pop-up is shown, so that it opens on the right one.
 */
function openSignIn(page: 'login' | 'register') {
  appStore.logInOrRegisterPopUpInitialPage = page;
  appStore.isShowLogInOrRegisterPopUp = true;
}
