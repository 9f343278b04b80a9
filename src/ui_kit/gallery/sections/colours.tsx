import { useState } from 'react';
import { appStore, type LightEntry } from '../../../store';
import { ColorSwatchButton, LightColorModeSelector } from '../../colour/colour_widgets';
import { Row, type Section } from '../section';

const effect = (color_type: LightEntry['color_type'], color_value: number) =>
  ({ has_color: true, color_type, color_value }) as LightEntry;
const effects = [effect('炫彩', 0xffffff), effect('单色', 0x5a31f4), effect('单色', 0xffffff)];

function Content() {
  const { light } = appStore.getCurrentDevice();
  light.data[light.lightType] = effects[1];
  const [colour, setColour] = useState(0x74ebd5);
  return (
    <>
      <Row title="ColorSwatchButton">
        {[colour, 0xff3355, 0xffffff, 0x000000].map((shown) => (
          <ColorSwatchButton key={shown} color={shown} onChange={setColour} />
        ))}
      </Row>
      <Row title="LightColorModeSelector: all colours, one, white, disabled">
        {effects.map((record) => (
          <LightColorModeSelector key={record.color_type + record.color_value} currentLightData={record} />
        ))}
        <LightColorModeSelector currentLightData={effects[0]} disabled />
      </Row>
    </>
  );
}

export default { title: 'Colours', ground: 'light', Content } satisfies Section;
