/*
 * Makes upright sliders, some for the size of a dead zone and others for a value that stays out of
 * one. Each turns the pointer's height into a fraction and that into a value on a step; a refresh
 * goes the other way, from the value to a height in the drawing. The two dead-zone kinds share one
 * component body and differ in direction and drawing.
 */
import { useEffect, useState } from 'react';
import { clamp } from '../../common';
import type { ArtCell, ArtStateRecord } from '../art/art_cell';
import type { ArtBuilder } from '../art/art_cells';
import { setAttribute } from '../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useResizeRefresh } from '../hooks/use_force_update';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { fractionDown } from './pointer_place';
import { fractionOf, type SliderRange, snap } from './slider_values';
import { useDrag } from './use_drag';
import { useSliderControl } from './use_slider_control';
import { fillHeight, fillTrack, placeThumb, trackEnd } from './vertical_drawing';

export interface DeadZoneSliderProps extends Partial<SliderRange> {
  /** what a screen reader says before the value */
  name: string | undefined;
  value: number;
  str?: string;
  /**
   * Gets provisional values and the last one alike. An owner that acts only at the end has to keep
   * the last value for `onMouseUp`, which carries none.
   */
  onChange: (value: number) => void;
  /** called on release */
  onMouseUp?: () => void;
}

type ZoneBuilder = ArtBuilder<'default' | 'drag'>;

/**
 * `growsUp` steers pointer and keys while `draw` places the thumb; the two have to agree, or the
 * thumb runs against the pointer.
 */
interface ZoneKind {
  growsUp: boolean;
  draw: (shown: ArtStateRecord, height: number, fraction: number, str: string) => void;
}

/** The dead zone at the end of the travel, from the bottom up. */
export function createDeadZoneSlider(build: ZoneBuilder) {
  return zoneSlider(build, {
    growsUp: true,
    draw: (shown, height, fraction, str) => {
      // For a fraction of 0.25 and a height of 400 the thumb stands at 300 and the zone takes the
      // lowest 100.
      placeThumb(shown, height * (1 - fraction), { str, dx: 2, dy: 5 });
      setAttribute(shown.id.deadzone, 'd', trackEnd(12, height, height * fraction));
    },
  });
}

/** The dead zone at the start of the travel, from the top down. */
export function createTopDeadZoneSlider(build: ZoneBuilder) {
  return zoneSlider(build, {
    growsUp: false,
    draw: (shown, height, fraction, str) => {
      placeThumb(shown, height * fraction, { str, dx: -10, dy: 3 });
      fillTrack(shown, 0, height * fraction);
    },
  });
}

function zoneSlider(build: ZoneBuilder, { growsUp, draw }: ZoneKind) {
  return function ZoneSlider(props: DeadZoneSliderProps) {
    const { name, min = 0, max = 1, step = 0.01, value, str = '', onChange, onMouseUp } = props;
    useFrameRefresh();
    const ref = useDivRef();
    useResizeRefresh(ref);
    // The thumb follows the pointer before the owner has rendered again.
    const [dragValue, setDragValue] = useState(value);
    const report = (wanted: number) => {
      const stepped = snap(wanted, step);
      // A step may overshoot the end: with max 1 and steps of 0.4 a wanted 1 snaps to 1.2, which
      // the clamp brings back to 1.
      const next = growsUp ? clamp(stepped, min, max) : stepped;
      setDragValue(next);
      onChange(next);
    };
    const follow = (event: { clientY: number }) => {
      const down = fractionDown(ref.current!, event);
      // The pointer is measured from the top: 0.3 down is 0.7 of a range that grows from the
      // bottom.
      const fraction = growsUp ? 1 - down : down;
      report(min + fraction * (max - min));
    };
    // The event of the release is not read: the value of the press or of the last movement stands.
    const { dragging, startDrag } = useDrag({ move: follow, release: () => onMouseUp?.() });
    useSliderControl(ref, {
      name,
      value,
      text: str,
      min,
      max,
      step,
      growsTo: growsUp ? 'up' : 'down',
      move: report,
      rest: () => onMouseUp?.(),
    });

    useArtCell({
      ref,
      onInit: build,
      onRefresh: (cell) => {
        const shown = cell.show((state) => (dragging ? state.drag : state.default))!;
        const height = fillHeight(cell, shown, ref.current!, window.innerWidth <= 1280 ? 0.7 : 0.8);
        // Outside a drag the owner's value counts, so a value that the owner did not accept
        // disappears from the thumb at the release.
        draw(shown, height, fractionOf(dragging ? dragValue : value, { min, max }), str);
      },
      onCleanup: releaseOnly,
    });

    return (
      <FlexBox
        divRef={ref}
        w="full"
        type="左右___主轴居中"
        style={{ cursor: 'pointer', userSelect: 'none' }}
        onMouseDown={(event) => {
          // Sets `dragValue` before the drag makes the picture draw from it; otherwise the thumb
          // could first show an older value.
          follow(event);
          startDrag(event);
        }}
      />
    );
  };
}

