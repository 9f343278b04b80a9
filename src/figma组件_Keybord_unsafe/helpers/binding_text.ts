/*
 * Works out what a key currently does, as text for its tip plus a flag for an Fn prefix.
 * bindingText tries the sources in a fixed order and the first that applies wins: system keys on
 * the Fn layer, advanced bindings off it, the remaps of the layer on show, and last the swap of
 * WASD and arrows. Labels go through labelOf, so a picture can name keys its own way.
 */
import type { KeyConfig, KeyConfigType } from '../../devices';
import { getStrings, joinTexts } from '../../JSON';
import { KeyCodeConverter, mouseActionLabels } from '../../keys';
import { appStore } from '../../store';
import { configsOnShow, isConfigOf } from './key_records';

/** What a tip says of a key. */
export interface BindingText {
  /**
   * Empty when there is nothing to tell; the key-mapping picture then shows no tip.
   */
  text: string;
  /** The key does it together with Fn. */
  isFnCombination: boolean;
}

/**
 * Holds both directions, so the swap can be looked up from either key.
 */
const swapPartners: Readonly<Record<string, string>> = {
  KeyW: 'ArrowUp',
  KeyA: 'ArrowLeft',
  KeyS: 'ArrowDown',
  KeyD: 'ArrowRight',
  ArrowUp: 'KeyW',
  ArrowLeft: 'KeyA',
  ArrowDown: 'KeyS',
  ArrowRight: 'KeyD',
};
const fnCombinationTypes: ReadonlySet<KeyConfigType> = new Set([
  'combo',
  'ConfigFunction',
  'ConfigMouse',
  'ConfigMacro',
]);

/**
 * A missing text gives '', which lets callers fall back with ||.
 */
const translate = (textKey: string): string => (getStrings() as Record<string, string>)[textKey] ?? '';

/** As the caps of the current keyboard name it. */
export const keyLabel = (key: string) => appStore.keyCodeToDisplayText[key] || key;

export function bindingText(key: string, labelOf = keyLabel): BindingText {
  const systemKeys = appStore.getCurrentDevice().deviceType.other?.forceSystemKeyCodes ?? [];
  if (appStore.isFnLayer && (key === 'Fn' || systemKeys.includes(key))) return plain(translate('系统按键'));

  const binding = appStore.isFnLayer ? undefined : appStore.get高级键设置byKeyCode(key);
  if (binding) {
    const partners = binding.originalKeys.filter((other) => other !== key).map(labelOf);
    // Pairs name their partners: with originalKeys KeyA and KeyD, asking for KeyA gives "SnapKey:
    // " and the label of KeyD.
    const isPair = binding.type === 'SnapKey' || binding.type === 'MDS';
    return plain(isPair ? `${binding.type}: ${partners.join(',')}` : advancedText(binding.type));
  }

  const configs = configsOnShow();
  const config = configs.find(isConfigOf(key));
  // Needs the whole list, since the partner is a separate record in it.
  if (config?.type === 'ConfigSnap' || config?.type === 'ConfigMDS')
    return plain(pairText(config, configs, labelOf));
  if (config) return configText(config, labelOf);
  return plain(swapText(key, labelOf));
}

const plain = (text: string): BindingText => ({ text, isFnCombination: false });

const advancedTextKeys = new Map([
  ['DKS', 'tipText_动态键程'],
  ['MT', 'tipText_按住单击'],
  ['TGL', 'tipText_切换开关'],
]);

function advancedText(type: string): string {
  const textKey = advancedTextKeys.get(type);
  return textKey ? translate(textKey) : type;
}

function configText(config: KeyConfig, labelOf: (id: string) => string): BindingText {
  const text = () => {
    switch (config.type) {
      case 'ConfigMT':
        return translate('tipText_按住单击');
      case 'forbidden':
        // A disabled key counts as having nothing to tell on the Fn layer.
        return appStore.isFnLayer ? '' : translate('已禁用');
      case 'combo':
        return [config.skey, config.key, config.key2]
          .map((code) => (code ? KeyCodeConverter.hidCodeMapHtmlCode(code) : undefined))
          .filter((id) => id !== undefined)
          .map(labelOf)
          .join(' + ');
      case 'ConfigFunction':
        return translate(config.key) || config.key;
      case 'ConfigMouse':
        // Compared with undefined because a key of 0 must still reach the lookup.
        return config.key === undefined ? '' : translate(mouseActionLabels[config.key] ?? '');
      case 'ConfigMacro':
        return translate('宏');
      case 'ConfigUnknown':
        return translate('系统按键');
      default:
        return '';
    }
  };
  return { text: text(), isFnCombination: !!appStore.isFnLayer && fnCombinationTypes.has(config.type) };
}

/** The other keys of a pair that the keyboard keeps as remaps. */
function pairText(
  config: Extract<KeyConfig, { type: 'ConfigSnap' | 'ConfigMDS' }>,
  configs: readonly KeyConfig[],
  labelOf: (id: string) => string,
): string {
  const partners = configs
    .filter((other) => other !== config && other.type === config.type && other.number === config.number)
    .map((other) => KeyCodeConverter.hidCodeMapHtmlCode((other as typeof config).keyCode))
    .filter((id) => id !== undefined)
    .map(labelOf);
  return `${config.type === 'ConfigSnap' ? 'SnapKey' : 'MDS'}: ${partners.join(',')}`;
}

function swapText(key: string, labelOf: (id: string) => string): string {
  const partner = swapPartners[key];
  if (!partner || appStore.isFnLayer || !appStore.getWASDSwap()) return '';
  return joinTexts(translate('快捷改键'), `(${labelOf(partner)})`);
}
