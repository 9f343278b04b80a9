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

declare module '../app_store_shape' {
  interface AppStore extends RecoilTables {}
}

/** By the number of the table. */
type Drafts = Map<number, RecoilStep[]>;

export function createRecoilTables(store: AppStore): RecoilTables {
  const draftsByDevice = new Map<string, Drafts>();
  const heldSteps = (key: string, gun: number) => store.deviceDic[key]?.鼠标设置.枪械信息[gun]?.values;

  /** What the mouse holds by now is no draft any more, or it would stand against what the mouse tells later. */
  function draftOf(key: string, gun: number): RecoilStep[] | undefined {
    const drafts = draftsByDevice.get(key);
    const draft = drafts?.get(gun);
    const held = heldSteps(key, gun);
    if (!draft || !held || !deepEqual(draft, held)) return draft;
    drafts?.delete(gun);
    return undefined;
  }

  return {
    getGunSteps(gun) {
      const key = store.getCurrentDeviceIdAddr();
      return draftOf(key, gun) ?? heldSteps(key, gun) ?? [];
    },
    setGunSteps(gun, steps) {
      if (!store.getCurrentDevice().isOnline) return;
      const key = store.getCurrentDeviceIdAddr();
      const drafts: Drafts = draftsByDevice.get(key) ?? new Map();
      draftsByDevice.set(key, drafts.set(gun, structuredClone([...steps])));
    },
    isGunUnsaved: (gun) => draftOf(store.getCurrentDeviceIdAddr(), gun) !== undefined,
    discardGunSteps(gun) {
      draftsByDevice.get(store.getCurrentDeviceIdAddr())?.delete(gun);
    },
    saveGunSteps(gun) {
      const device = store.getCurrentDevice();
      if (!device.isOnline) return;
      device.鼠标设置.state_同步枪械信息到设备 = {
        gunIndex: gun,
        values: structuredClone([...store.getGunSteps(gun)]),
        事件: 'start_开始调用',
      };
    },
    hasUnsavedGuns: () =>
      [...draftsByDevice].some(([key, drafts]) =>
        [...drafts.keys()].some((gun) => draftOf(key, gun) !== undefined),
      ),
  };
}
