/*
 * Shows four colour swatches that share one state, so a colour picked in any of them appears in
 * the first while the rest stay fixed.
 */
import { useState } from 'react';
import { ColorSwatchButton } from '../../colour/color_swatch_button';
import { Row, type Section } from '../section';

function Content() {
  const [colour, setColour] = useState(0x74ebd5);
  return (
    <Row title="ColorSwatchButton">
      {[colour, 0xff3355, 0xffffff, 0x000000].map((shown) => (
        <ColorSwatchButton key={shown} color={shown} onChange={setColour} />
      ))}
    </Row>
  );
}

export default { title: 'Colours', ground: 'light', Content } satisfies Section;
