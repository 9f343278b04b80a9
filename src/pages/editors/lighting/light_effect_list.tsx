/*
 * Offers the current device's light effects and keeps one flag of its own: whether the IOT dialog
 * is open. The controls raise it when an effect needs the service.
 */
import { useEffect, useState } from 'react';
import { getStrings } from '../../../JSON';
import { EffectControls, orderEffects } from '../../../page_parts';
import { appStore } from '../../../store';

import { IotRequiredDialog } from './iot_required_dialog';

/**
 * Both the key of the translation and the text shown when there is none.
 */
const hint = '音乐律动和光影只能在IOT模式下运行';

/** The effects of the light under the keys. */
export function LightEffectList() {
  const [isServiceOffered, setServiceOffered] = useState(false);
  const device = appStore.getCurrentDevice();
  // Runs after the first render and again only when the store gives another device object.
  useEffect(() => appStore.leaveStreamedLightEffect(device), [device]);

  return (
    <>
      <EffectControls
        type="light"
        effects={orderEffects(Object.keys(device.light.data))}
        textKeyOf={(effect) => effect}
        onServiceNeeded={() => setServiceOffered(true)}
        hint={appStore.isUseIotSDK ? undefined : getStrings()[hint] || hint}
      />
      {isServiceOffered && (
        <IotRequiredDialog
          onClose={() => setServiceOffered(false)}
          onTurnOnIot={() => void appStore.switchDevicePath(true)}
        />
      )}
    </>
  );
}
