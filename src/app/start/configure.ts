import {
  codesWithTable,
  type LanguageCode,
  languageCodeOfTag,
  languageCodeToDisplayName,
  languageNames,
  languageNameToCode,
} from '../../JSON';
import { appStore, type LanguageOption } from '../../store';
import { type DesktopShell, desktopShell } from '../shell/desktop_shell';

/** The page is laid out for this height in px. */
const laidOutHeight = 884;

/** What the build's brand decides: name, languages, size. Nothing in its configuration can stop the start. */
export function configure(): void {
  const shell = desktopShell();
  if (shell) configureDesktop(shell);
  else configureWeb();
}

function configureDesktop(shell: DesktopShell): void {
  const config = shell.companyConfig ?? {};
  appStore.companyConfig = { newSingleDriver: false, ...config };
  if (config.productName) appStore.driverDisplayName = config.productName;
  else if (config.displayName) appStore.driverDisplayName = `${config.displayName} Driver`;

  const offered = Array.isArray(config.language) ? config.language : ['中文简体', '英语'];
  const configured = config.currentLanguage ?? '中文简体';
  appStore.languageOptions = offered.map((name) => languageOption(name, configured));
  // A stored language counts only when the user himself has chosen one.
  const chosen = shell.hasLanguageMarker && storedLanguage();
  appStore.languageCode = chosen || languageNameToCode(configured);

  document.title = appStore.driverDisplayName;
  // With the pixel ratio a reload finds the same height again; without it the page would shrink each time.
  shell.setZoomFactor(((innerHeight / laidOutHeight) * devicePixelRatio) / shell.scaleFactor);
}

function configureWeb(): void {
  appStore.languageOptions = languageNames.map((name) => languageOption(name, '中文简体'));
  appStore.languageCode = storedLanguage() ?? browserLanguage();
}

function languageOption(name: string, configured: string): LanguageOption {
  const languageCode = languageNameToCode(name);
  return {
    configLanguageValue: name,
    languageCode,
    displayText: languageCodeToDisplayName(languageCode),
    enabled: true,
    default: name === configured,
  };
}

/** Not every brand offers every language. */
function storedLanguage(): LanguageCode | undefined {
  const stored = localStorage.getItem('currentLanguage');
  return appStore.languageOptions.find(({ languageCode }) => languageCode === stored)?.languageCode;
}

/** The first of the browser's languages that has texts. */
export function browserLanguage(tags: readonly string[] = navigator.languages): LanguageCode {
  const codes = tags.map(languageCodeOfTag);
  return codes.find((code) => code && codesWithTable.includes(code)) ?? 'en';
}
