import { bootModeHidFilters } from '../catalogue';
import { LocalStorageUtil, WebLoaclKey } from '../common';
import type { DeviceRecord } from './device_records';

export interface DevicePlace {
  vid: number;
  pid: number;
  /** The driver service's device path; empty where nobody knows it. */
  address: string;
}

/** A device that was sent new firmware and has not come back with it yet. */
export interface BegunUpgrade extends DevicePlace {
  /** Its model id. A device in its boot loader cannot tell it any more. */
  id: number;
  /** Missing until it has been found. */
  bootLoader?: DevicePlace;
  /** Addresses of what was attached before the boot loader of its USB part was to come, and so cannot be that. */
  listedBefore?: string[];
}

/**
 * Upgrades that have begun and not ended well. They outlive the page, so that a device whose cable was pulled is known
 * by its name tomorrow.
 */
export const begunUpgrades = {
  all: (): BegunUpgrade[] => {
    const stored = LocalStorageUtil.getLocalStorage<BegunUpgrade[]>(WebLoaclKey.BEGUN_UPGRADES);
    // A damaged entry would keep every device from its edits.
    return Array.isArray(stored) ? stored.filter(Boolean) : [];
  },

  /** The upgrade that left a device in its boot loader, where it is known. */
  of: ({ devAddr }: Pick<Partial<DeviceRecord>, 'devAddr'>): BegunUpgrade | undefined =>
    begunUpgrades
      .all()
      .find(({ address, bootLoader }) => devAddr === address || devAddr === bootLoader?.address),

  begin(upgrade: BegunUpgrade): void {
    const { address, bootLoader } = upgrade;
    const places = [address, bootLoader?.address].filter(Boolean);
    const isOther = (other: BegunUpgrade) =>
      !places.includes(other.address) && !places.includes(other.bootLoader?.address);
    store([upgrade, ...begunUpgrades.all().filter(isOther)]);
  },

  noteBootLoader(upgraded: string, bootLoader: DevicePlace): void {
    store(
      begunUpgrades
        .all()
        .map((upgrade) => (upgrade.address === upgraded ? { ...upgrade, bootLoader } : upgrade)),
    );
  },

  /**
   * A boot loader has come. Where none was left at that port it is the one with its USB ids whose device is away, as
   * long as only one can be meant. A page that ended too soon has noted no such ids: then no other device may be away.
   */
  findAgain(found: DevicePlace, isAway: (upgrade: BegunUpgrade) => boolean): void {
    if (begunUpgrades.of({ devAddr: found.address })) return;
    const all = begunUpgrades.all();
    const hasIds = (place?: Pick<DevicePlace, 'vid' | 'pid'>) =>
      place?.vid === found.vid && place.pid === found.pid;
    const away = all.filter(isAway);
    const isBootLoader = bootModeHidFilters.some(hasIds);
    const isOnlyOneAway = ({ bootLoader, listedBefore }: BegunUpgrade) =>
      isBootLoader && !bootLoader && away.length === 1 && listedBefore?.includes(found.address) === false;
    const [meant, another] = away.filter(
      (upgrade) => hasIds(upgrade) || hasIds(upgrade.bootLoader) || isOnlyOneAway(upgrade),
    );
    if (!meant || another) return;
    // The boot loader of a wireless part comes under the ids of the device. That of the other part tells no address.
    const moved = hasIds(meant)
      ? { ...meant, address: found.address }
      : { ...meant, address: '', bootLoader: found };
    store(all.map((upgrade) => (upgrade === meant ? moved : upgrade)));
  },

  /** The device is back. */
  end({ id, devAddr }: Pick<DeviceRecord, 'id' | 'devAddr'>): void {
    const all = begunUpgrades.all();
    const left = all.filter((upgrade) => (upgrade.address ? upgrade.address !== devAddr : upgrade.id !== id));
    if (left.length < all.length) store(left);
  },
};

/** A full storage must not keep a device from its firmware: its user can name the model himself. */
function store(upgrades: BegunUpgrade[]): void {
  if (upgrades.length > 0) LocalStorageUtil.rememberInLocalStorage(WebLoaclKey.BEGUN_UPGRADES, upgrades);
  else LocalStorageUtil.removeLocalStorage(WebLoaclKey.BEGUN_UPGRADES);
}
