/*
 * Displays number fields with three states behind them. The plain and the disabled stepper share
 * count, so the disabled one follows the first, and the three inputs share minutes, so an edit in
 * one shows in all.
 */
import { useState } from 'react';
import { IntegerInput } from '../../inputs/integer_input';
import { IntegerStepper } from '../../inputs/integer_stepper';
import { sampleTexts } from '../samples';
import { Row, type Section } from '../section';

function Content() {
  const [count, setCount] = useState(1);
  // Starts within the stepper's range of 50 to 52000 and on a multiple of its step: 1600 is 32
  // times 50.
  const [dpi, setDpi] = useState(1600);
  // The start value of 30 fits the second input, which is limited to 1 to 60.
  const [minutes, setMinutes] = useState(30);
  return (
    <>
      <Row title="IntegerStepper: plain, ranged with steps of 50, disabled">
        <IntegerStepper name="Count" value={count} onChange={setCount} />
        <IntegerStepper
          name="Count"
          value={dpi}
          onChange={setDpi}
          range={{ min: 50, max: 52000 }}
          step={50}
        />
        <IntegerStepper name="Count" value={count} onChange={setCount} disabled />
      </Row>
      <Row title="IntegerInput: plain, narrow, with a unit">
        <IntegerInput value={minutes} onChange={setMinutes} />
        <IntegerInput value={minutes} onChange={setMinutes} min={1} max={60} width="240px" />
        <IntegerInput value={minutes} onChange={setMinutes} width="240px" unit={sampleTexts().short} />
      </Row>
    </>
  );
}

export default { title: 'Number fields', ground: 'light', Content } satisfies Section;
