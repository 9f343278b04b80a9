/*
 * Keeps the state of the older interface in one shared object and mirrors part of it in the
 * browser's local storage. The select methods write field and storage together; the matching
 * getters copy a stored value into the field before returning it, so a saved choice reaches the
 * fields only once its getter has run. The device layout and the macros come from the main
 * `appStore`, whose macro list is also changed from here.
 */
import type { UiMacro } from '../devices';
import { isLanguageCode, type LanguageCode } from '../JSON';
import { appStore, nextMacroIndex } from '../store';
import { DarkThemePalette, LightThemePalette, type ThemePalette } from '../ui_kit';
import { viewOf } from './dictionary/dictionary';
import { getDeviceLayout, legacyLayout104 } from './layouts';
import { createState_灯效编辑 } from './light_edit';
import { createState_鼠标改键 } from './mouse_remap';

/** Plain texts in the local storage, each under the name of its field. */
const backgroundKeys = ['CustomBackgroundImage', 'CustomBackgroundColor', 'CustomBackgroundBlur'] as const;
/**
 * Not among `backgroundKeys`, so resetting the background leaves the chosen language stored.
 */
const languageKey = 'vornelLanguageCode';

/** The settings and the editing state of one brand's older interface. */
export class LegacyStore {
  debug = false;
  CustomBackgroundImage: string | null = null;
  CustomBackgroundColor: string | null = null;
  CustomBackgroundBlur = 0;
  /** Chosen in the interface; its texts follow `languageCode`. */
  LanguageCode: LanguageCode = 'cn';
  主题: 'light' | 'dark' = 'light';
  pageIndex = 0;
  currentDeviceLayout = legacyLayout104;
  languageCode: LanguageCode = 'cn';
  state_灯效编辑 = createState_灯效编辑();
  state_鼠标改键 = createState_鼠标改键();

  getThemeColor(name: keyof ThemePalette): string {
    return (this.主题 === 'light' ? LightThemePalette : DarkThemePalette)[name];
  }
  切换主题() {
    this.主题 = this.主题 === 'light' ? 'dark' : 'light';
  }

  getCustomBackgroundImage() {
    this.CustomBackgroundImage = localStorage.getItem('CustomBackgroundImage') || this.CustomBackgroundImage;
    return this.CustomBackgroundImage;
  }
  getCustomBackgroundColor() {
    this.CustomBackgroundColor = localStorage.getItem('CustomBackgroundColor') || this.CustomBackgroundColor;
    return this.CustomBackgroundColor;
  }
  getCustomBackgroundBlur() {
    // A missing entry parses to NaN and leaves the field as it was. A stored 0 is taken, which a
    // plain `||` would have skipped.
    const stored = Number.parseInt(localStorage.getItem('CustomBackgroundBlur') ?? '', 10);
    if (!Number.isNaN(stored)) this.CustomBackgroundBlur = stored;
    return this.CustomBackgroundBlur;
  }
  SelectCustomBackgroundImage(image: string) {
    this.CustomBackgroundImage = image;
    localStorage.setItem('CustomBackgroundImage', image);
  }
  SelectCustomBackgroundColor(colour: string) {
    this.CustomBackgroundColor = colour;
    localStorage.setItem('CustomBackgroundColor', colour);
  }
  SelectCustomBackgroundBlur(blur: number) {
    this.CustomBackgroundBlur = blur;
    localStorage.setItem('CustomBackgroundBlur', String(blur));
  }
  ResetCustomBackground() {
    // Storage has to be cleared along with the fields, or the next getter would bring the old
    // background back.
    for (const key of backgroundKeys) localStorage.removeItem(key);
    this.CustomBackgroundImage = null;
    this.CustomBackgroundColor = null;
    this.CustomBackgroundBlur = 0;
  }

  SelectLanguage(code: LanguageCode) {
    this.LanguageCode = code;
    localStorage.setItem(languageKey, code);
  }
  getLanguage() {
    const stored = localStorage.getItem(languageKey) ?? '';
    if (isLanguageCode(stored)) this.LanguageCode = stored;
    return this.LanguageCode;
  }

  同步CurrentDeviceLayout() {
    // The layout is a copied result, so this must run again after the device changes. Without a
    // device, or with one that is no keyboard, the 104 layout applies.
    const row = appStore.supportDev;
    this.currentDeviceLayout = row?.type === 'keyboard' ? getDeviceLayout(row.keyLayout) : legacyLayout104;
  }

  getNewMacroIndex() {
    return nextMacroIndex(appStore.宏列表, macroBaseName());
  }
  /** Lists a new macro. The one in the editor stays there when it has steps: they may not be saved yet. */
  createMacro() {
    // The index is taken before the macro joins the list, so it is worked out from the existing
    // ones alone.
    const name = macroBaseName() + this.getNewMacroIndex();
    const macro: UiMacro = {
      id: crypto.randomUUID(),
      name,
      delay: 1,
      loopTime: 1,
      type: '循环次数',
      event: [],
    };
    appStore.宏列表 = [...appStore.宏列表, macro];
    appStore.renameMacro(macro, name);
    const { id, event } = appStore.currentSelectMacro;
    // A listed macro stays in the editor even without steps; only an unlisted, empty one gives way
    // to the first macro.
    const isListed = appStore.宏列表.some((other) => other.id === id);
    if (!isListed && event.length === 0) appStore.openFirstMacro();
  }
}

/**
 * A function, because the language is read at each call and `legacyStore` is not yet initialised
 * when this line runs.
 */
const macroBaseName = () => legacyStrings()?.['新的宏'] ?? '新的宏';

export const legacyStore = new LegacyStore();

/** The texts in the language of the store; nothing in a language that the older interface never had. */
export const legacyStrings = () => viewOf(legacyStore.languageCode);
