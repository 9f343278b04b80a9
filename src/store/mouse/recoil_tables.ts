import { deepEqual } from '../../common';
import type { RecoilStep } from '../../devices';
import type { AppStore } from '../app_store_shape';

/**
 * The recoil tables of mice while they are edited. What the user has not saved yet stays with its mouse, whatever
 * page or device he looks at meanwhile and however often the mouse is read.
 */
export interface RecoilTables {
  /** The steps of a table of the current mouse, as the user has left them. */
  getGunSteps(gun: number): readonly RecoilStep[];
  setGunSteps(gun: number, steps: readonly RecoilStep[]): void;
  /** The steps differ from what the mouse holds. */
  isGunUnsaved(gun: number): boolean;
  /** The user gives his changes up. */
  discardGunSteps(gun: number): void;
  /** Has the steps written. How that ended is told by the request. */
  saveGunSteps(gun: number): void;
  /** Of any mouse, for the question before the window closes. */
  hasUnsavedGuns(): boolean;
}

export function createRecoilTables(store: AppStore): RecoilTables {
  const settings = () => store.getCurrentDevice().鼠标设置;

  return {
    getGunSteps: (gun) => settings().gunDrafts.get(gun) ?? settings().枪械信息[gun]?.values ?? [],
    setGunSteps(gun, steps) {
      if (!store.getCurrentDevice().isOnline) return;
      const { gunDrafts, 枪械信息 } = settings();
      if (deepEqual(steps, 枪械信息[gun]?.values)) gunDrafts.delete(gun);
      else gunDrafts.set(gun, structuredClone([...steps]));
    },
    isGunUnsaved: (gun) => settings().gunDrafts.has(gun),
    discardGunSteps(gun) {
      settings().gunDrafts.delete(gun);
    },
    saveGunSteps(gun) {
      if (!store.getCurrentDevice().isOnline || store.refuseDuringWrite()) return;
      settings().state_同步枪械信息到设备 = { gunIndex: gun, 事件: 'start_开始调用' };
    },
    hasUnsavedGuns: () =>
      Object.values(store.deviceDic).some(({ 鼠标设置: { gunDrafts } }) => gunDrafts.size > 0),
  };
}
