import type { KeyConfig, KeyIdentity, MagnetismMode } from '../../devices';
import type { KeyEdit } from '../../store';
import { subLayersOf } from '../key_cache/default_cache';
import { findKey, withoutKeys } from '../key_cache/key_config_cache';
import { fewKeys, type HeldLayer, isAdvanced, withoutTravels } from './held_layer';
import type { KeyMapping } from './key_mapping';
import { identifyAll, pageModes, pageRemaps, partnerOf } from './page_keys';
import { keysNamedBy } from './user_changes';
import type { WantedLayer } from './wanted_layer';

const ordinaryTypes: readonly KeyConfig['type'][] = [
  'combo',
  'forbidden',
  'ConfigFunction',
  'ConfigMacro',
  'ConfigMouse',
];
/** On boards without magnetic switches a pair is made of remaps, and its number must be free on the whole layer. */
const isOrdinary = (config: KeyConfig | undefined) => !config || ordinaryTypes.includes(config.type);

/** The keys of an edit, on a layer of which `held` has a mere picture. */
export class FewKeys {
  /** Those of which the keyboard has told what they do. */
  told: KeyIdentity[] = [];
  /** Those that the keyboard has told to be what they seemed, before they become something else. */
  reformed: MagnetismMode[] = [];
  private readonly keys: KeyIdentity[];
  private readonly remapped: KeyIdentity[];
  private readonly restored: KeyIdentity[];
  private readonly adjusted: KeyIdentity[];
  private readonly wanted: WantedLayer;

  constructor(
    private readonly mapping: KeyMapping,
    private readonly held: HeldLayer,
    edits: readonly KeyEdit[],
  ) {
    const named = (...types: KeyEdit['type'][]) => identifyAll([...new Set(keysNamedBy(edits, ...types))]);
    this.keys = named();
    this.remapped = named('改键');
    this.restored = named('恢复按键');
    this.adjusted = named('磁轴修改');
    this.wanted = {
      remaps: pageRemaps(mapping),
      modes: mapping.支持磁轴设置标志 ? pageModes(mapping) : [],
    };
  }

  /** False when one of them concerns other keys as well. */
  areOrdinary(): boolean {
    const { keys, mapping } = this;
    const isAlone = (mode: MagnetismMode | undefined) =>
      mode !== undefined && (mode.option !== 'snap' || findKey(keys, partnerOf(mode)) !== undefined);
    const hasForms = (key: KeyIdentity) =>
      !mapping.支持磁轴设置标志 || !this.getsNewForm(key) || this.modesOf(key).every(isAlone);
    return (
      keys.length <= fewKeys && keys.every((key) => hasForms(key) && this.configsOf(key).every(isOrdinary))
    );
  }

  newRemaps(): KeyConfig[] {
    return this.wanted.remaps.filter((config) => findKey(this.remapped, config));
  }

  /**
   * Asks for what the edit would overwrite unseen. False when the keyboard does not tell it, or holds something that
   * the user did not see.
   */
  async learn(): Promise<boolean> {
    if (!(await this.haveSeenForms()) || !(await this.learnFunctions())) return false;
    this.forgetMerePictures();
    return true;
  }

  /** What the pages want of these keys. All others stay as they are, and so does what the edit does not change. */
  wantedAlone(): WantedLayer {
    const { held, wanted, keys, remapped, told } = this;
    // A key that is freed of a pair keeps its remap.
    const isFreed = (key: KeyIdentity) => !this.isOrGetsAdvanced(key) && findKey(wanted.remaps, key);
    const changed = [...remapped, ...told.filter((key) => !isFreed(key))];
    return {
      remaps: [
        ...withoutKeys(held.subLayers[0]!, changed),
        ...wanted.remaps.filter((config) => findKey(changed, config)),
      ],
      modes: held.modes.map((mode) => (findKey(keys, mode) && findKey(wanted.modes, mode)) ?? mode),
    };
  }

  private async haveSeenForms(): Promise<boolean> {
    const { held, wanted, mapping } = this;
    this.reformed = held.modes.flatMap((mode) => {
      if (!findKey(this.keys, mode) || !this.getsNewForm(mode)) return [];
      const getsTravels = findKey(this.restored, mode) && !isAdvanced(findKey(wanted.modes, mode));
      // All others keep theirs, whatever these are.
      return getsTravels ? mode : withoutTravels(mode);
    });
    return this.reformed.length === 0 || mapping.dev.holdsForms(this.reformed);
  }

  private async learnFunctions(): Promise<boolean> {
    const { held, mapping } = this;
    this.told = this.keys.filter(this.getsNewFunction);
    for (const subLayer of subLayersOf(mapping.dev)) {
      const unknown = subLayer === 0 ? this.told : this.told.filter(this.isOrGetsAdvanced);
      if (unknown.length === 0) continue;
      const [firstActions] = held.subLayers;
      const told = await mapping.dev.getKeyConfig(held.profile, subLayer, firstActions, unknown);
      if (!told?.every(isOrdinary)) return false;
      held.subLayers[subLayer] = [...withoutKeys(held.subLayers[subLayer]!, unknown), ...told];
    }
    return true;
  }

  /** Who sets a key to what he sees there means it, though the keyboard may hold something else. */
  private forgetMerePictures(): void {
    const { held, wanted, adjusted, remapped, told } = this;
    held.subLayers[0] = withoutKeys(held.subLayers[0]!, withoutKeys(remapped, told));
    held.modes = held.modes.map((mode) => {
      const isConfirmed = findKey(adjusted, mode) && isSameMode(mode, findKey(wanted.modes, mode));
      return isConfirmed ? withoutTravels(mode) : mode;
    });
  }

  private modesOf = (key: KeyIdentity) => [this.held.modeOf(key), findKey(this.wanted.modes, key)] as const;
  private configsOf = (key: KeyIdentity) => [this.held.recordOf(key), findKey(this.wanted.remaps, key)];
  private isOrGetsAdvanced = (key: KeyIdentity) => this.modesOf(key).some(isAdvanced);
  private getsNewFunction = (key: KeyIdentity) =>
    this.isOrGetsAdvanced(key) ||
    findKey(this.restored, key) !== undefined ||
    (findKey(this.remapped, key) !== undefined && !findKey(this.wanted.remaps, key));
  private getsNewForm = (key: KeyIdentity) => {
    const [old, mode] = this.modesOf(key);
    const isSame = old?.option === mode?.option && old?.fire === mode?.fire;
    return !isSame || this.isOrGetsAdvanced(key) || findKey(this.restored, key) !== undefined;
  };
}

const isSameMode = (a: MagnetismMode, b: MagnetismMode | undefined) =>
  formAndValues.every((field) => a[field] === b?.[field]);

const formAndValues = [
  ...(['option', 'fire', 'travel', 'liftTravel', 'deadZoneTravel', 'topDeadZoneTravel'] as const),
  ...(['firePressTravel', 'fireLiftTravel', '轴体'] as const),
];
