import { reportFault } from '../../common';
import type { KeyConfig, MagnetismMode } from '../../devices';
import { type VendorMessage, vendorMessages } from '../../driver_link';
import type { KeyEdit } from '../../store';
import { FailedTries } from '../failed_tries';
import { startHostLight, stopHostLight } from '../host_light';
import type { SyncTask } from '../sync_task';
import { tellFailure } from '../tell_user';
import { applyConfiguration, applyFnConfiguration } from './apply_configuration';
import { bringMagneticKeys, remapKeys, restoreKey } from './bring_keys';
import { remapFnKey, restoreFnKey } from './fn_keys';
import { KeyMapping } from './key_mapping';
import {
  loadFnLayer,
  loadKeyLayer,
  readFnLayer,
  readKeyLayer,
  showFnLayer,
  showKeyLayer,
} from './load_layers';
import { pageModes, pageRemaps } from './page_keys';
import { followProfileKey, readKeyboard, setClock, showOtherDevice } from './read_keyboard';
import { followPageToFnLayer, followPageToKeyLayer } from './switch_layers';

/**
 * Keeps the keys in step: what the keyboard stores, what the pages show, and the cache of the model. All three
 * agree after every operation, also when the keyboard refused a part of it.
 */
export class KeyMappingSyncer extends KeyMapping implements SyncTask {
  readonly servesKeyEdits = true;
  private readonly failedEdits = new FailedTries();

  async writeToAppState(): Promise<void> {
    await readKeyboard(this);
    vendorMessages.unsubscribe(this.___vendorSubscribe);
    vendorMessages.subscribe(this.___vendorSubscribe);
  }

  readonly ___vendorSubscribe = async ({ type }: VendorMessage): Promise<void> => {
    if (type === '切配置') await followProfileKey(this);
  };

  startDate(): Promise<void> {
    return setClock(this);
  }

  async writeToDevice(): Promise<void> {
    await this.___check当前按键层索引变化();
    await this.___checkFn层索引变化();
    const edit = this.wj.按键修改动作;
    if (!edit) return;
    this.takenEdit = edit;
    const isDone = await this.tryTo(edit);
    this.takenEdit = undefined;
    // One that was posted meanwhile has its turn in the next pass.
    if (isDone && this.wj.按键修改动作 === edit) this.wj.按键修改动作 = undefined;
    await startHostLight(this.wj);
  }

  /** False when the next pass has to try again. */
  private async tryTo(edit: KeyEdit): Promise<boolean> {
    try {
      await stopHostLight(this.wj);
      await this.perform(edit);
      return true;
    } catch (fault) {
      reportFault(fault);
      const isLast = this.failedEdits.isLast(edit, this.wj);
      if (isLast) await this.giveUp(edit);
      return isLast;
    }
  }

  private async perform({ type, keys }: KeyEdit): Promise<void> {
    switch (type) {
      case '切换设备':
        return showOtherDevice(this);
      case '改键':
        return this.___check当前层改键信息变化(keys);
      case 'fn键':
        return this.___check当前层Fn改键信息变化(keys);
      case '磁轴修改':
        return this.___check当前层磁轴按键变化(keys);
      case 'snap':
        return this.___check当前层磁轴按键变化(keys, 'snap');
      case '恢复按键':
        return keys.length === 1 ? this.___单按键恢复按键(keys) : this.___check当前层磁轴按键变化(keys);
      case '恢复fn键':
        return this.___恢复fn按键(keys);
      case '配置修改':
        return this.___配置修改();
      case 'fn配置修改':
        return this.___fn配置修改();
    }
  }

  /** The keyboard did not take the edit in many passes: the pages show again what it holds, a part of it perhaps. */
  private async giveUp({ type }: KeyEdit): Promise<void> {
    tellFailure(type === '切换设备' ? '加载失败' : '写入失败');
    const { 当前按键层, 当前Fn按键层 } = this.wj.KB改键设置;
    try {
      if (当前按键层 === this.prev按键层索引) await readKeyLayer(this, 当前按键层);
      await readFnLayer(this, 当前Fn按键层);
    } catch (fault) {
      reportFault(fault);
    }
    showKeyLayer(this, 当前按键层);
    showFnLayer(this, 当前Fn按键层);
  }

  ___check当前按键层索引变化(): Promise<void> {
    return followPageToKeyLayer(this);
  }
  ___checkFn层索引变化(): Promise<void> {
    return followPageToFnLayer(this);
  }
  ___获取所有按键信息(layer: number): Promise<void> {
    return loadKeyLayer(this, layer);
  }
  ___获取所有Fn改键信息(layer: number): Promise<void> {
    return loadFnLayer(this, layer);
  }

  ___获取当前的UI修改后的按键信息(): KeyConfig[] | undefined {
    return pageRemaps(this);
  }
  ___获取当前的UI修改后的磁轴信息(): MagnetismMode[] {
    return pageModes(this);
  }

  ___check当前层改键信息变化(keys: string[]): Promise<void> {
    return remapKeys(this, keys);
  }
  ___单按键恢复按键(keys: string[]): Promise<void> {
    return restoreKey(this, keys);
  }
  ___check当前层磁轴按键变化(keys: string[], kind?: 'snap'): Promise<void> {
    return bringMagneticKeys(this, keys, kind);
  }
  ___check当前层Fn改键信息变化(keys: string[]): Promise<void> {
    return remapFnKey(this, keys);
  }
  ___恢复fn按键(keys: string[]): Promise<void> {
    return restoreFnKey(this, keys);
  }
  ___配置修改(): Promise<void> {
    return applyConfiguration(this);
  }
  ___fn配置修改(): Promise<void> {
    return applyFnConfiguration(this);
  }
}
