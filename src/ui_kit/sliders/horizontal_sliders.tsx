/*
 * Makes two kinds of horizontal slider, each from the art builder it is given. Neither keeps the
 * value: a press, drag or key reports a new one through `onChange`, and the picture moves once the
 * caller passes it back as `value`. On each refresh the state is chosen first, since the thumb,
 * fill and text to be changed belong to the record of that state. One kind has a fixed drawing
 * width and a text at the thumb; the other measures its place and carries labels.
 */
import type { MouseEvent } from 'react';
import type { ArtBuilder } from '../art/art_cells';
import { domHelper, setAttribute, setStyle } from '../art/dom_helper';
import { svgText } from '../art/drawing';
import { palette } from '../art/palette';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useResizeRefresh } from '../hooks/use_force_update';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { drawValue, showState } from './horizontal_drawing';
import { fractionOf, type SliderRange, snap } from './slider_values';
import { useDrag } from './use_drag';
import { useSliderControl } from './use_slider_control';
import { useValueDrag, valueAt } from './use_value_drag';

type HorizontalBuilder = ArtBuilder<'drag' | 'default' | 'disable'>;

export interface ValueSliderProps extends Partial<SliderRange> {
  /** what a screen reader says before the value */
  name: string | undefined;
  value: number;
  /** shown at the thumb while it is dragged */
  str?: string;
  showTextAlways?: boolean;
  disabled?: boolean;
  /** `final` is true for the value of the release alone */
  onChange: (value: number, final: boolean) => void;
}

/**
 * Call it once for each art, outside of any render: every call returns a new component type, and
 * React would discard the old slider, with a drag under way, and mount another.
 */
export function createValueSlider(build: HorizontalBuilder) {
  return function ValueSlider(props: ValueSliderProps) {
    const { name, min = 0, max = 2, step = 0.01, value, str = '', disabled = false, onChange } = props;
    useFrameRefresh();
    const ref = useDivRef();
    useResizeRefresh(ref);
    const slider = { name, value, text: str, min, max, step, disabled, onChange };
    const { dragging, press } = useValueDrag(ref, slider);

    useArtCell({
      ref,
      onInit: build,
      onRefresh: (cell) => {
        // Zoomed, not scaled: the box that the pointer is measured on shrinks with the picture.
        setStyle(cell.root!, 'zoom', window.innerWidth <= 1280 ? '0.7' : '1');
        const shown = showState(cell, disabled, dragging);
        // The width stays 360 at either zoom, as the coordinates inside the drawing do not change
        // with it.
        const thumbX = drawValue(shown, 360, fractionOf(value, { min, max }));
        const span = shown.id.thumb_text.firstElementChild;
        setAttribute(span, 'x', thumbX);
        // Lifts the text from the y of 55 in the art to above the bar.
        setAttribute(span, 'y', 15);
        // An empty text hides the label while the thumb rests, unless `showTextAlways` is set.
        domHelper.setText(span, dragging || props.showTextAlways ? str : '');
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
  };
}

export interface RtStabSliderProps extends Partial<SliderRange> {
  /** what a screen reader says before the value */
  name: string | undefined;
  value: number;
  disabled?: boolean;
  onChange: (value: number) => void;
}

/** A slider as wide as its place, with a percentage under each step. */
export function createRtStabSlider(build: HorizontalBuilder) {
  return function RtStabSlider(props: RtStabSliderProps) {
    const { name, min = 0, max = 1, step = 0.01, value, disabled = false, onChange } = props;
    const ref = useDivRef();
    useResizeRefresh(ref);
    // Reads the box at the time of the event, so a slider resized during a drag still follows the
    // pointer.
    const follow = (event: { clientX: number }) => onChange(valueAt(ref.current!, event, { min, max, step }));
    const { dragging, startDrag } = useDrag({ move: follow });
    // The value is shown as it stands, not multiplied: 25 reads 25%.
    const text = `${value}%`;
    const move = (next: number) => onChange(snap(next, step));
    useSliderControl(ref, { name, value, text, min, max, step, disabled, move });

    useArtCell({
      ref,
      onInit: (container) => {
        const cell = build(container);
        // Every state gets the labels, because only one state is shown at a time and they would
        // otherwise vanish when a drag begins.
        for (const { root } of cell.arr)
          root?.insertAdjacentHTML('beforeend', stepLabels({ min, max, step }));
        return cell;
      },
      onRefresh: (cell) => {
        // Drawing units equal px here, so the width is measured anew on each refresh; root, state
        // and track must all take it before the fill and thumb are placed along it.
        const width = ref.current!.clientWidth;
        const shown = showState(cell, disabled, dragging);
        for (const element of [cell.root, shown.root, shown.id.track]) setAttribute(element, 'width', width);
        drawValue(shown, width, fractionOf(value, { min, max }));
      },
      onCleanup: releaseOnly,
    });

    const press = (event: MouseEvent) => {
      if (disabled) return;
      // Reports the pressed point at once, so a click without any movement also sets the value.
      follow(event);
      startDrag(event);
    };
    return (
      <FlexBox
        divRef={ref}
        w="full"
        onMouseDown={press}
        style={{ cursor: disabled ? 'not-allowed' : 'pointer', userSelect: 'none' }}
      />
    );
  };
}

function stepLabels({ min, max, step }: SliderRange) {
  // One more than the number of steps, as both ends get a label: 0 to 100 by 25 makes 5. If the
  // step does not divide the range, the last label stands before `max`.
  const count = Math.floor((max - min) / step) + 1;
  const labels = Array.from({ length: count }, (_, index) => {
    const value = min + index * step;
    const text = svgText({
      x: 0,
      y: 0,
      size: 12,
      colour: palette.white,
      text: `${value}%`,
      anchor: 'middle',
    });
    // The x becomes a percentage, so that the labels spread with the drawing's width without being
    // built again: a fraction of 0.25 gives 25%. The text must hold `x="0"` exactly, which is why
    // it is drawn at 0.
    return text.replace('x="0"', `x="${fractionOf(value, { min, max }) * 100}%"`);
  });
  return `<g transform="translate(0, 60)">${labels.join('')}</g>`;
}
