/*
 * Chooses the picture for a page and turns every outcome into an element that can be rendered.
 * Lighting pages look up the layout by device id, while the other kinds leave it to their
 * resolvers to read the store.
 */
import type { ReactElement } from 'react';
import { getKeyLayoutByDeviceId } from '../../catalogue';
import { reportFault } from '../../common';
import { appStore } from '../../store';
import { KeyboardSkeleton } from './keyboard_skeleton';
import { PageVariantKind } from './page_variant_kind';
import {
  resolveCalibrationVariant,
  resolveFirmwareUpgradeVariant,
  resolveKeyMappingVariant,
  resolveLightVariant,
} from './variant_resolvers';

/**
 * Called through this object, so a member replaced here takes effect at the next lookup.
 */
export const KeyLayoutLookup = { getKeyLayoutByDeviceId };

/** The picture of the current keyboard for a page; never fails. */
export async function resolvePageVariant(kind: PageVariantKind): Promise<ReactElement> {
  try {
    // The await has to stand inside the try: a promise returned as it is would reject past the
    // catch.
    return (await resolve(kind)) ?? <KeyboardSkeleton />;
  } catch (error) {
    reportFault(error);
    return <KeyboardSkeleton />;
  }
}

function resolve(kind: PageVariantKind) {
  switch (kind) {
    case PageVariantKind.LightEffects:
    case PageVariantKind.LightCustomization: {
      const deviceId = appStore.getCurrentDeviceId();
      const picture = kind === PageVariantKind.LightEffects ? 'LightSettings' : 'LightCustomization';
      // Without a device the layout stays undefined, and the lighting loader then takes
      // KeyLayout.Unknown.
      const layout = deviceId ? KeyLayoutLookup.getKeyLayoutByDeviceId(deviceId) : undefined;
      return resolveLightVariant(picture, layout);
    }
    case PageVariantKind.FirmwareUpgrade:
      return resolveFirmwareUpgradeVariant();
    case PageVariantKind.Calibration:
      return resolveCalibrationVariant();
    // KeyboardSettings and FnSettings both end here and share the key mapping picture.
    default:
      return resolveKeyMappingVariant();
  }
}
