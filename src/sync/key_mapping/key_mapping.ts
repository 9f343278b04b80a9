import { type HostSystem, type KeyboardDevice, macroSlotCount } from '../../devices';
import type { KeyEdit, WJ } from '../../store';
import { FailedTries } from '../failed_tries';
import {
  type CachedFnLayer,
  type CachedLayer,
  type CachedModes,
  type KeyConfigCache,
  loadKeyConfigCache,
  mergeKeyConfigCache,
  storeKeyConfigCache,
} from '../key_cache/key_config_cache';
import { macroSlotsIn } from '../key_cache/macro_slots';

/** What is known of the keys of one attached keyboard. Every operation on them works on this. */
export class KeyMapping {
  readonly 支持磁轴设置标志: boolean;
  readonly maxMacro = macroSlotCount;

  本地存储的按键信息: KeyConfigCache;
  /** The layer whose keys the pages show; they choose another one by changing `当前按键层`. */
  prev按键层索引 = 0;
  prevFn层索引 = 0;
  prevFn系统: HostSystem = 'win';

  /** The keyboard has told which layer it works on. */
  isProfileKnown = false;
  /** False while a part of the shown layer could not be read, and is shown as if no key were changed. */
  isKeyLayerWhole = false;
  /** The edit that is being performed; the pages may post another one meanwhile. */
  takenEdit: KeyEdit | undefined;

  readonly failedLayerSwitches = new FailedTries();
  readonly failedFnLayerSwitches = new FailedTries();

  constructor(
    readonly dev: KeyboardDevice,
    readonly wj: WJ,
  ) {
    const { type, magnetism } = dev.deviceType;
    this.支持磁轴设置标志 = type === 'keyboard' && Boolean(magnetism);
    this.本地存储的按键信息 = loadKeyConfigCache(dev.deviceType.id);
  }

  ___存储按键信息(configs: CachedLayer[], 磁轴: CachedModes[], fnConfigs: CachedFnLayer[]): void {
    if (configs.length + 磁轴.length + fnConfigs.length === 0) return;
    this.本地存储的按键信息 = mergeKeyConfigCache(this.本地存储的按键信息, { configs, 磁轴, fnConfigs });
    storeKeyConfigCache(this.dev.deviceType.id, this.本地存储的按键信息);
  }

  /**
   * To be called before a part of the cache is overtaken by a write. It counts again when it is kept after that, or
   * read anew.
   */
  doubtSubLayer(profile: number, sonProfile: number): void {
    const isMeant = (layer: CachedLayer) => layer.profile === profile && layer.sonProfile === sonProfile;
    this.___存储按键信息(doubted(this.本地存储的按键信息.configs, isMeant), [], []);
  }

  doubtModes(profile: number): void {
    const isMeant = (layer: CachedModes) => layer.profile === profile;
    this.___存储按键信息([], doubted(this.本地存储的按键信息.磁轴, isMeant), []);
  }

  doubtFnLayer(profile: number, system: HostSystem): void {
    const isMeant = (layer: CachedFnLayer) => layer.profile === profile && layer.fnSys === system;
    this.___存储按键信息([], [], doubted(this.本地存储的按键信息.fnConfigs, isMeant));
  }

  ___getAllMacroIDList(): number[] {
    const { configs, fnConfigs } = this.本地存储的按键信息;
    return macroSlotsIn([...configs, ...fnConfigs]);
  }

  /** Without the slots of the layer that is about to be replaced. */
  ___getOtherCpMacroIDList(layer: number, isFn: boolean): number[] {
    const { configs, fnConfigs } = this.本地存储的按键信息;
    const system = this.wj.KB改键设置.当前Fn系统;
    return macroSlotsIn([
      ...configs.filter(({ profile }) => isFn || profile !== layer),
      ...fnConfigs.filter(({ profile, fnSys }) => !isFn || profile !== layer || fnSys !== system),
    ]);
  }
}

/** The records that have to be marked; one that is doubted already is left out. */
const doubted = <Item extends CachedLayer | CachedModes>(
  records: Item[],
  isMeant: (record: Item) => boolean,
) =>
  records
    .filter((record) => !record.isUnsure && isMeant(record))
    .map((record) => ({ ...record, isUnsure: true as const }));
