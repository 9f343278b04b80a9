import { useState } from 'react';
import { appStore, type LightEntry } from '../../../store';
import { ColorSwatchButton, LightColorModeSelector } from '../../colour/colour_widgets';
import { Row, type Section } from '../section';

const effect = (color_type: LightEntry['color_type'], color_value: number) =>
  ({ has_color: true, color_type, color_value }) as LightEntry;

function Content() {
  const { light, sideLight } = appStore.getCurrentDevice();
  light.data[light.lightType] ??= effect('单色', 0x5a31f4);
  sideLight.data[sideLight.lightType] ??= effect('单色', 0xffffff);
  const [colour, setColour] = useState(0x74ebd5);
  return (
    <>
      <Row title="ColorSwatchButton">
        {[colour, 0xff3355, 0xffffff, 0x000000].map((shown) => (
          <ColorSwatchButton key={shown} color={shown} onChange={setColour} />
        ))}
      </Row>
      <Row title="LightColorModeSelector: main light, side light, disabled">
        <LightColorModeSelector currentLightData={light.data[light.lightType]} />
        <LightColorModeSelector currentLightData={sideLight.data[sideLight.lightType]} type="sideLight" />
        <LightColorModeSelector currentLightData={effect('炫彩', 0)} disabled />
      </Row>
    </>
  );
}

export default { title: 'Colours', ground: 'light', Content } satisfies Section;