export interface VerticalSliderProps extends DeadZoneSliderProps {
  /** the value stays out of it */
  死区Value?: number;
  隐藏死区?: boolean;
  disabled?: boolean;
}

type VerticalBuilder = ArtBuilder<'default' | 'disable' | 'drag'>;

export function createVerticalSlider(build: VerticalBuilder, isTopDown: boolean) {
  return function VerticalSlider(props: VerticalSliderProps) {
    const { min = 0, max = 1, step = 0.01, value, str = '', disabled = false, onChange, onMouseUp } = props;
    const { 死区Value: deadZone = 0, 隐藏死区: hidesDeadZone = false } = props;
    const ref = useDivRef();
    useResizeRefresh(ref);
    // The dead zone lies at the lower end of the track in both directions: with a range of 0 to 1
    // and a zone of 0.2, top-down values stop at 0.8 and the others begin at 0.2.
    const outOfDeadZone = (wanted: number) =>
      isTopDown ? Math.min(wanted, max - deadZone) : Math.max(wanted, deadZone);
    const report = (wanted: number) => onChange(snap(outOfDeadZone(wanted), step));
    const follow = (event: { clientY: number }) => {
      const down = fractionDown(ref.current!, event);
      const fraction = isTopDown ? down : 1 - down;
      report(min + fraction * (max - min));
    };
    const { dragging, startDrag } = useDrag({ move: follow, release: () => onMouseUp?.() });
    useSliderControl(ref, {
      name: props.name,
      value,
      text: str,
      min,
      max,
      step,
      disabled,
      growsTo: isTopDown ? 'down' : 'up',
      move: report,
      rest: () => onMouseUp?.(),
    });

    // biome-ignore lint/correctness/useExhaustiveDependencies: only a new dead zone pushes the value out
    useEffect(() => {
      // Checked after the first render too. The limit goes out as it is, not brought to a step,
      // and a value already allowed causes no call.
      const allowed = outOfDeadZone(value);
      if (allowed !== value) onChange(allowed);
    }, [deadZone]);

    useArtCell({
      ref,
      onInit: build,
      onRefresh: (cell: ArtCell<object, 'default' | 'disable' | 'drag'>) => {
        const shown = cell.show((state) =>
          disabled ? state.disable : dragging ? state.drag : state.default,
        )!;
        const height = fillHeight(cell, shown, ref.current!, window.innerWidth <= 1280 ? 0.7 : 1);
        const fraction = fractionOf(value, { min, max });
        const y = height * (isTopDown ? fraction : 1 - fraction);
        placeThumb(shown, y, { str, dx: isTopDown ? -5 : 5, dy: 3 });
        // The fill joins the thumb to the end where `min` lies, the top or the bottom.
        if (isTopDown) fillTrack(shown, 0, y);
        else fillTrack(shown, y, height);
        const zone = hidesDeadZone ? 0 : height * fractionOf(deadZone, { min, max });
        // 67 and 12 are the left edges of the tracks in the pictures for the two directions, and
        // have to change with them.
        setAttribute(shown.id.deadzone, 'd', trackEnd(isTopDown ? 67 : 12, height, zone));
      },
      onCleanup: releaseOnly,
    });

    return (
      <FlexBox
        divRef={ref}
        w="full"
        style={{ cursor: disabled ? 'not-allowed' : 'pointer', userSelect: 'none' }}
        onMouseDown={(event) => {
          if (disabled) return;
          follow(event);
          startDrag(event);
        }}
      />
    );
  };
}
