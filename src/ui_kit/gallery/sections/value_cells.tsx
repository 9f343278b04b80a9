/*
 * Puts sample cells on show in three titled rows: travel values, switch types and the labels of
 * binding slots. Its one piece of state is the index of the switch cell that looks pressed. A
 * click on a switch cell stores that cell's index, and the next render passes `press` as true to
 * it alone.
 */
import { useState } from 'react';
import { HoldLabelCell, SnapKeySlotCell, TapLabelCell } from '../../value_cells/label_cells';
import { SwitchTypeCell } from '../../value_cells/switch_type_cell';
import {
  LiftCustomValueCell,
  LiftMaxValueCell,
  PressCustomValueCell,
  PressMaxValueCell,
} from '../../value_cells/travel_value_cell';
import { sampleTexts } from '../samples';
import { Row, type Section } from '../section';

function Content() {
  // An index into the two types below: 0 at first, so 高特 starts pressed, and 1 after a click on
  // the other.
  const [current, setCurrent] = useState(0);
  return (
    <>
      <Row title="Travel values">
        <PressCustomValueCell text="0.50mm" />
        <PressMaxValueCell text="3.3mm" />
        <LiftMaxValueCell text="3.3mm" />
        <LiftCustomValueCell text="0.50mm" />
      </Row>
      <Row title="Switch types; one without a colour is black">
        {['高特', 'unknown'].map((type, index) => (
          <SwitchTypeCell
            key={type}
            type={type}
            displayText={index ? sampleTexts().short : type}
            number={String(index + 1)}
            press={current === index}
            onClick={() => setCurrent(index)}
          />
        ))}
      </Row>
      <Row title="Labels of binding slots">
        <HoldLabelCell />
        <TapLabelCell />
        <SnapKeySlotCell slot={1} />
        <SnapKeySlotCell slot={2} />
      </Row>
    </>
  );
}

export default { title: 'Value and label cells', ground: 'light', Content } satisfies Section;
