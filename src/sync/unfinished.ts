import { LocalStorageUtil } from '../common';
import type { DeviceRecord } from '../driver_link';
import { isAttached, lastingKey } from './sync_entries';
import { copyUnfinished, unfinishedPrefix } from './unfinished_on_disk';

type Device = Partial<DeviceRecord>;

const placeOf = (device: Device) => unfinishedPrefix + lastingKey(device);

/** To be raised when what is kept changes in a way that a version of the program from before or after would misread. */
const presentForm = 4;

interface Kept {
  form: typeof presentForm;
  /** By name. */
  works: Record<string, unknown>;
  sum: number;
}

/** Who finishes a work relies on every part of it, so one that was damaged counts for nothing. */
function sumOf(works: unknown): number {
  const text = JSON.stringify(works);
  let sum = 0;
  for (let at = 0; at < text.length; at += 1) sum = (Math.imul(sum, 31) + text.charCodeAt(at)) | 0;
  return sum;
}

function keptAt(place: string): Kept['works'] {
  const kept = LocalStorageUtil.getLocalStorage<Partial<Kept>>(place);
  return kept?.form === presentForm && kept.works && kept.sum === sumOf(kept.works) ? kept.works : {};
}

/** What the storage has no room for, by place. */
const unkept = new Map<string, Kept['works']>();

function put(place: string, works: Kept['works']): void {
  const kept: Kept = { form: presentForm, works, sum: sumOf(works) };
  if (LocalStorageUtil.rememberInLocalStorage(place, kept)) unkept.delete(place);
  else {
    // What was kept before is no longer meant.
    LocalStorageUtil.removeLocalStorage(place);
    unkept.set(place, works);
  }
  copyUnfinished();
}

function drop(place: string): void {
  LocalStorageUtil.removeLocalStorage(place);
  unkept.delete(place);
  copyUnfinished();
}

const allOf = (device: Device) => keptAt(placeOf(device));

/** By name: whether the user waits for something of it. */
const areOfUser = new Map<string, (value: unknown) => boolean>();
const areWaitedFor = (works: Kept['works']): boolean =>
  Object.entries(works).some(([name, value]) => areOfUser.get(name)?.(value));

/**
 * What was begun on a device, or is still wanted of it, when its cable is pulled or its page ends. The next visit of
 * that device takes it up, whichever page it comes to.
 */
export function createUnfinished<Value extends object>(
  name: string,
  isOfUser: (value: Value) => boolean = () => true,
) {
  areOfUser.set(name, isOfUser as (value: unknown) => boolean);
  function keep(device: Device, value: Value | undefined): void {
    const left = unkept.get(placeOf(device));
    const { [name]: before, ...others } = left ?? allOf(device);
    const isSame = JSON.stringify(before) === JSON.stringify(value);
    // What has found no room is tried again.
    if (isSame && !(left && value)) return;
    const works = value ? { ...others, [name]: value } : others;
    if (Object.keys(works).length > 0) put(placeOf(device), works);
    else dropUnfinished(device);
  }
  return {
    of: (device: Device) => allOf(device)[name] as Value | undefined,
    /** In place of what was kept before; nothing when all is done. */
    keep,
  };
}

/**
 * Drops what could not be kept of a device that leaves, and gives whether its user still waits for something of it: the
 * next visit will know nothing of that.
 */
export function dropUnkept(device: Device): boolean {
  const place = placeOf(device);
  const isWaitedFor = areWaitedFor(unkept.get(place) ?? {});
  unkept.delete(place);
  return isWaitedFor;
}

export const hasUnfinished = (device: Device): boolean => localStorage.getItem(placeOf(device)) !== null;

/** Somebody else uses the device now. */
export const dropUnfinished = (device: Device): void => drop(placeOf(device));

/** What the storage has of places where devices of this model were, unless one is still there. */
export const placesLeft = (of: string, { id }: Device, isStillThere = isAttached): string[] =>
  Array.from({ length: localStorage.length }, (_, at) => localStorage.key(at) ?? '').filter(
    (place) => place.startsWith(`${of}${id}_`) && !isStillThere(place.slice(of.length)),
  );

/**
 * Drops what was meant for devices of this model that have left their ports, and gives whether their user still waits
 * for something of it. One of them may stand here now, but nothing says which.
 */
export function dropLeftElsewhere(device: Device): boolean {
  const left = placesLeft(unfinishedPrefix, device);
  const isWaitedFor = left.some((place) => areWaitedFor(keptAt(place)));
  for (const place of left) drop(place);
  return isWaitedFor;
}
