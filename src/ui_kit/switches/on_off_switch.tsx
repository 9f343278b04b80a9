/*
 * Draws a two-state switch from SVG art and reports presses to its owner. The widget keeps no
 * state of its own: `value` picks the drawing and the checked state handed to `useControl`, and a
 * press only passes the opposite value to `onChange`. The picture changes once the owner renders
 * it again with that value.
 */
import type { CSSProperties } from 'react';
import { artCellFactory } from '../art/art_cells';
import { setStyle } from '../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useControl } from '../hooks/use_control';
import { useFollowed } from '../hooks/use_followed';
import { FlexBox } from '../layout/flex_box';
import { switchArtTable } from './switch_art';

const buildSwitch = artCellFactory(switchArtTable).switch;

export interface OnOffSwitchProps {
  /** what a screen reader says: its text stands beside it */
  name: string | undefined;
  value: boolean;
  onChange: (value: boolean) => void;
  /** called before `onChange` */
  onClick?: () => void;
  disabled?: boolean;
  /**
   * Spread last over the box's own style, so it can replace the automatic left margin and even the
   * disabled cursor and opacity.
   */
  style?: CSSProperties;
}

export function OnOffSwitch(props: OnOffSwitchProps) {
  const { name, value, onChange, onClick, disabled = false, style } = props;
  const isNarrow = useFollowed(() => window.innerWidth <= 1280);
  const ref = useDivRef();
  useControl(ref, { role: 'switch', name, disabled, isChecked: value });
  useArtCell({
    ref,
    onInit: buildSwitch,
    onRefresh: (cell) => {
      // Zoomed, not scaled: it keeps to the edge that it stands at.
      setStyle(cell.root!, 'zoom', isNarrow ? '0.65' : '1');
      cell.show((state) => (value ? state.on : state.off));
    },
    onCleanup: releaseOnly,
  });

  // A disabled box only looks different and still receives clicks, so this check is what holds
  // back both callbacks.
  const toggle = () => {
    if (disabled) return;
    onClick?.();
    onChange(!value);
  };
  return (
    <FlexBox
      divRef={ref}
      onClick={toggle}
      style={{
        marginLeft: 'auto',
        cursor: disabled ? 'not-allowed' : 'pointer',
        opacity: disabled ? 0.5 : 1,
        ...style,
      }}
    />
  );
}
