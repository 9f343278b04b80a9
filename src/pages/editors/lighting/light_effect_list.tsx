import { useEffect, useState } from 'react';
import { LocalStorageUtil, WebLoaclKey } from '../../../common';
import { getStrings } from '../../../JSON';
import { appStore, type WJ } from '../../../store';
import { EffectControls } from './effect_controls';
import { orderEffects } from './effect_order';
import { IotRequiredDialog } from './iot_required_dialog';

/** The driver service draws them and streams them to the keyboard. */
const streamedEffects = ['LightMusicFollow2', 'LightScreenColor'];
const hint = '音乐律动和光影只能在IOT模式下运行';

const isOutOfReach = (effect: string) => !appStore.isUseIotSDK && streamedEffects.includes(effect);

/** The effects of the light under the keys. */
export function LightEffectList() {
  const [isServiceOffered, setServiceOffered] = useState(false);
  const device = appStore.getCurrentDevice();
  useEffect(() => leaveStreamedEffect(device), [device]);

  function choose(effect: string) {
    if (isOutOfReach(effect)) setServiceOffered(true);
    else appStore.getCurrentDevice().light.lightType = effect;
  }
  return (
    <>
      <EffectControls
        type="light"
        effects={orderEffects(Object.keys(device.light.data))}
        textKeyOf={(effect) => effect}
        onChoose={choose}
        hint={appStore.isUseIotSDK ? undefined : getStrings()[hint] || hint}
      />
      {isServiceOffered && (
        <IotRequiredDialog onClose={() => setServiceOffered(false)} onTurnOnIot={turnOnService} />
      )}
    </>
  );
}

/** Without the service such an effect stands still, so the keyboard gets one that it can show by itself. */
function leaveStreamedEffect({ light, deviceType }: WJ) {
  const first = deviceType.lightLayout?.types[0];
  if (first && isOutOfReach(light.lightType)) light.lightType = first.type;
}

/** The page decides at its start how it reaches the devices. */
function turnOnService() {
  if (appStore.getCurrentDevice().deviceType.isBoot) return;
  LocalStorageUtil.setLocalStorage(WebLoaclKey.IOTSwitch, true);
  location.reload();
}
