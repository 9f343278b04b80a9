/*
 * Makes slider components for a distance that is counted from the top of the track. The pointer,
 * measured as a fraction of the element's height, and the keys both pass through `allowed` and
 * leave through `onChange`. The owner holds the value, and a refresh draws thumb, text, buttons
 * and dead zone from the props. The step buttons only tell that they were pressed; they carry no
 * value and start no drag.
 */
import { type MouseEvent, useEffect, useRef } from 'react';
import { clamp } from '../../common';
import type { ArtBuilder } from '../art/art_cells';
import { setAttribute, setStyle } from '../art/dom_helper';
import { palette } from '../art/palette';
import { useArtCell, useDivRef } from '../art/use_art_cell';
import { useResizeRefresh } from '../hooks/use_force_update';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { fractionDown } from './pointer_place';
import { fractionOf, type SliderRange, snap } from './slider_values';
import { useDrag } from './use_drag';
import { useSliderControl } from './use_slider_control';
import { fillHeight, fillTrack, placeThumb, trackEnd } from './vertical_drawing';
import { gripMargin, lineHeight, thumbY } from './vertical_slider_art';

export interface TravelSliderProps extends Partial<SliderRange> {
  /** what a screen reader says before the value */
  name: string | undefined;
  travelDistance: number;
  /** at the bottom of the travel; the thumb stays above it */
  deadzone: number;
  隐藏死区?: boolean;
  /** has no effect */
  topDeadzone?: number;
  /** one line or two */
  str?: string;
  disabled?: boolean;
  /** There is one slider for the press and one for the lift. */
  isApart?: boolean;
  /** `final` is true for the value of the release alone */
  onChange: (value: number, final: boolean) => void;
  onIncreaseButtonClick?: () => void;
  onDecreaseButtonClick?: () => void;
  onDragging?: (isDragging: boolean) => void;
  /** a press while it is disabled */
  onRefused?: () => void;
}

/** Two lines reach down to the step buttons; one stands between them. */
const roomBesideButtons = 52;
const roomBetweenButtons = 62;

