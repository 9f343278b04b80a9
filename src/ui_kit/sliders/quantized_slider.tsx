/*
 * Shows a value as a thumb on a horizontal track and reports the values that the pointer or the
 * keys choose. The owner holds the value: a press or drag goes out through `onChange`, and the
 * picture moves once the owner passes the new value back. The marks are created with the picture;
 * a refresh only recolours them, up to the place where the drawn value ends.
 */
import { artCellFactory } from '../art/art_cells';
import { domHelper, setAttribute, setStyle } from '../art/dom_helper';
import { palette } from '../art/palette';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useResizeRefresh } from '../hooks/use_force_update';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { drawValue, showState } from './horizontal_drawing';
import { quantizedSliderArtTable } from './horizontal_slider_art';
import { fractionOf, type SliderRange } from './slider_values';
import { useValueDrag } from './use_value_drag';

export interface QuantizedSliderProps extends Partial<SliderRange> {
  /** what a screen reader says before the value */
  name: string | undefined;
  value: number;
  disabled?: boolean;
  /** `final` is true for the value of the release alone */
  onChange: (value: number, final: boolean) => void;
}

const build = artCellFactory(quantizedSliderArtTable).quantized_slider;
const width = 360;
const tickWidth = 6;

/** A slider of few steps, with a mark for each of them. */
export function QuantizedSlider(props: QuantizedSliderProps) {
  const { name, min = 0, max = 2, step = 0.01, value, disabled = false, onChange } = props;
  useFrameRefresh();
  const ref = useDivRef();
  useResizeRefresh(ref);
  const { dragging, press } = useValueDrag(ref, { name, value, min, max, step, disabled, onChange });

  useArtCell({
    ref,
    onInit: (container) => {
      const cell = build(container);
      // A DOM node has one parent, so the picture of each state needs marks of its own.
      for (const { id } of cell.arr) id.ticks.replaceChildren(...makeTicks({ min, max, step }));
      return cell;
    },
    onRefresh: (cell) => {
      setStyle(cell.root!, 'zoom', window.innerWidth <= 1280 ? '0.7' : '1');
      const shown = showState(cell, disabled, dragging);
      const end = drawValue(shown, width, fractionOf(value, { min, max }));
      for (const tick of shown.id.ticks.children as Iterable<Element>) {
        // Rounding the mark down and the end up lets a mark count as reached in spite of a
        // floating-point tail: 180 against 179.99 is compared as 180 and 180.
        const isReached = Math.floor(tickPlace(tick)) <= Math.ceil(end);
        setAttribute(tick, 'fill', isReached && !disabled ? palette.highlight : palette.lightGrey);
      }
    },
    onCleanup: releaseOnly,
  });

  return (
    <FlexBox
      divRef={ref}
      w="fit-content"
      onMouseDown={press}
      style={{ cursor: disabled ? 'not-allowed' : 'pointer', userSelect: 'none' }}
    />
  );
}

/** One for each step between the ends, centred under where the thumb stands then. */
function makeTicks({ min, max, step }: SliderRange) {
  // The ends get no mark: 0 to 4 in steps of 1 gives 3 marks, 90 apart, with their left edges at
  // 87, 177 and 267. A step as long as the range or longer gives none.
  const count = Math.max(0, Math.floor((max - min) / step - 1));
  const spacing = width / (count + 1);
  return Array.from({ length: count }, (_, index) =>
    domHelper.svg_create_element('rect', {
      x: (index + 1) * spacing - tickWidth / 2,
      y: 19,
      width: tickWidth,
      height: 20,
      rx: 2,
    }),
  );
}

const tickPlace = (tick: Element) => Number(tick.getAttribute('x')) + tickWidth / 2;
