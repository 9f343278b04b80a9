import type { AppStore } from '../app_store_shape';
import { change磁轴 } from '../core/current_device';

/** A window on the key test of the current device. */
export type State_模拟测试 = ReturnType<typeof createState_模拟测试>;

export const createState_模拟测试 = (store: AppStore) => ({
  get 模拟测试_已开启(): boolean {
    return store.getCurrentDevice().磁轴.模拟测试_是否开始;
  },
  set 模拟测试_已开启(isOn: boolean) {
    change磁轴(store, { 模拟测试_是否开始: isOn, ...(!isOn && { 模拟测试数值: 0 }) });
  },
  get 模拟测试数值(): number {
    return store.模拟测试数值;
  },
  /** Only the page knows of it. */
  按键测试_已开启: false,
});

export interface KeyTest {
  state_模拟测试: State_模拟测试;
  createState_模拟测试(): State_模拟测试;
  /** mm, of the key being pressed. */
  readonly 模拟测试数值: number;
}

export const createKeyTest = (store: AppStore): KeyTest => ({
  state_模拟测试: createState_模拟测试(store),
  createState_模拟测试: () => createState_模拟测试(store),
  get 模拟测试数值() {
    return store.getCurrentDevice().磁轴.模拟测试数值;
  },
});
