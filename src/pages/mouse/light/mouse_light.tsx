/*
 * Shows the lighting page of a mouse, with its picture, a switch for the light and the controls of
 * its effects. The effects are the keys of the current device's light.data, put in order by
 * orderEffects, so the list follows the device.
 */
import { getStrings } from '../../../JSON';
import { EffectControls, OfOneDevice, orderEffects } from '../../../page_parts';
import { appStore } from '../../../store';
import { useFrameRefresh } from '../../../ui_kit';
import { PictureColumn } from '../picture/picture_column';
import { SwitchRow } from '../setting_card';
import { TabStrip } from '../tab_strip';
import './mouse_light.css';

/**
 * Both the key of the translation and the text shown when there is none.
 */
const hint = '音乐律动和光影只能在IOT模式下运行';
const followingEffects = ['LightMusicFollow2', 'LightScreenColor'];

export function MouseLight() {
  useFrameRefresh();
  const { light } = appStore.getCurrentDevice();
  const effects = orderEffects(Object.keys(light.data));
  // The hint is due only when the SDK is not in use and the device has at least one of the two
  // following effects.
  const needsService = !appStore.isUseIotSDK && effects.some((effect) => followingEffects.includes(effect));
  return (
    <div className="mouse-page">
      <PictureColumn configs={[]} />
      <section className="setting-card mouse-light">
        <TabStrip tabs={['灯光']} current="灯光" />
        <SwitchRow
          text="灯光开关"
          value={light.openLight}
          onChange={(isOn) => {
            light.openLight = isOn;
          }}
        />
        <OfOneDevice>
          <EffectControls
            type="light"
            effects={effects}
            width={720}
            mostZoom={1}
            isLeftAligned
            textKeyOf={(effect) => effect}
            hint={needsService ? getStrings()[hint] || hint : undefined}
          />
        </OfOneDevice>
      </section>
    </div>
  );
}
