/**
 * Every widget in every state, for those who draw and change them: `npm run dev`, then /gallery.html.
 * The address chooses: ?section=buttons,tabs and &language=de. It is no part of the built program.
 */
import * as React from 'react';
import { languageCodes, languageCodeToDisplayName } from '../../JSON';
import { appStore } from '../../store';
import * as kit from '../index';
import { Gallery } from './gallery';
import { mount } from './mount';

const choice = new URLSearchParams(location.search);
appStore.languageCode = (choice.get('language') ?? 'cn') as typeof appStore.languageCode;
appStore.languageOptions = languageCodes.map((languageCode) => {
  const displayText = languageCodeToDisplayName(languageCode);
  return { configLanguageValue: displayText, languageCode, displayText, enabled: true, default: false };
});
countIdleSeconds();
// Tests change the store from outside, as the sync engine does, and put single widgets on a stage of their own.
Object.assign(window, { appStore, kit, React, mount });

kit.showPage(
  document.getElementById('gallery')!,
  appStore,
  <Gallery wanted={choice.get('section')?.split(',')} />,
);

/** What the program's frame does; without it the widgets would never slow down. */
function countIdleSeconds() {
  window.addEventListener('mousemove', () => {
    appStore.mouseIdleDuration = 0;
  });
  setInterval(() => {
    appStore.mouseIdleDuration += 1;
  }, 1000);
}
