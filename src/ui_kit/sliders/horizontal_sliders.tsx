import { type MouseEvent, useRef } from 'react';
import type { ArtCell, ArtStateRecord } from '../art/art_cell';
import type { ArtBuilder } from '../art/art_cells';
import { domHelper, setAttribute, setStyle } from '../art/dom_helper';
import { svgText } from '../art/drawing';
import { palette } from '../art/palette';
import { type DivRef, releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useResizeRefresh } from '../hooks/use_force_update';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { fractionOf, type SliderRange, snap } from './slider_values';
import { useDrag } from './use_drag';
import { useSliderControl } from './use_slider_control';

type HorizontalBuilder = ArtBuilder<'drag' | 'default' | 'disable'>;
type HorizontalCell = ArtCell<object, 'drag' | 'default' | 'disable'>;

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

export function createValueSlider(build: HorizontalBuilder) {
  return function ValueSlider(props: ValueSliderProps) {
    const { min = 0, max = 2, step = 0.01, value, str = '', disabled = false, onChange } = props;
    useFrameRefresh();
    const ref = useDivRef();
    useResizeRefresh(ref);
    const { name } = props;
    const { dragging, press } = useValueDrag(ref, {
      name,
      value,
      text: str,
      min,
      max,
      step,
      disabled,
      onChange,
    });

    useArtCell({
      ref,
      onInit: build,
      onRefresh: (cell) => {
        // Zoomed, not scaled: the box that the pointer is measured on shrinks with the picture.
        setStyle(cell.root!, 'zoom', window.innerWidth <= 1280 ? '0.7' : '1');
        const shown = showState(cell, disabled, dragging);
        const thumbX = drawValue(shown, 360, fractionOf(value, { min, max }));
        const span = shown.id.thumb_text.firstElementChild;
        setAttribute(span, 'x', thumbX);
        setAttribute(span, 'y', 15);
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
    const valueAt = usePointerValue({ min, max, step });
    const { dragging, startDrag } = useDrag({ move: (event) => onChange(valueAt(event)) });
    const text = `${value}%`;
    const move = (next: number) => onChange(snap(next, step));
    useSliderControl(ref, { name, value, text, min, max, step, disabled, move });

    useArtCell({
      ref,
      onInit: (container) => {
        const cell = build(container);
        for (const { root } of cell.arr)
          root?.insertAdjacentHTML('beforeend', stepLabels({ min, max, step }));
        return cell;
      },
      onRefresh: (cell) => {
        const width = ref.current!.clientWidth;
        const shown = showState(cell, disabled, dragging);
        for (const element of [cell.root, shown.root, shown.id.track]) setAttribute(element, 'width', width);
        drawValue(shown, width, fractionOf(value, { min, max }));
      },
      onCleanup: releaseOnly,
    });

    const press = (event: MouseEvent) => {
      if (disabled) return;
      valueAt.measure(ref.current!);
      onChange(valueAt(event));
      startDrag();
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
    return text.replace('x="0"', `x="${fractionOf(value, { min, max }) * 100}%"`);
  });
  return `<g transform="translate(0, 60)">${labels.join('')}</g>`;
}

export function showState(cell: HorizontalCell, disabled: boolean, dragging: boolean) {
  return cell.show((state) => (disabled ? state.disable : dragging ? state.drag : state.default))!;
}

export function drawValue({ id }: ArtStateRecord, width: number, fraction: number) {
  const thumbX = width * fraction;
  setAttribute(id.fill, 'width', thumbX);
  setAttribute(id.thumb.querySelector('circle'), 'cx', thumbX);
  return thumbX;
}

interface ValueDrag extends SliderRange {
  name: string | undefined;
  value: number;
  text?: string;
  disabled: boolean;
  onChange: (value: number, final: boolean) => void;
}

/** Reports provisional values from the press on, and the final one on release; keys do the same. */
export function useValueDrag(ref: DivRef, { onChange, ...slider }: ValueDrag) {
  const { disabled, step } = slider;
  const valueAt = usePointerValue(slider);
  useSliderControl(ref, {
    ...slider,
    move: (value) => onChange(snap(value, step), false),
    rest: (value) => onChange(snap(value, step), true),
  });
  const { dragging, startDrag } = useDrag({
    move: (event) => onChange(valueAt(event), false),
    release: (event) => onChange(valueAt(event), true),
  });
  const press = (event: MouseEvent) => {
    if (disabled) return;
    event.stopPropagation();
    valueAt.measure(ref.current!);
    onChange(valueAt(event), false);
    startDrag();
  };
  return { dragging, press };
}

/** The value under the pointer. The box is measured at the press and serves the whole drag. */
function usePointerValue({ min, max, step }: SliderRange) {
  const box = useRef({ x: 0, w: 1 });
  const valueAt = (event: { clientX: number }) => {
    const fraction = fractionOf(event.clientX, { min: box.current.x, max: box.current.x + box.current.w });
    return snap(min + fraction * (max - min), step);
  };
  valueAt.measure = (container: Element) => {
    box.current = domHelper.getRect(container);
  };
  return valueAt;
}
