import type { KeyConfig, KeyIdentity, MagnetismMode } from '../../devices';
import type { KeyEdit } from '../../store';
import { findKey } from '../key_cache/key_config_cache';
import { isMixOf } from '../key_cache/mix_of_layers';
import { tellFailure } from '../tell_user';
import { createUnfinished } from '../unfinished';
import { writeChanges } from './bring_keys';
import { HeldFnLayer } from './held_fn_layer';
import { HeldLayer } from './held_layer';
import type { FormerLayer, KeyMapping, KeyPart } from './key_mapping';
import { onLayer } from './on_layer';
import { fnLayerRecord, partsOfKeyLayer, readParts, subLayerRecord } from './read_keys';

const left = createUnfinished<FormerLayer>('former layer');

function keep(mapping: KeyMapping, former: FormerLayer | undefined): void {
  const { edits: _, ...lasting } = former ?? {};
  left.keep(mapping.dev.deviceType, former && (lasting as FormerLayer));
}

/**
 * To be called before the first packet. Half a configuration does more harm than half an edit, so what stood before it
 * outlives the page in any case.
 */
export function rememberFormer(
  mapping: KeyMapping,
  edits: readonly KeyEdit[],
  layer: Omit<FormerLayer, 'edits' | 'page'>,
): void {
  const { former } = mapping;
  const isTriedAgain = former?.edits?.some((edit) => edits.includes(edit));
  // By now the layer is new in part.
  const { subLayers, modes, told } = isTriedAgain ? former! : layer;
  const held = { subLayers: [...subLayers], modes, ...(told && { told }) };
  mapping.former = { ...layer, ...held, edits, page: performance.timeOrigin };
  if (!layer.keys) keep(mapping, mapping.former);
}

export function forgetFormer(mapping: KeyMapping): void {
  mapping.former = undefined;
  keep(mapping, undefined);
}

export const takeUpFormer = (mapping: KeyMapping): void => {
  mapping.former = left.of(mapping.dev.deviceType);
};

/** The device or the page goes before it was brought back. */
export function keepOwedFormer(mapping: KeyMapping): void {
  if (isFormerOwed(mapping)) keep(mapping, mapping.former);
}

/** The changes have ended, or their page has, and the keyboard may hold a part of them. */
export const isFormerOwed = ({ former, wj }: KeyMapping): boolean =>
  former !== undefined && !former.edits?.some((edit) => wj.waitingKeyEdits.includes(edit));

/** Rejects when the keyboard does not take it. */
export async function bringBackFormer(mapping: KeyMapping): Promise<void> {
  const { former } = mapping;
  if (!former) return;
  if (!former.edits && !(await isOfThisKeyboard(mapping, former))) {
    // It goes on waiting for its own.
    mapping.former = undefined;
    return;
  }
  const write = former.fnSys ? writeFnLayer : former.keys ? writeKeys : writeKeyLayer;
  if (!(await write(mapping, former))) throw new Error('The keyboard does not take its former keys back.');
  forgetFormer(mapping);
  if (former.page !== performance.timeOrigin) tellFailure('写入失败', mapping.wj);
}

async function isOfThisKeyboard(
  mapping: KeyMapping,
  { profile, fnSys, subLayers, wanted }: FormerLayer,
): Promise<boolean> {
  const part: KeyPart = fnSys ? { of: 'fn', profile, fnSys } : { of: 'keys', profile, sonProfile: 0 };
  if (!(await readParts(mapping, [part]))) throw new Error('The keyboard does not tell what its keys do.');
  const record = fnSys ? fnLayerRecord(mapping, profile, fnSys) : subLayerRecord(mapping, profile, 0);
  return isMixOf(record?.configs ?? [], subLayers[0] ?? [], wanted);
}

async function writeFnLayer(
  mapping: KeyMapping,
  { profile, fnSys, subLayers }: FormerLayer,
): Promise<boolean> {
  const held = new HeldFnLayer(mapping, { profile, fnSys: fnSys! });
  await held.writeAll(subLayers[0]!);
  held.keep();
  return !held.failure;
}

/** Those that hold something else by now. On another layer they are left as they are: the user has gone on. */
async function writeKeys(
  mapping: KeyMapping,
  { profile, subLayers, modes, keys = [], told }: FormerLayer,
): Promise<boolean> {
  if (profile !== mapping.prev按键层索引) return true;
  if (!(await readParts(mapping, partsOfKeyLayer(mapping, profile))))
    throw new Error('The keyboard does not tell what its keys do.');
  const held = new HeldLayer(mapping, profile);
  await held.endBegunWrites();
  const isTold = (key: KeyIdentity) => !told || findKey(told, key) !== undefined;
  const wanted = {
    remaps: [...held.subLayers[0]!.filter((config) => !isTold(config)), ...subLayers[0]!.filter(isTold)],
    modes: held.modes.map((mode) => {
      const old = findKey(modes, mode);
      return old ? withActions(old, subLayers) : mode;
    }),
  };
  await writeChanges(held, wanted, [{ type: '恢复按键', keys }]);
  held.keep();
  return !held.failure;
}

const actionCounts: Partial<Record<MagnetismMode['option'], number>> = {
  dks: 4,
  mt: 2,
  tgl_hold: 1,
  tgl_dots: 1,
};

function withActions(mode: MagnetismMode, subLayers: readonly KeyConfig[][]): MagnetismMode {
  const count = actionCounts[mode.option];
  if (!count) return mode;
  const { original, index } = mode;
  const actions = subLayers
    .slice(0, count)
    .map((configs) => findKey(configs, mode) ?? ({ type: 'forbidden', original, index } as const));
  return { ...mode, configs: actions };
}

/** Magnetic values reach the layer in use alone. */
function writeKeyLayer(mapping: KeyMapping, former: FormerLayer): Promise<boolean> {
  const { profile } = former;
  const write = async () => {
    const held = new HeldLayer(mapping, profile);
    await held.writeWhole(former);
    held.keep();
    return !held.failure;
  };
  const isInUse = mapping.isProfileKnown && profile === mapping.prev按键层索引;
  return isInUse || !mapping.支持磁轴设置标志 ? write() : onLayer(mapping, profile, write);
}
