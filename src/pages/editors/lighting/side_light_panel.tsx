import { getStrings } from '../../../JSON';
import { EffectControls } from '../../../page_parts';
import { appStore } from '../../../store';

/** The strip shows them in its own way, under names of its own. */
const renamedEffects = ['LightWave', 'LightSnake', 'LightOff', 'LightAlwaysOn', 'LightBreath', 'LightNeon'];
const hint = '音乐律动只能在IOT模式下运行';

/** The effects of the strip at the side. */
export function SideLightPanel() {
  const { sideLight } = appStore.getCurrentDevice();
  return (
    <EffectControls
      type="sideLight"
      effects={Object.keys(sideLight.data)}
      textKeyOf={(effect) => (renamedEffects.includes(effect) ? `side${effect}` : effect)}
      hint={appStore.isUseIotSDK ? undefined : getStrings()[hint] || hint}
    />
  );
}
