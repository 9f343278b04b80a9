import { getStrings } from '../../../JSON';
import { EffectControls, OfOneDevice, orderEffects } from '../../../page_parts';
import { appStore } from '../../../store';
import { PlainButton, TabbedPageLayout, useFrameRefresh } from '../../../ui_kit';
import { MousePicture } from '../picture/mouse_picture';
import { SwitchRow } from '../setting_card';
import './mouse_light.css';

const hint = '音乐律动和光影只能在IOT模式下运行';
const followingEffects = ['LightMusicFollow2', 'LightScreenColor'];

export function MouseLight() {
  useFrameRefresh();
  const strings = getStrings();
  const { light, deviceType } = appStore.getCurrentDevice();
  const effects = orderEffects(Object.keys(light.data));
  const needsService = !appStore.isUseIotSDK && effects.some((effect) => followingEffects.includes(effect));
  return (
    <div className="mouse-light">
      <div className="mouse-light-picture">
        <MousePicture layout={deviceType.mouseLayout} configs={[]} />
        <PlainButton
          w={160}
          h={35}
          text={strings.读取设备配置}
          disabled={!appStore.isDeviceConnected}
          onClick={() => appStore.读取设备配置()}
        />
      </div>
      <TabbedPageLayout tabs={[{ key: 'light', title: strings.灯光 }]} currentTab="light" overflow="hidden">
        <div className="mouse-light-controls">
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
              textKeyOf={(effect) => effect}
              hint={needsService ? strings[hint] || hint : undefined}
            />
          </OfOneDevice>
        </div>
      </TabbedPageLayout>
    </div>
  );
}
