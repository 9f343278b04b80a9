/*
 * Turns what is stored about a key into a display mode, a short label and a colour for its cell.
 * The first source with something to tell wins: the remap record, then the travel type, then the
 * SnapKey pair. A remap type without a display of its own falls through to the next source.
 */
import type { KeyConfig, KeyPair, KeyTravelSetting } from '../devices';
import { KeyCodeConverter, mouseButtonLabels } from '../keys';

export type KeyDisplayMode = '常规' | '已修改' | '固件禁用' | '系统按键';

const modeColors: Record<KeyDisplayMode, string> = {
  常规: '#3e3e3e',
  已修改: '#58BAA8',
  固件禁用: '#b9bc23',
  系统按键: '#BB4C4C',
};

/**
 * Takes any string; one that is not a display mode gives undefined.
 */
export const keyModeColor = (mode: string): string | undefined => modeColors[mode as KeyDisplayMode];

const recoilLabels = { normal: '压枪', switch_keep: '开关压枪-持续', switch_toggle: '开关压枪-切换' };

interface KeyDisplay {
  mode: KeyDisplayMode;
  text?: string;
}

/**
 * Undefined means that the record has nothing to show, and the caller goes on to the travel record
 * and the pair.
 */
function displayOfConfig(config: KeyConfig): KeyDisplay | undefined {
  const changed = (text: string | undefined): KeyDisplay => ({ mode: '已修改', text });
  switch (config.type) {
    case 'ConfigMacro':
      return changed('宏');
    case 'forbidden':
      return { mode: '固件禁用', text: '禁用按键' };
    case 'combo': {
      const names = [config.skey, config.key, config.key2].map(KeyCodeConverter.hidCodeMapKeyName);
      // Codes without a name drop out, so 4, 5, 0 reads "A+B".
      return changed(names.filter(Boolean).join('+'));
    }
    case 'ConfigMouse':
      // Compared with undefined because 0 may be a button too. Without a button the key still
      // counts as changed, only without a label.
      return changed(config.key === undefined ? undefined : mouseButtonLabels[config.key]);
    case 'ConfigFunction':
      return changed(config.key);
    case 'ConfigUnknown':
      return { mode: '系统按键', text: '系统按键' };
    case 'ConfigControlRecoil':
      return changed(`${recoilLabels[config.method]}_枪械${config.gunIndex + 1}`);
    default:
      return undefined;
  }
}

/** Whether and how a key was changed, from what is known of it: its remap, its travel record, its SnapKey pair. */
export function getKeyDisplayMode(
  hidCode: number,
  config?: KeyConfig,
  travel?: KeyTravelSetting,
  pair?: KeyPair,
): KeyDisplay {
  const display = config && displayOfConfig(config);
  if (display) return display;
  const form = travel?.行程设置.type;
  // A record whose type is '行程设置' holds plain travel, which is not an advanced function.
  if (form && form !== '行程设置') return { mode: '已修改', text: form };
  const key = KeyCodeConverter.hidCodeMapHtmlCode(hidCode);
  // The label names the partner, not the key itself.
  if (pair && key === pair.key1) return { mode: '已修改', text: `SnapKey:${pair.key2}` };
  if (pair && key === pair.key2) return { mode: '已修改', text: `SnapKey:${pair.key1}` };
  return { mode: '常规' };
}
