import { deepEqual } from '../../common';
import {
  type HostSystem,
  type KeyboardDevice,
  type KeyConfig,
  type KeyIdentity,
  type KeyPair,
  type KeyTravelSetting,
  macroSlotCount,
} from '../../devices';
import type { KeyEdit, WJ } from '../../store';
import { endKeyEdits } from '../end_key_edits';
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
import { KeyParts } from './key_parts';
import type { KeyState, LayerChange } from './layer/key_layer';
import { TouchedSlots } from './touched_slots';

/** The keys of one layer, in the form of the pages. */
export interface ShownKeys {
  profile: number;
  remaps: KeyConfig[];
  travels: KeyTravelSetting[];
  pairs: KeyPair[];
}

/** A key layer; with a system, an Fn layer. */
export interface LayerPlace {
  profile: number;
  fnSys?: HostSystem | undefined;
}

/** What a write makes of a layer, from its first packet until all has arrived. The keyboard may hold a part of it. */
export interface BegunChange extends LayerChange, LayerPlace {
  /** Nothing when an earlier visit has begun them. */
  edits?: readonly KeyEdit[];
  /** The page that has begun them, by the time of its start; nothing when the user knows that they have failed. */
  page?: number | undefined;
  /** A packet of it may have left. Otherwise it only waits. */
  isSent?: true;
  /** What the last try has met, where it was not the first. */
  met?: KeyState[];
  /** What all keys did before, on the first sub-layer; nothing where that was not known. */
  firstActions?: KeyConfig[] | undefined;
  /** By a configuration. Half of one does more harm than half an edit, so the next visit does not finish it. */
  isWhole?: boolean;
}

/** What is known of the keys of one attached keyboard. Every operation on them works on this. */
export class KeyMapping {
  readonly 支持磁轴设置标志: boolean;
  readonly maxMacro = macroSlotCount;

  /** Of each part a mere picture, until this very keyboard has told or taken it. */
  本地存储的按键信息: KeyConfigCache;
  readonly parts = new KeyParts();

  /** The layer whose keys the pages show; they choose another one by changing `当前按键层`. */
  prev按键层索引 = 0;
  prevFn层索引 = 0;
  prevFn系统: HostSystem = 'win';
  /** Where the keyboard was when it was last asked or led to a layer; nothing where it has not told. */
  layerInUse: number | undefined;
  /** On this visit. Not every keyboard can. */
  hasToldProfile = false;
  /** Since then it may have gone on to another one. It is asked with the next pass, or before a write that concerns it. */
  hasProfileNews = false;

  /** What was last laid before the user. */
  shown: ShownKeys | undefined;
  /** What was written in part: cells of the sub-layers, magnetic values of the layer in use. */
  begunWrites: {
    cells: (KeyIdentity & { profile: number; subLayer: number })[];
    modes: KeyIdentity[];
  } = { cells: [], modes: [] };

  readonly touchedSlots = new TouchedSlots();

  /** From the first packet of a change until it has arrived whole, or was taken back. */
  begun: BegunChange | undefined;

  /** What the keyboard has not taken back. */
  leftOver: BegunChange | undefined;

  /** What still waits of it, of a key layer and of an Fn layer, until it is clear whether that is still meant. */
  changesOfLastVisit: BegunChange[] = [];

  readonly failedEnds = new FailedTries();
  readonly failedLayerSwitches = new FailedTries();

  constructor(
    readonly dev: KeyboardDevice,
    readonly wj: WJ,
  ) {
    const { type, magnetism } = dev.deviceType;
    this.支持磁轴设置标志 = type === 'keyboard' && Boolean(magnetism);
    this.本地存储的按键信息 = loadKeyConfigCache(dev.deviceType.id);
  }

  /** Keeps a picture of what the keyboard may do. */
  keepPicture(layers: Partial<KeyConfigCache>): void {
    this.本地存储的按键信息 = mergeKeyConfigCache(this.本地存储的按键信息, layers);
    // The next visit would take an outline for a whole picture.
    const 磁轴 = this.本地存储的按键信息.磁轴.filter(({ profile }) => !this.parts.isOutlined(profile));
    storeKeyConfigCache(this.dev.deviceType.id, { ...this.本地存储的按键信息, 磁轴 });
  }

  /** Keeps what the keyboard has told or taken. */
  ___存储按键信息(configs: CachedLayer[], 磁轴: CachedModes[], fnConfigs: CachedFnLayer[]): void {
    this.keepPicture({ configs, 磁轴, fnConfigs });
    for (const { profile, sonProfile } of configs) this.parts.noteAnswer({ of: 'keys', profile, sonProfile });
    for (const { profile } of 磁轴) this.parts.noteAnswer({ of: 'modes', profile });
    for (const { profile, fnSys } of fnConfigs) this.parts.noteAnswer({ of: 'fn', profile, fnSys });
  }

  /** Everything is to be read again. */
  forget(): void {
    const before = this.本地存储的按键信息;
    this.本地存储的按键信息 = loadKeyConfigCache(this.dev.deviceType.id);
    this.parts.noteGap(deepEqual(this.本地存储的按键信息, before));
    this.touchedSlots.forget();
    this.layerInUse = undefined;
    this.hasToldProfile = false;
  }

  endEdits(edits: readonly KeyEdit[], hasFailed = false): void {
    endKeyEdits(this.wj, edits, hasFailed);
  }

  ___getAllMacroIDList(): number[] {
    const { configs, fnConfigs } = this.本地存储的按键信息;
    return macroSlotsIn([...configs, ...fnConfigs]);
  }

  /** Without the slots of the layer that is about to change. */
  ___getOtherCpMacroIDList(
    layer: number,
    isFn: boolean,
    fnSys = this.prevFn系统,
    { configs, fnConfigs }: Pick<KeyConfigCache, 'configs' | 'fnConfigs'> = this.本地存储的按键信息,
  ): number[] {
    return macroSlotsIn([
      ...configs.filter(({ profile }) => isFn || profile !== layer),
      ...fnConfigs.filter((other) => !isFn || other.profile !== layer || other.fnSys !== fnSys),
    ]);
  }
}
