/*
 * Keeps the interface language, the key-cap labels and the signed-in user in one object. Language,
 * user and count of departures live in the closure, reached through accessors, because setting the
 * first two has side effects: tray texts go out, or the count rises. The label fields are plain,
 * so setting `keyboardLanguage` alone leaves both maps as they were.
 */
import type { SessionUser } from '../../driver_link';
import type { LanguageCode } from '../../JSON';
import { getKeyLabelMap, type KeyboardLanguage, type KeyLabelMap } from '../../keys';
import { neighbours } from '../neighbours';

export interface LanguageOption {
  /** The language's name in the company configuration. */
  configLanguageValue: string;
  languageCode: LanguageCode;
  displayText: string;
  enabled: boolean;
  default: boolean;
}

export interface InterfaceLanguage {
  /** Setting it also sends the tray menu's texts of that language. */
  languageCode: LanguageCode;
  languageOptions: LanguageOption[];
  /** Language of the key caps; the frame sets it with both label maps. */
  keyboardLanguage: KeyboardLanguage;
  keyCodeToDisplayText: KeyLabelMap;
  keyCodeToDisplayText_wrap: KeyLabelMap;
  currentUser: SessionUser | undefined;
  /** How many have signed out, or given way to somebody else, since the start. */
  readonly departedUsers: number;
}

/**
 * The order within a row matters, as the setter of `languageCode` picks the texts by position.
 */
const trayTexts: Record<LanguageCode, [show: string, hide: string, exit: string]> = {
  cn: ['显示', '隐藏', '退出'],
  tw: ['顯示', '隱藏', '退出'],
  jp: ['表示', '非表示', '終了'],
  en: ['show', 'hide', 'exit'],
  kr: ['보이기', '숨김', '종료'],
  ru: ['показать', 'скрыть', 'выйти'],
  vn: ['hiển thị', 'ẩn', 'thoát'],
  ua: ['показати', 'приховати', 'вийти'],
  fa: ['نمایش', 'پنهان', 'خروج'],
  ar: ['ظهور', 'إخفاء', 'خروج'],
  fr: ['afficher', 'masquer', 'quitter'],
  de: ['anzeigen', 'verbergen', 'beenden'],
  es: ['mostrar', 'ocultar', 'salir'],
  nl: ['tonen', 'verbergen', 'afsluiten'],
  tr: ['görünüm', 'gizle', 'çıkış'],
  pl: ['Pokaż', 'Ukryj', 'Wyjdź'],
  it: ['Mostra', 'Nascondi', 'Esci'],
  pt: ['Mostrar', 'Ocultar', 'Sair'],
};

export function createInterfaceLanguage(): InterfaceLanguage {
  let languageCode: LanguageCode = 'cn';
  let currentUser: SessionUser | undefined;
  let departedUsers = 0;
  return {
    get languageCode() {
      return languageCode;
    },
    set languageCode(code) {
      languageCode = code;
      const texts = trayTexts[code];
      // A code without a row at run time still becomes the language, but the tray keeps its former
      // texts.
      if (texts) neighbours.setMeunText({ show: texts[0], hide: texts[1], exit: texts[2] });
    },
    languageOptions: [],
    keyboardLanguage: 'english',
    keyCodeToDisplayText: getKeyLabelMap('english', false),
    keyCodeToDisplayText_wrap: getKeyLabelMap('english', true),
    get currentUser() {
      return currentUser;
    },
    set currentUser(user) {
      // Ids are compared, so a new object for the same user counts nothing. Nobody, then A, then
      // B, then nobody gives 0, 1, 2.
      if (currentUser && currentUser.id !== user?.id) departedUsers += 1;
      currentUser = user;
    },
    get departedUsers() {
      return departedUsers;
    },
  };
}
