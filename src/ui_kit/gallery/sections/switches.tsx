/*
 * Displays switches, radio buttons and two grids. The first two switches mirror one state, the
 * radio group keeps the index of its choice, and the disabled samples have fixed values. Both
 * grids get the same children, which makes their layouts easy to compare.
 */
import { useState } from 'react';
import { MacroGrid } from '../../switches/macro_grid';
import { OnOffSwitch } from '../../switches/on_off_switch';
import { RadioButton } from '../../switches/radio_button';
import { TileGrid } from '../../switches/tile_grid';
import { sampleTexts } from '../samples';
import { Row, type Section } from '../section';

function Content() {
  // The second switch shows the opposite and inverts what it reports: while this is true it shows
  // off, and turning it on stores false, so both switches flip together.
  const [on, setOn] = useState(true);
  // Index into the three texts of the group; the scaled and the disabled button stand apart from
  // it.
  const [choice, setChoice] = useState(0);
  const texts = sampleTexts();
  // Fourteen plain tiles. React elements are immutable descriptions, so one array can be rendered
  // in both grids.
  const cells = Array.from({ length: 14 }, (_, index) => (
    // biome-ignore lint/suspicious/noArrayIndexKey: a fixed row of samples
    <div key={index} style={{ background: '#D8D8D8', borderRadius: 6, height: 40 }} />
  ));
  return (
    <>
      <Row title="OnOffSwitch: on, off, disabled">
        <OnOffSwitch name="Sample" value={on} onChange={setOn} style={{ marginLeft: 0 }} />
        <OnOffSwitch
          name="Sample"
          value={!on}
          onChange={(value) => setOn(!value)}
          style={{ marginLeft: 0 }}
        />
        <OnOffSwitch name="Sample" value disabled onChange={setOn} style={{ marginLeft: 0 }} />
        <OnOffSwitch name="Sample" value={false} disabled onChange={setOn} style={{ marginLeft: 0 }} />
      </Row>
      <Row title="RadioButton: a group, scaled, disabled">
        {[texts.short, texts.confirm, '未选择按键'].map((text, index) => (
          <RadioButton
            key={text}
            text={text}
            isSelected={choice === index}
            onClick={() => setChoice(index)}
          />
        ))}
        <RadioButton text={texts.cancel} Scale={1.4} isSelected />
        <RadioButton text={texts.cancel} disabled />
      </Row>
      <Row title="MacroGrid and TileGrid">
        <div style={{ width: 480, height: 150 }}>
          <MacroGrid>{cells}</MacroGrid>
        </div>
        <div style={{ width: 480, height: 150 }}>
          <TileGrid>{cells}</TileGrid>
        </div>
      </Row>
    </>
  );
}

export default { title: 'Switches and grids', ground: 'light', Content } satisfies Section;
