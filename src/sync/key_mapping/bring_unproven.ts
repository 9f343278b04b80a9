import type { KeyConfig, KeyIdentity, MagnetismMode } from '../../devices';
import { keyIdOf } from '../../keys';
import type { KeyEdit } from '../../store';
import { findKey } from '../key_cache/key_config_cache';
import { beginNextPass } from '../next_pass';
import { fewKeys, HeldLayer, isAdvanced } from './held_layer';
import type { KeyMapping } from './key_mapping';
import { identifyAll, pageModes, pageRemaps } from './page_keys';
import { cachedModes, isPictured, partsOfKeyLayer, subLayerRecord } from './read_keys';
import { keysNamedBy } from './user_changes';
import { loneHalves } from './wanted_layer';

/**
 * Brings remaps and travels of a few ordinary keys to a layer that is still unread: to read it may take ten seconds,
 * and nothing else of it goes out. False when there is more to it, or the keyboard refuses: then it has to be read.
 */
export async function bringUnproven(mapping: KeyMapping, edits: readonly KeyEdit[]): Promise<boolean> {
  const { prev按键层索引: profile, begunWrites } = mapping;
  const parts = partsOfKeyLayer(mapping, profile);
  const unread = parts.filter((part) => !mapping.isKnown(part));
  const isCutOff =
    mapping.cutOff || mapping.former || begunWrites.cells.length + begunWrites.modes.length > 0;
  if (unread.length === 0 || unread.some(mapping.isOwed) || isCutOff || !isPictured(mapping, parts))
    return false;

  const held = new HeldLayer(mapping, profile);
  const changes = ordinaryChanges(mapping, held, edits);
  if (!changes) return false;
  for (const config of changes.remaps) if (!(await held.writeKey(config))) return false;
  for (const mode of changes.modes) if (!(await held.writeMode(mode, heldBefore(held, mode)))) return false;

  held.keep();
  for (const part of unread) mapping.unlearn(part);
  const remaps = edits.filter(({ type }) => type === '改键');
  mapping.unproven.push(...remaps.map((edit) => ({ profile, edit })));
  mapping.endEdits(edits);
  return true;
}

/** Nothing when one of them may concern more than its own key. */
function ordinaryChanges(mapping: KeyMapping, held: HeldLayer, edits: readonly KeyEdit[]) {
  if (edits.some(({ type }) => type !== '改键' && type !== '磁轴修改')) return undefined;
  const wanted = {
    remaps: pageRemaps(mapping),
    modes: mapping.支持磁轴设置标志 ? pageModes(mapping) : [],
  };
  const isOrdinary = (key: KeyIdentity) => {
    const configs = [held.recordOf(key), findKey(wanted.remaps, key)];
    const [old, mode] = [held.modeOf(key), findKey(wanted.modes, key)];
    const isPlain = old?.option === 'normal' && mode?.option === 'normal' && old.fire === mode.fire;
    return (
      configs.every((config) => !config || ordinaryTypes.includes(config.type)) &&
      (isPlain || !mapping.支持磁轴设置标志)
    );
  };
  const keysOf = (type: KeyEdit['type']) => identifyAll([...new Set(keysNamedBy(edits, type))]);
  const [remapped, adjusted] = [keysOf('改键'), keysOf('磁轴修改')];
  const keys = [...remapped, ...adjusted];
  const remaps = remapped.flatMap((key) => findKey(wanted.remaps, key) ?? []);
  if (keys.length > fewKeys || remaps.length < remapped.length || !keys.every(isOrdinary)) return undefined;
  return { remaps, modes: adjusted.flatMap((key) => findKey(wanted.modes, key) ?? []) };
}

const ordinaryTypes: readonly KeyConfig['type'][] = ['combo', 'forbidden', 'ConfigFunction', 'ConfigMouse'];

/** Who sets a key to what he sees there means it, though the keyboard may hold something else. */
function heldBefore(held: HeldLayer, mode: MagnetismMode): MagnetismMode | undefined {
  const old = held.modeOf(mode);
  if (!old || valueFields.some((field) => old[field] !== mode[field])) return old;
  const { travel: _, liftTravel: __, ...others } = old;
  return others;
}

const valueFields = [
  ...(['travel', 'liftTravel', 'deadZoneTravel', 'topDeadZoneTravel'] as const),
  ...(['firePressTravel', 'fireLiftTravel', '轴体'] as const),
];

/**
 * The current layer is known now. Where a key turns out to have been an advanced one, or half of a pair, there is
 * more to do for its remap.
 */
export function proveRemaps(mapping: KeyMapping): void {
  const { prev按键层索引: current, wj } = mapping;
  const edits = mapping.unproven.filter(({ profile }) => profile === current).map(({ edit }) => edit);
  if (edits.length === 0) return;
  mapping.unproven = mapping.unproven.filter(({ profile }) => profile !== current);

  const modes = cachedModes(mapping, current);
  const advanced = keysNamedBy(edits).filter((key) =>
    identifyAll([key]).some((identity) => isAdvanced(findKey(modes, identity))),
  );
  const partners = loneHalves(subLayerRecord(mapping, current, 0)?.configs ?? []).flatMap(
    (half) => keyIdOf(half) ?? [],
  );
  const keys = [...new Set([...advanced, ...partners])];
  if (keys.length === 0) return;
  wj.waitingKeyEdits = [...wj.waitingKeyEdits, { type: '改键', keys }];
  beginNextPass();
}
