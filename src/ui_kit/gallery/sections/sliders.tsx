/*
 * Displays the sliders for travel, dead zones, rapid trigger and stability, along with a press
 * test picture. The samples share a few states, so related sliders move together: travel also
 * drives the trigger slider, and the dead zone feeds the travel sliders. Values are stored as
 * numbers and turned into text just before they are passed on. The switch in the first row sets
 * isApart, which changes both the travel sliders and their labels.
 */
import { type ReactNode, useState } from 'react';
import { getStrings } from '../../../JSON';
import { artCellFactory } from '../../art/art_cells';
import { createTypedWidget } from '../../art/typed_widget';
import { releaseOnly, useArtCell, useDivRef } from '../../art/use_art_cell';
import { FlexBox } from '../../layout/flex_box';
import { pressTestArtTable } from '../../sliders/press_test_art';
import { QuantizedSlider } from '../../sliders/quantized_slider';
import { travelSliders, ValueSlider, VerticalTravelSlider } from '../../sliders/travel_sliders';
import { OnOffSwitch } from '../../switches/on_off_switch';
import { Row, type Section } from '../section';

/**
 * Press and Release sit one level deeper than the other sliders, so they are unpacked separately.
 */
const { Press, Release } = travelSliders.TravelDistanceSettings;
const { DeadZone, TopDeadZone, RT_Press, RT_Release, RT_Stab } = travelSliders;

/**
 * The callback receives a builder and returns a component that closes over it. The hooks have to
 * run inside that component, not in the callback, because React ties them to a rendering
 * component. The cast to never fits any parameter type, so the compiler does not compare the
 * factory with what is expected; the type prop below is cast the same way.
 */
const PressTest = createTypedWidget((build) => {
  return function PressTestPicture() {
    const ref = useDivRef();
    useArtCell({
      ref,
      onInit: build,
      onRefresh: (cell) => cell.show(() => 'default'),
      onCleanup: releaseOnly,
    });
    return <FlexBox divRef={ref} />;
  };
})(artCellFactory(pressTestArtTable) as never);

/**
 * A plain function, not a component, so its div lands directly in the row. The background defaults
 * to 'none', and the samples that need a dark ground pass a colour.
 */
const place = (width: number, content: ReactNode, background = 'none') => (
  <div
    style={{
      width,
      height: 190,
      background,
      display: 'flex',
      justifyContent: 'center',
      padding: '20px 12px',
    }}
  >
    {content}
  </div>
);

function Content() {
  const [travel, setTravel] = useState(2);
  const [isApart, setApart] = useState(false);
  // Shared by both dead zone sliders and the travel sliders; it also lowers the upper limit in
  // step.
  const [zone, setZone] = useState(0.3);
  const [rt, setRt] = useState(0.5);
  const [stab, setStab] = useState(50);
  const [level, setLevel] = useState(4);
  // Rounds the text and not the value: 2 reads "2.00mm".
  const mm = (value: number) => `${value.toFixed(2)}mm`;
  // Builds a click handler for one direction. The updater form reads the newest travel, so quick
  // clicks add up. The result stays between 0.1 and 3.3 less the dead zone: with a zone of 0.3, a
  // step up from 3.0 stays at 3.0, and a step down from 0.1 stays at 0.1.
  const step = (by: number) => () => setTravel((now) => Math.min(3.3 - zone, Math.max(0.1, now + by)));
  // Spread into all three travel sliders, so the disabled one follows the other two. The buttons
  // change the value through step, while onChange sets it as given.
  const travelProps = {
    name: 'Travel',
    travelDistance: travel,
    deadzone: zone,
    isApart,
    onChange: setTravel,
    onIncreaseButtonClick: step(0.01),
    onDecreaseButtonClick: step(-0.01),
  };
  // With the travels apart, the name stands on a line above the value; otherwise the value stands
  // alone.
  const label = (name: string) => (isApart ? `${name}\n${mm(travel)}` : mm(travel));
  const night = '#292C37';
  return (
    <>
      <Row title="Travel: press, release, disabled; press test. The switch sets the two travels apart">
        <OnOffSwitch name="Apart" value={isApart} onChange={setApart} style={{ margin: 0 }} />
        {place(130, <Press {...travelProps} str={label(getStrings().按下)} />)}
        {place(130, <Release {...travelProps} str={label(getStrings().抬起)} />)}
        {place(130, <Press {...travelProps} str={label(getStrings().按下)} disabled />)}
        <PressTest type={'按压测试图2' as never} />
      </Row>
      <Row title="Dead zones and the trigger of dynamic keystrokes, in dialogs">
        {place(130, <TopDeadZone name="Top" value={zone} onChange={setZone} str={mm(zone)} />, night)}
        {place(130, <DeadZone name="Bottom" value={zone} onChange={setZone} str={mm(zone)} />, night)}
        {place(
          130,
          <VerticalTravelSlider
            name="Trigger"
            value={travel}
            min={0.5}
            max={3.3}
            onChange={setTravel}
            str={mm(travel)}
            隐藏死区
          />,
          night,
        )}
        <div style={{ width: 420, background: night, padding: '20px 40px 40px' }}>
          <RT_Stab name="Stability" min={25} max={100} step={25} value={stab} onChange={setStab} />
        </div>
      </Row>
      <Row title="Rapid trigger: press, release, disabled; a value with its text always shown">
        <RT_Press name="Press" value={rt} onChange={setRt} str={mm(rt)} />
        <RT_Release name="Release" value={rt} onChange={setRt} str={mm(rt)} />
        <RT_Press name="Press" value={rt} onChange={setRt} str={mm(rt)} disabled />
        <ValueSlider name="Value" value={rt} onChange={setRt} str={mm(rt)} showTextAlways />
      </Row>
      <Row title="Few steps, also disabled">
        <QuantizedSlider name="Level" min={1} max={10} step={1} value={level} onChange={setLevel} />
        <QuantizedSlider name="Level" min={1} max={10} step={1} value={level} onChange={setLevel} disabled />
      </Row>
    </>
  );
}

export default { title: 'Sliders', ground: 'light', Content } satisfies Section;
