import type { AppStore } from '../app_store_shape';
import { travelRecordOf } from '../keyboard/key_records';
import { 岚柏川类踏浪客KUV68驱动ID } from '../model/capabilities';
import {
  _shaftDisplayText,
  _轴体颜色字典,
  defaultSwitchTypes,
  OXT1KeysColorList,
  vornelColorList,
} from './switch_tables';

const defaultSwitch = '高特';

/** One model family shows these types only, some under names of its own. */
const familyDisplayText = {
  高特: '高特',
  磁玉定制: '磁玉定制',
  磁玉pro: '磁玉pro',
  磁玉dedira: '磁玉dedira',
  天王: '天王电竞',
  天王SE: '天王SE',
  万磁王: '万磁Dedira',
  万磁王pro: '万磁PRO',
  机械轴: '机械轴',
  磁神轴: '磁神轴',
  冰玉: '冰玉',
  凯华D30D32: '凯华D30D32',
  赤霄轴: '赤霄轴',
};

/** The magnetic switch types that the current model offers, with names and colours. */
export interface SwitchTypes {
  /** The type chosen on the switch page. */
  轴体设置_当前选中轴体: string;
  readonly supportedSwitchTypes: string[];
  /** The switches can be exchanged, and the keyboard wants to know them. */
  readonly shouldSwitchBeDisplayed: boolean;
  readonly shouldSwitchBeDisplayed2: boolean;
  readonly switchDisplayText: Readonly<Record<string, string>>;
  /** 0xRRGGBB */
  readonly 轴体颜色字典: Readonly<Record<string, number>>;
  get轴体类型byKeyCode(key: string | null): string;
}

declare module '../app_store_shape' {
  interface AppStore extends SwitchTypes {}
}

export const createSwitchTypes = (store: AppStore): SwitchTypes => ({
  轴体设置_当前选中轴体: defaultSwitch,
  get supportedSwitchTypes() {
    return store.getCurrentDevice().deviceType.other?.supportedSwitchTypes ?? defaultSwitchTypes;
  },
  get shouldSwitchBeDisplayed() {
    const { other } = store.getCurrentDevice().deviceType;
    return !!other?.isSwitchReplaceable && !other.noMagneticSwitch;
  },
  get shouldSwitchBeDisplayed2() {
    const device = store.getCurrentDevice();
    return device.isOnline && !device.deviceType.other?.noMagneticSwitch;
  },
  get switchDisplayText() {
    const { id, company, other } = store.getCurrentDevice().deviceType;
    if (other?.specialSwitchDisplayName) return { ..._shaftDisplayText, ...other.specialSwitchDisplayName };
    if (id && 岚柏川类踏浪客KUV68驱动ID.has(id)) return familyDisplayText;
    return company === 'DRUX' ? { ..._shaftDisplayText, 磁玉: '翠玉' } : _shaftDisplayText;
  },
  get 轴体颜色字典() {
    const company = store.getCurrentCompany();
    if (company === 'vornel') return vornelColorList;
    return company === 'OXT1Keys' ? OXT1KeysColorList : _轴体颜色字典;
  },
  get轴体类型byKeyCode: (key) =>
    (key && travelRecordOf(store.getCurrentDevice(), key)?.轴体) || defaultSwitch,
});
