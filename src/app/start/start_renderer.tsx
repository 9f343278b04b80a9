import { createRoot } from 'react-dom/client';
import { DriverLauncher } from '../../driver_link';
import {
  codesWithTable,
  getStrings,
  isLanguageCode,
  loadStringsTable,
  registerLanguageReader,
} from '../../JSON';
import { appStore } from '../../store';
import { App } from '../frame/app';

export async function startRenderer(div: HTMLElement): Promise<void> {
  void DriverLauncher.getIsUseIOTSDK().then((isUsed) => {
    appStore.isUseIotSDK = isUsed;
    if (isUsed) void appStore.handleAutoConnectDevice();
  });
  appStore.languageCode = webLanguage();
  await loadStringsTable(appStore.languageCode);
  registerLanguageReader(() => appStore.languageCode);
  getStrings();
  await new Promise((done) => setTimeout(done, 0));
  createRoot(div).render(<App />);
}

function webLanguage() {
  const stored = localStorage.getItem('currentLanguage');
  if (isLanguageCode(stored)) return stored;
  const codes = navigator.languages.map((language) => language.toLowerCase().split('-')[0]);
  const browser = codes
    .map((code) => (code === 'zh' ? 'cn' : code))
    .find((code) => codesWithTable.some((has) => has === code));
  return (browser ?? 'en') as typeof appStore.languageCode;
}
