import type { KeyConfig, KeyConfigType } from '../../devices';
import { getStrings, joinTexts } from '../../JSON';
import { defaultKeyLabels, KeyCodeConverter, type KeyLabelMap, mouseActionLabels } from '../../keys';
import { appStore } from '../../store';
import { configsOnShow, isConfigOf } from './key_records';

/** What a tip says of a key. */
export interface BindingText {
  text: string;
  /** The key does it together with Fn. */
  isFnCombination: boolean;
}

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

const translate = (textKey: string): string => (getStrings() as Record<string, string>)[textKey] ?? '';

export const keyLabel = (key: string) => appStore.keyCodeToDisplayText[key] || key;

/** For boards drawn from their geometry: keys are named as the caps of the current keyboard name them. */
export function bindingText(key: string): BindingText {
  const labelOf = keyLabel;
  const systemKeys = appStore.getCurrentDevice().deviceType.other?.forceSystemKeyCodes ?? [];
  if (appStore.isFnLayer && (key === 'Fn' || systemKeys.includes(key))) return plain(translate('系统按键'));

  const binding = appStore.isFnLayer ? undefined : appStore.get高级键设置byKeyCode(key);
  if (binding) {
    const partners = binding.originalKeys.filter((other) => other !== key).map(labelOf);
    const isPair = binding.type === 'SnapKey' || binding.type === 'MDS';
    return plain(isPair ? `${binding.type}: ${partners.join(',')}` : advancedText(binding.type));
  }

  const configs = configsOnShow();
  const isOfKey = isConfigOf(key);
  const config = configs.find(
    (other) => isOfKey(other) && other.type !== 'ConfigSnap' && other.type !== 'ConfigMDS',
  );
  // Functions are told by the code alone: equal keys share the text of the first.
  const code = KeyCodeConverter.htmlCodeMapHIDCode(key);
  const shown =
    config?.type === 'ConfigFunction'
      ? configs.find((other) => other.type === 'ConfigFunction' && other.original === code)
      : config;
  if (shown) return configText(shown, labelOf);
  return plain(swapText(key, labelOf));
}

export const drawnBoardKeyLabel = (key: string) => defaultKeyLabels[key] || key;

/** For boards drawn for one layout: keys have their usual names. */
export function drawnBoardBindingText(key: string): BindingText {
  const labelOf = drawnBoardKeyLabel;
  if (appStore.isFnLayer && key === 'Fn') return plain(translate('系统按键'));

  const binding = appStore.isFnLayer ? undefined : appStore.get高级键设置byKeyCode(key);
  if (binding?.type === 'SnapKey') {
    const partners = binding.originalKeys.filter((other) => other !== key).map(labelOf);
    return plain(`SnapKey: ${partners.join(',')}`);
  }
  if (binding) return plain(advancedText(binding.type));

  const configs = configsOnShow();
  const config = configs.find(isConfigOf(key));
  if (config?.type === 'ConfigSnap' || config?.type === 'ConfigMDS')
    return plain(pairText(config, configs, defaultKeyLabels));
  if (config) return configText(config, labelOf);
  return plain(swapText(key, labelOf));
}

const plain = (text: string): BindingText => ({ text, isFnCombination: false });

function advancedText(type: string): string {
  const textKeys: Record<string, string> = {
    DKS: 'tipText_动态键程',
    MT: 'tipText_按住单击',
    TGL: 'tipText_切换开关',
  };
  return Object.hasOwn(textKeys, type) ? translate(textKeys[type]) : type;
}

function configText(config: KeyConfig, labelOf: (id: string) => string): BindingText {
  const text = () => {
    switch (config.type) {
      case 'ConfigMT':
        return translate('tipText_按住单击');
      case 'forbidden':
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
  labels: KeyLabelMap,
): string {
  const partners = configs
    .filter((other) => other !== config && other.type === config.type && other.number === config.number)
    .map((other) => KeyCodeConverter.hidCodeMapHtmlCode((other as typeof config).keyCode))
    .map((id) => id && labels[id])
    .filter(Boolean);
  return `${config.type === 'ConfigSnap' ? 'SnapKey' : 'MDS'}: ${partners.join(' ')}`;
}

function swapText(key: string, labelOf: (id: string) => string): string {
  const partner = swapPartners[key];
  if (!partner || appStore.isFnLayer || !appStore.getWASDSwap()) return '';
  return joinTexts(translate('快捷改键'), `(${labelOf(partner)})`);
}
