/*
 * Answers, for the current device, how long a travel may be, in what steps it moves and to how
 * many decimals it is rounded. The members read the store anew at each access, so a change of
 * device shows at the next read and nothing has to be refreshed. The precision comes from the
 * steps of the page state, and those steps fall back on the default step given here.
 */
import { traitsOfBrand } from '../../catalogue';
import { hasTopDeadZones, isFirstFirmware, stepsPerMillimetre } from '../../devices';
import type { AppStore } from '../app_store_shape';
import { defaultMaxTravel } from '../constants';
import { 轴体行程最大值 } from '../device_state/device_state_model';
import { decimalsOf } from './numbers';

/** What the current device allows, in mm. Each member has its own rule for the firmware version. */
export interface TravelLimitsOfDevice {
  /** Decimals to which travel values are rounded. */
  readonly travelPrecision: number;
  readonly defaultStepForCurrentDevice: number;
  readonly 选中按键行程最大值: number;
  readonly isSupportTopDeadZone: boolean;
  readonly hasFirstFirmware: boolean;
  /** What a press or lift travel may be. Where the dead zone leaves no room, the lowest travel stays. */
  travelRange(deadZone?: number): { min: number; max: number };
}

const stepOfPrecision = { '0.01mm': 0.01, '0.005mm': 0.005, '0.001mm': 0.001 };

export const createTravelLimits = (store: AppStore): TravelLimitsOfDevice => ({
  get travelPrecision() {
    const { 按下行程步进, RT按下_步进 } = store.state_行程设置;
    // The finer of the two steps decides: 0.05 and 0.01 give 2 decimals, 0.005 and 0.01 give 3.
    return Math.max(decimalsOf(按下行程步进), decimalsOf(RT按下_步进));
  },
  get defaultStepForCurrentDevice() {
    const device = store.getCurrentDevice();
    if (!device.isOnline) return 0.01;
    if (device.磁轴.precision) return stepOfPrecision[device.磁轴.precision];
    return 1 / stepsPerMillimetre(device.deviceType.version);
  },
  get 选中按键行程最大值() {
    const device = store.getCurrentDevice();
    const { company, other, version } = device.deviceType;
    if (!device.isOnline) return defaultMaxTravel;
    // A longest travel named for the brand or the model settles the matter before firmware and
    // switch type are asked.
    const maxTravel = traitsOfBrand(company).maxTravel ?? other?.maxTravel;
    if (maxTravel) return maxTravel;
    if (isFirstFirmware(version)) return 4;
    // A catalogue maximum of 0 or none at all falls through to the default.
    if (store.isCustomDriver) return other?.travelSetting?.travel?.max || defaultMaxTravel;
    return 轴体行程最大值(store.get轴体类型byKeyCode(store.当前选中按键_单键));
  },
  get isSupportTopDeadZone() {
    const { 磁轴, deviceType } = store.getCurrentDevice();
    return !!deviceType.id && hasTopDeadZones(deviceType.version) && 磁轴.deepestDeadZones.top > 0;
  },
  get hasFirstFirmware() {
    return isFirstFirmware(store.getCurrentDevice().deviceType.version);
  },
  // The default is worked out at each call: it is the dead zone on the page, not that of a
  // particular key. Pass 0 for the bare limits, or a key's own dead zone.
  travelRange(deadZone = store.state_行程设置.死区) {
    const min = 0.1;
    return { min, max: Math.max(min, store.选中按键行程最大值 - deadZone) };
  },
});
