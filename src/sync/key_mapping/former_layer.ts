import { KeyActionCodec, type KeyConfig, type KeyIdentity } from '../../devices';
import type { KeyEdit } from '../../store';
import { findKey } from '../key_cache/key_config_cache';
import { tellFailure } from '../tell_user';
import { createUnfinished } from '../unfinished';
import { HeldFnLayer } from './held_fn_layer';
import { HeldLayer } from './held_layer';
import type { FormerLayer, KeyMapping, KeyPart } from './key_mapping';
import { onLayer } from './on_layer';
import { fnLayerRecord, readParts, subLayerRecord } from './read_keys';

const left = createUnfinished<FormerLayer>('configuration');

/** To be called before the first packet. A write that broke off is tried again, over a layer that is new in part. */
export function rememberFormer(
  mapping: KeyMapping,
  edits: readonly KeyEdit[],
  layer: Omit<FormerLayer, 'edit' | 'page'>,
): void {
  const edit = edits.find(({ type }) => type === '配置修改' || type === 'fn配置修改')!;
  if (mapping.former?.edit === edit) return;
  const former = structuredClone({ ...layer, page: performance.timeOrigin });
  left.keep(mapping.dev.deviceType, former);
  mapping.former = { ...former, edit };
}

export function forgetFormer(mapping: KeyMapping): void {
  mapping.former = undefined;
  left.keep(mapping.dev.deviceType, undefined);
}

export function takeUpFormer(mapping: KeyMapping): void {
  mapping.former = left.of(mapping.dev.deviceType);
}

/** A configuration has ended, or its page has, and the keyboard may hold a part of it. */
export const isFormerOwed = ({ former, wj }: KeyMapping): boolean =>
  former !== undefined && !(former.edit && wj.waitingKeyEdits.includes(former.edit));

/** Rejects when the keyboard does not take it. */
export async function bringBackFormer(mapping: KeyMapping): Promise<void> {
  const { former } = mapping;
  if (!former) return;
  if (!former.edit && !(await isOfThisKeyboard(mapping, former))) {
    // It goes on waiting for its own.
    mapping.former = undefined;
    return;
  }
  const write = former.fnSys ? writeFnLayer : writeKeyLayer;
  if (!(await write(mapping, former))) throw new Error('The keyboard does not take its former keys back.');
  forgetFormer(mapping);
  if (former.page !== performance.timeOrigin) tellFailure('写入失败', mapping.wj);
}

/** Another one of its model may stand in its place: its keys are neither those before nor those to come. */
async function isOfThisKeyboard(
  mapping: KeyMapping,
  { profile, fnSys, subLayers, wanted }: FormerLayer,
): Promise<boolean> {
  const part: KeyPart = fnSys ? { of: 'fn', profile, fnSys } : { of: 'keys', profile, sonProfile: 0 };
  if (!(await readParts(mapping, [part]))) throw new Error('The keyboard does not tell what its keys do.');
  const record = fnSys ? fnLayerRecord(mapping, profile, fnSys) : subLayerRecord(mapping, profile, 0);
  const told = record?.configs ?? [];
  const before = subLayers[0] ?? [];
  return [...told, ...before, ...wanted].every((key) =>
    [before, wanted].some((configs) => cellOf(configs, key) === cellOf(told, key)),
  );
}

function cellOf(configs: readonly KeyConfig[], key: KeyIdentity): string {
  const config = findKey(configs, key);
  if (!config || KeyActionCodec.isOwnAction(config)) return 'its own';
  return config.type === 'ConfigMacro' ? 'a macro' : String(KeyActionCodec.configToMatrix(config));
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
