/*
 * Works out which switch types the current model offers and how they are named and coloured. The
 * getters read the current device at each access, so they follow a change of device without being
 * told. Model data goes before brand data, and the catalogue's defaults come last.
 */
import { _shaftDisplayText, _轴体颜色字典, defaultSwitchTypes, traitsOfBrand } from '../../catalogue';
import type { AppStore } from '../app_store_shape';
import { travelRecordOf } from '../keyboard/key_records';

const defaultSwitch = '高特';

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

export const createSwitchTypes = (store: AppStore): SwitchTypes => ({
  轴体设置_当前选中轴体: defaultSwitch,
  get supportedSwitchTypes() {
    return store.getCurrentDevice().deviceType.other?.supportedSwitchTypes ?? defaultSwitchTypes;
  },
  get shouldSwitchBeDisplayed() {
    const { other } = store.getCurrentDevice().deviceType;
    return !!other?.isSwitchReplaceable && !other.noMagneticSwitch;
  },
  // Unlike the getter above, this one needs the device online and does not ask whether switches
  // are replaceable. A model without extra data passes here but not there.
  get shouldSwitchBeDisplayed2() {
    const device = store.getCurrentDevice();
    return device.isOnline && !device.deviceType.other?.noMagneticSwitch;
  },
  get switchDisplayText() {
    const { company, other } = store.getCurrentDevice().deviceType;
    // A model's own table replaces the shared one whole, unless the model also has special names.
    // Those, or else the brand's, are laid over the shared table, so types they leave out keep the
    // shared text.
    if (other?.switchDisplayText && !other.specialSwitchDisplayName) return other.switchDisplayText;
    const special = other?.specialSwitchDisplayName ?? traitsOfBrand(company).specialSwitchDisplayName;
    return special ? { ..._shaftDisplayText, ...special } : _shaftDisplayText;
  },
  get 轴体颜色字典() {
    return traitsOfBrand(store.getCurrentCompany()).switchColours ?? _轴体颜色字典;
  },
  // A null key, a key without a travel record and a record without a switch type all end at the
  // default.
  get轴体类型byKeyCode: (key) =>
    (key && travelRecordOf(store.getCurrentDevice(), key)?.轴体) || defaultSwitch,
});