/** The travel of a key from its top down, with a dead zone at its end and a step up and down. */
export function createTravelSlider(
  build: ArtBuilder<'default' | 'drag' | 'disabled'>,
  isTopToBottom: boolean,
) {
  // Has to agree with `trackX` of the picture that `build` makes, or the dead zone is painted
  // beside the track. The direction changes the fill and the side of text and buttons; the
  // smallest value is at the top either way.
  const trackX = isTopToBottom ? 75 : 6;

  return function TravelSlider(props: TravelSliderProps) {
    const { min = 0, max = 3.3, step = 0.01, travelDistance, deadzone, disabled = false, onChange } = props;
    useFrameRefresh();
    const ref = useDivRef();
    useResizeRefresh(ref);
    const allowed = (wanted: number) => {
      // With max 3.3 and a dead zone of 0.2, a wanted 3.25 becomes 3.1. A dead zone longer than
      // the range leaves `min`.
      const outOfDeadZone = clamp(Math.min(wanted, max - deadzone), min, max);
      // A step may overshoot the end: 3.3 in steps of 0.5 snaps to 3.5, and the clamp brings it
      // back to 3.3.
      return clamp(snap(outOfDeadZone, step), min, max);
    };
    const shown = useRef(travelDistance);
    const valueAt = (event: { clientY: number }) =>
      allowed(min + fractionDown(ref.current!, event) * (max - min));
    const follow = (event: { clientY: number }) => {
      shown.current = valueAt(event);
      onChange(shown.current, false);
    };

    const { dragging, startDrag } = useDrag({
      move: (event) => {
        // Repeats with each movement, while a press without movement brings only the `false` of
        // the release.
        props.onDragging?.(true);
        follow(event);
      },
      release: (moved) => {
        // What the user saw last, if the pointer rested: the window may have moved the slider away from it.
        onChange(moved ? valueAt(moved) : shown.current, true);
        props.onDragging?.(false);
      },
      abandon: () => props.onDragging?.(false),
    });

    useSliderControl(ref, {
      name: props.name,
      value: travelDistance,
      text: props.str,
      min,
      max,
      step,
      disabled,
      growsTo: 'down',
      move: (value) => onChange(allowed(value), false),
      rest: (value) => onChange(allowed(value), true),
    });

    // biome-ignore lint/correctness/useExhaustiveDependencies: only a new dead zone pushes the travel back
    useEffect(() => {
      // Runs after the first render too, so a value that starts inside the dead zone is reported
      // back at its edge, as a provisional one.
      if (travelDistance > max - deadzone) onChange(max - deadzone, false);
    }, [deadzone]);

    // The listeners below are attached with the picture and would keep the `disabled` of that
    // render; the ref shows them the current one.
    const isDisabled = useRef(disabled);
    isDisabled.current = disabled;
    useArtCell({
      ref,
      onInit: (container) => {
        const cell = build(container);
        const listeners = new AbortController();
        for (const { id } of cell.arr) {
          const buttons = [id.button_increase, id.button_decrease];
          for (const part of [id.grip, ...buttons]) part.style.pointerEvents = 'all';
          for (const button of buttons)
            lightUpUnderPointer(button, () => !isDisabled.current, listeners.signal);
        }
        return { cell, listeners };
      },
      onRefresh: ({ cell }) => {
        const shown = cell.show((state) =>
          disabled ? state.disabled : dragging ? state.drag : state.default,
        )!;
        const { id } = shown;
        const height = fillHeight(cell, shown, ref.current!, window.innerWidth <= 1280 ? 0.6 : 0.8);
        // The grip begins 10 above the track, so 20 more than the track's height lets it reach 10
        // below.
        setAttribute(id.grip, 'height', height + 2 * gripMargin);
        // Keeps the thumb off the very top: with max 3.3 and a height of 600 it stands no higher
        // than about 18. The `Math.min` below matters when max is under 0.1, where this floor
        // exceeds 1.
        const fraction = Math.max(fractionOf(travelDistance, { min, max }), 0.1 / max);
        const y = height * Math.min(1, fraction);
        const { str = '' } = props;
        const hasTwoLines = Boolean(str.split('\n')[1]);
        const place = { dx: isTopToBottom ? -5 : 5, dy: hasTwoLines ? -2 : 3 };
        placeThumb(shown, y, { str, ...place, width: hasTwoLines ? roomBesideButtons : roomBetweenButtons });
        if (isTopToBottom) fillTrack(shown, 0, y);
        else fillTrack(shown, y, height);

        const buttonsX = isTopToBottom ? -10 : 14;
        const extraLine = props.isApart ? lineHeight : 0;
        // The picture has the buttons placed around `thumbY`, so they move by the difference. For
        // y 200 with two lines and `isApart` this is 200 - 60 + 18 - 10 = 148, and the
        // translations are 158 and 118.
        const buttonsY = y - thumbY + extraLine - (hasTwoLines ? 10 : 0);
        setAttribute(id.button_increase, 'transform', `translate(${buttonsX}, ${buttonsY + 10})`);
        setAttribute(id.button_decrease, 'transform', `translate(${buttonsX}, ${buttonsY - 30})`);
        for (const part of [id.grip, id.button_increase, id.button_decrease])
          setStyle(part, 'cursor', disabled ? 'not-allowed' : 'pointer');

        // Hiding affects the drawing alone; `allowed` still keeps the value out of the zone.
        const zone = props.隐藏死区 ? 0 : height * fractionOf(deadzone, { min, max });
        setAttribute(id.deadzone, 'd', trackEnd(trackX, height, zone));
      },
      onCleanup: ({ listeners }) => listeners.abort(),
    });

    const press = (event: MouseEvent) => {
      event.stopPropagation();
      if (disabled) {
        props.onRefused?.();
        return;
      }
      const button = (event.target as Element).closest('[id^="#button_"]');
      if (button) {
        setAttribute(button, 'fill', palette.highlight);
        if (dragging) return;
        if (button.id === '#button_increase') props.onIncreaseButtonClick?.();
        else props.onDecreaseButtonClick?.();
        return;
      }
      if (!(event.target as Element).closest('[id="#grip"]')) return;
      // Comes before the drag starts: a release without movement sends what this stored in
      // `shown`.
      follow(event);
      startDrag(event);
    };
    return (
      <FlexBox
        divRef={ref}
        h="full"
        onMouseDown={press}
        style={{ cursor: disabled ? 'not-allowed' : undefined, userSelect: 'none' }}
      />
    );
  };
}

function lightUpUnderPointer(button: SVGPathElement, isEnabled: () => boolean, signal: AbortSignal) {
  const enter = () => isEnabled() && setAttribute(button, 'fill', palette.highlight);
  // Does not ask whether the button is enabled: one that is disabled under the pointer must still
  // lose its light.
  const leave = () => setAttribute(button, 'fill', palette.grey);
  button.addEventListener('mouseenter', enter, { signal });
  button.addEventListener('mouseleave', leave, { signal });
}
