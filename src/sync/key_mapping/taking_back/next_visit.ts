import { type KeyEdit, replacesLayer } from '../../../store';
import { tellFailure } from '../../tell_user';
import { createUnfinished } from '../../unfinished';
import { isOfKeyLayer, wishesIn } from '../key_edits';
import type { BegunChange, KeyMapping } from '../key_mapping';
import type { KeyPart } from '../key_parts';
import { withWishes } from '../layer/with_wishes';
import { toldFnLayer, toldLayer } from '../reading/layers_in_parts';
import { partsOfKeyLayer, readParts } from '../reading/read_keys';
import {
  beforeBegunChange,
  changeBetween,
  fateOf,
  fnLayersOf,
  keepBegunChange,
  takeUpBegunChange,
} from '../writing/begun_change';

/** What the user still wants when the device or its page goes, with what the keyboard held of just that. */
interface Unfinished extends Pick<KeyMapping, 'begunWrites' | 'prev按键层索引'> {
  changes: BegunChange[];
  /** Minutes since 1970 */
  time: number;
  /** What the user has chosen and not been shown yet. */
  当前按键层: number;
}

const left = createUnfinished<Unfinished>('keys', ({ changes }) => changes.length > 0);

/** On short visits nobody comes to look who plays the macros in them. */
const leftSlots = createUnfinished<number[]>('macro slots', () => false);

export function keepUnfinished(mapping: KeyMapping): void {
  const { all: touched } = mapping.touchedSlots;
  leftSlots.keep(mapping.dev.deviceType, touched.length > 0 ? touched : undefined);
  keepBegunChange(mapping);
  const { wj, dev, begunWrites, prev按键层索引 } = mapping;
  // A configuration is not finished: the user was told that it did not arrive, or has gone.
  const edits = wj.waitingKeyEdits.filter((edit) => edit.type !== '切换设备' && !replacesLayer(edit));
  const changes = [edits.filter(isOfKeyLayer), edits.filter((edit) => !isOfKeyLayer(edit))].flatMap(
    (ofLayer) => (ofLayer.length > 0 ? { ...wantedBy(mapping, ofLayer), edits: ofLayer } : []),
  );
  const 当前按键层 = wj.waitingKeyEdits.some(replacesLayer) ? prev按键层索引 : wj.KB改键设置.当前按键层;
  const isNothing =
    changes.length === 0 &&
    begunWrites.cells.length + begunWrites.modes.length === 0 &&
    当前按键层 === prev按键层索引;
  const unfinished = { begunWrites, prev按键层索引, changes, time: minutesNow(), 当前按键层 };
  left.keep(dev.deviceType, isNothing ? undefined : unfinished);
}

function wantedBy(mapping: KeyMapping, edits: readonly KeyEdit[]): BegunChange {
  const isTheirs = (change: BegunChange | undefined) => change?.edits?.some((edit) => edits.includes(edit));
  // By now the keyboard holds a part of it, or it has waited since an earlier visit.
  const known = [mapping.begun, ...mapping.changesOfLastVisit].find(isTheirs);
  return known ?? (isOfKeyLayer(edits[0]!) ? wantedOfKeys : wantedOfFnKeys)(mapping, edits);
}

function wantedOfKeys(mapping: KeyMapping, edits: readonly KeyEdit[]): BegunChange {
  const { dev, prev按键层索引: profile } = mapping;
  const told = beforeBegunChange(mapping, toldLayer(mapping, profile));
  return changeBetween([told, withWishes(told, wishesIn(mapping, edits), dev)], { profile });
}

function wantedOfFnKeys(mapping: KeyMapping, edits: readonly KeyEdit[]): BegunChange {
  const wishes = edits.flatMap((edit) => edit.wishes);
  const { profile, fnSys = 'win' } = wishes[0]!;
  return changeBetween(fnLayersOf(mapping, { profile, fnSys }, wishes), { profile, fnSys });
}

export function takeUpUnfinished(mapping: KeyMapping): void {
  const { wj, dev } = mapping;
  takeUpBegunChange(mapping);
  mapping.touchedSlots.takeUp(leftSlots.of(dev.deviceType) ?? []);
  const unfinished = left.of(dev.deviceType);
  if (!unfinished) return;
  const { changes, time, 当前按键层, ...known } = unfinished;
  Object.assign(mapping, known);
  wj.KB改键设置.当前按键层 = 当前按键层;
  if (!changes.every(({ firstActions }) => firstActions || isOfLastMinutes(time))) {
    tellFailure('写入失败', wj);
    return;
  }
  wj.waitingKeyEdits = changes.flatMap(({ edits = [] }) => edits);
  mapping.changesOfLastVisit = changes;
}

/** An edit from before the keyboard had told its keys stands only as long as its user still waits for it. */
const isOfLastMinutes = (time: number): boolean => minutesNow() - time < 10;
const minutesNow = () => Math.floor(Date.now() / 60_000);

/** Before edits of a key layer or an Fn layer go out: what waited since an earlier visit may not be meant any more. */
export async function settleLastVisit(mapping: KeyMapping, isFn = false): Promise<void> {
  const change = mapping.changesOfLastVisit.find(({ fnSys }) => !!fnSys === isFn);
  if (!change) return;
  if (fateOf(mapping, change) === 'finish') {
    const { edits = [] } = change;
    const fate = fateOf(mapping, change, await tell(mapping, change));
    if (fate === 'finish' && !isFn) mapping.begun = change;
    if (fate !== 'finish') mapping.endEdits(edits, fate === 'elsewhere');
    if (fate === 'elsewhere') tellFailure('写入失败', mapping.wj);
  }
  mapping.changesOfLastVisit = mapping.changesOfLastVisit.filter((other) => other !== change);
}

/** What the change concerns, and by the first actions of all keys whether this is the same keyboard. */
async function tell(mapping: KeyMapping, { profile, fnSys, after, firstActions }: BegunChange) {
  const isNeeded = (part: KeyPart) =>
    part.of === 'keys'
      ? (part.sonProfile === 0 && firstActions) || after.some(({ actions }) => actions[part.sonProfile])
      : after.some(({ mode }) => mode);
  const parts = fnSys
    ? [{ of: 'fn' as const, profile, fnSys }]
    : partsOfKeyLayer(mapping, profile).filter(isNeeded);
  if (!(await readParts(mapping, parts))) throw new Error('The keyboard does not tell its keys.');
  return fnSys ? toldFnLayer(mapping, { profile, fnSys }) : toldLayer(mapping, profile);
}
