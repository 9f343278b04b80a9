/*
 * Shows a travel as a key cap with its value below, for the way down and the way up. Two factories
 * each bind a component to one drawing: one reacts to the pointer, the other has a single state.
 * Both end in drawValue, which scales the picture, shows the state and writes the text at each
 * refresh.
 */
import type { ArtCell } from '../art/art_cell';
import { type ArtBuilder, artCellFactory } from '../art/art_cells';
import { domHelper, setStyle } from '../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover, usePressed } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { FlexBox } from '../layout/flex_box';
import { valueCellArtTable } from './value_cell_art';

export interface TravelValueCellProps {
  text?: string;
  onClick?: () => void;
}

function customValueCell(build: ArtBuilder<'default' | 'hover' | 'press'>) {
  return function CustomValueCell({ text = '', onClick }: TravelValueCellProps) {
    const ref = useDivRef();
    const hovered = useHover(ref);
    const pressed = usePressed(ref);
    useControl(ref, {});
    useArtCell({
      ref,
      onInit: build,
      onRefresh: (cell) => {
        // A held button counts before the pointer's mere presence, since both are true during a
        // click.
        drawValue(cell, pressed ? 'press' : hovered ? 'hover' : 'default', text);
      },
      onCleanup: releaseOnly,
    });
    return <FlexBox divRef={ref} style={{ cursor: 'pointer' }} onClick={() => onClick?.()} />;
  };
}

/**
 * The art has no other state than the default one, so no pointer hooks are used here; clicks are
 * still passed on.
 */
function maxValueCell(build: ArtBuilder<'default'>) {
  return function MaxValueCell({ text = '', onClick }: TravelValueCellProps) {
    const ref = useDivRef();
    useArtCell({
      ref,
      onInit: build,
      onRefresh: (cell) => drawValue(cell, 'default', text),
      onCleanup: releaseOnly,
    });
    return <FlexBox divRef={ref} onClick={() => onClick?.()} />;
  };
}

function drawValue<State extends string>(cell: ArtCell<object, State>, state: State, text: string) {
  const width = window.innerWidth;
  // A window of 1280 px gives 0.7, one of 1440 px gives 0.8, and one of 1441 px the full size.
  setStyle(cell.root!, 'transform', `scale(${width <= 1280 ? 0.7 : width <= 1440 ? 0.8 : 1})`);
  domHelper.setText(cell.show(() => state)!.id.text, text);
}

const builders = artCellFactory(valueCellArtTable);

/** The travel at which a dynamic keystroke triggers, on the way down and on the way up. */
export const PressCustomValueCell = customValueCell(builders.cell_磁轴_下压_自定义值);
export const LiftCustomValueCell = customValueCell(builders.cell_磁轴_抬起_自定义值);
/** The whole travel, in both directions. */
export const PressMaxValueCell = maxValueCell(builders.cell_磁轴_下压_最大值);
export const LiftMaxValueCell = maxValueCell(builders.cell_磁轴_抬起_最大值);
