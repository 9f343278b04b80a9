/*
 * Shows the light effects variant of the picture for the current device's id.
 */
import { PageVariantKind, usePageVariant } from '../../../figma组件_Keybord_unsafe';
import { appStore } from '../../../store';

export function KeyboardPicture() {
  return (
    <div className="lighting-picture">
      {usePageVariant(PageVariantKind.LightEffects, appStore.getCurrentDeviceId())}
    </div>
  );
}
