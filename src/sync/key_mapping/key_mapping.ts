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
import type { KeyLayer, LayerChange } from './layer/key_layer';
import { MacroSlots } from './macro_slots';

/** The pieces in which a keyboard tells what its keys do. */
export type KeyPart =
  | { of: 'keys'; profile: number; sonProfile: number }
  | { of: 'modes'; profile: number }
  | { of: 'fn'; profile: number; fnSys: HostSystem };

export type FnPlace = Pick<Extract<KeyPart, { of: 'fn' }>, 'profile' | 'fnSys'>;

/** The keys of one layer, in the form of the pages. */
export interface ShownKeys {
  profile: number;
  remaps: KeyConfig[];
  travels: KeyTravelSetting[];
  pairs: KeyPair[];
}

/** What an edit makes of a layer, from its first packet on. It stays until it has arrived whole, or is taken back. */
export interface BegunChange extends LayerChange {
  /** Nothing when an earlier visit has begun them. */
  edits?: readonly KeyEdit[];
  /** The page that has begun them, by the time of its start. */
  page: number;
  profile: number;
  /** Of an Fn layer. */
  fnSys?: HostSystem;
  /** What all keys did before, on the first sub-layer; nothing where that was not known. */
  firstActions?: KeyConfig[] | undefined;
  /** By a configuration. Half of one does more harm than half an edit: it is taken back where an edit is finished. */
  isWhole?: boolean;
}

/** Edits of an earlier visit, with what they were to make of what the keyboard held then. */
export interface WaitingEdits {
  edits: readonly KeyEdit[];
  change: BegunChange;
}

const mostVainQuestions = 3;

const nameOf = (part: KeyPart) => Object.values(part).join(' ');

/** What is known of the keys of one attached keyboard. Every operation on them works on this. */
export class KeyMapping {
  readonly 支持磁轴设置标志: boolean;
  readonly maxMacro = macroSlotCount;

  /** Of each part a mere picture, until this very keyboard has told or taken it. */
  本地存储的按键信息: KeyConfigCache;
  private readonly knownParts = new Set<string>();
  private readonly toldParts = new Set<string>();
  private readonly vainQuestions = new Map<string, number>();
  /** Profiles of whose pictures nothing but the first actions and forms of keys is true. The rest fills a gap. */
  private readonly outlines = new Set<number>();
  /** The picture is its own, from before it was out of sight. */
  isPictureItsOwn = false;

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

  readonly macroSlots = new MacroSlots();

  /** From the first packet of a change until it has arrived whole, or was taken back. */
  begun: BegunChange | undefined;

  /** What the keyboard has told or taken of single keys of layers that it has not told whole yet, by profile. */
  readonly singleKeys = new Map<number, KeyLayer>();
  /** Of the key layer and of the Fn layer, until it is clear whether they still stand. */
  waitingEdits: WaitingEdits[] = [];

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
    const 磁轴 = this.本地存储的按键信息.磁轴.filter(({ profile }) => !this.isOutline(profile));
    storeKeyConfigCache(this.dev.deviceType.id, { ...this.本地存储的按键信息, 磁轴 });
  }

  isOutline = (profile: number): boolean => this.outlines.has(profile);

  /** The layers stand in for what the keyboard has yet to tell. Pages show nothing of them until that has ended. */
  keepOutline(profile: number, layers: Partial<KeyConfigCache>): void {
    this.outlines.add(profile);
    this.keepPicture(layers);
  }

  /** The rest was told, or the keyboard keeps it to itself: then what stands in for it has to do. */
  endOutline(profile: number): void {
    this.outlines.delete(profile);
    this.keepPicture({});
  }

  /** Keeps what the keyboard has told or taken. */
  ___存储按键信息(configs: CachedLayer[], 磁轴: CachedModes[], fnConfigs: CachedFnLayer[]): void {
    this.keepPicture({ configs, 磁轴, fnConfigs });
    const parts: KeyPart[] = [
      ...configs.map(({ profile, sonProfile }) => ({ of: 'keys' as const, profile, sonProfile })),
      ...磁轴.map(({ profile }) => ({ of: 'modes' as const, profile })),
      ...fnConfigs.map(({ profile, fnSys }) => ({ of: 'fn' as const, profile, fnSys })),
    ];
    for (const name of parts.map(nameOf)) {
      this.knownParts.add(name);
      this.toldParts.add(name);
    }
  }

  isKnown = (part: KeyPart): boolean => this.knownParts.has(nameOf(part));

  /** To be called before a write: when it breaks off, the keyboard may hold something else. */
  doubt(part: KeyPart): void {
    this.knownParts.delete(nameOf(part));
    if (part.of !== 'fn') this.singleKeys.delete(part.profile);
  }

  /** Everything is to be read again. */
  forget(): void {
    const [wasTold, before] = [this.toldParts.size > 0, this.本地存储的按键信息];
    this.singleKeys.clear();
    this.macroSlots.forget();
    this.knownParts.clear();
    this.toldParts.clear();
    this.vainQuestions.clear();
    this.outlines.clear();
    this.layerInUse = undefined;
    this.hasToldProfile = false;
    this.本地存储的按键信息 = loadKeyConfigCache(this.dev.deviceType.id);
    // After a reset there is another one, or after a look at another keyboard of the model.
    const isSame = deepEqual(this.本地存储的按键信息, before);
    this.isPictureItsOwn = isSame && (wasTold || this.isPictureItsOwn);
  }

  countVainQuestion(part: KeyPart): void {
    this.vainQuestions.set(nameOf(part), (this.vainQuestions.get(nameOf(part)) ?? 0) + 1);
  }

  /** The part was known and is in doubt now. The keyboard will tell it again, however long that takes. */
  isOwed = (part: KeyPart): boolean => this.toldParts.has(nameOf(part)) && !this.isKnown(part);

  /** The keyboard was asked for the part again and again, and has never told it. It may not have it. */
  isMissing = (part: KeyPart): boolean =>
    !this.toldParts.has(nameOf(part)) && (this.vainQuestions.get(nameOf(part)) ?? 0) >= mostVainQuestions;

  endEdits(edits: readonly KeyEdit[], hasFailed = false): void {
    endKeyEdits(this.wj, edits, hasFailed);
  }

  ___getAllMacroIDList(): number[] {
    const { configs, fnConfigs } = this.本地存储的按键信息;
    return macroSlotsIn([...configs, ...fnConfigs]);
  }

  /** Without the slots of the layer that is about to be replaced. */
  ___getOtherCpMacroIDList(layer: number, isFn: boolean, fnSys = this.prevFn系统): number[] {
    const { configs, fnConfigs } = this.本地存储的按键信息;
    return macroSlotsIn([
      ...configs.filter(({ profile }) => isFn || profile !== layer),
      ...fnConfigs.filter((other) => !isFn || other.profile !== layer || other.fnSys !== fnSys),
    ]);
  }
}
