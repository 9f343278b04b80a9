import type { KeyTravelSetting, TravelForm } from '../../devices';
import type { WJ } from '../device_state/wj';

export type PlainTravel = Extract<TravelForm, { type: '行程设置' }>;

/** mm, where the model names none. */
const usualTravel = { 行程按下: 2, 行程抬起: 2.8 };

/** The travels that the model's catalogue row names; 0 counts as not named. */
export function modelTravel(device: Pick<WJ, 'deviceType'>): typeof usualTravel {
  const travel = device.deviceType.other?.travelSetting?.travel;
  return {
    行程按下: travel?.downDefault || usualTravel.行程按下,
    行程抬起: travel?.default || usualTravel.行程抬起,
  };
}

export const createPlainTravel = (values: Partial<PlainTravel> = {}): PlainTravel => ({
  type: '行程设置',
  死区: 0.3,
  顶部死区: 0.3,
  ...usualTravel,
  ...values,
});

export const createTravelRecord = (key: string, values?: Partial<PlainTravel>): KeyTravelSetting => ({
  按键: key,
  轴体: '高特',
  行程设置: createPlainTravel(values),
  RT: false,
  rt按下: 0,
  rt抬起: 0,
});
