import type { ArtCell } from '../art/art_cell';
import { artCellFactory } from '../art/art_cells';
import { domHelper, setStyle, setStyles } from '../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useControl } from '../hooks/use_control';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { steadyWidget } from '../steady_widget';
import { dropDownArtTable } from './drop_down_art';

export interface DropDownButtonProps {
  text?: string;
  disabled?: boolean;
  /** called on every click, also while disabled: the owner decides what to answer */
  onClick?: () => void;
}

const builders = artCellFactory(dropDownArtTable);

/** The small square button that shows the number of a custom light layer. */
export const LayerSelectionDropdown = steadyWidget(function LayerSelectionDropdown({
  text = '',
  disabled = false,
  onClick,
}: DropDownButtonProps) {
  const ref = useDivRef();
  useControl(ref, { disabled });
  const cursor = disabled ? 'not-allowed' : 'pointer';

  useArtCell({
    ref,
    onInit: (container) => {
      const cell = builders.dropDownButton_layerSelection(container);
      centreTitles(cell);
      const face = cell.status.default.root!.querySelector('rect')!;
      return { cell, face, faceColour: face.getAttribute('fill')! };
    },
    onRefresh: ({ cell, face, faceColour }) => {
      scaleToWindow(cell);
      writeTitles(cell, text);
      domHelper.setFill(face, disabled ? 'rgba(0,0,0,0.1)' : faceColour);
      setStyle(cell.root!, 'cursor', cursor);
      cell.show((state) => state.default);
    },
    onCleanup: releaseOnly,
  });

  return <FlexBox divRef={ref} onClick={() => onClick?.()} style={{ cursor }} />;
});

export interface LanguageDropdownButtonProps extends DropDownButtonProps {
  /** the list is open */
  isCurrent?: boolean;
}

/** The button of the top bar that opens the list of languages. */
export function LanguageDropdownButton(props: LanguageDropdownButtonProps) {
  const { text = '', isCurrent = false, disabled = false, onClick } = props;
  useFrameRefresh();
  const ref = useDivRef();
  useControl(ref, { disabled, isCurrent, name: text });

  useArtCell({
    ref,
    onInit: (container) => {
      const cell = builders.dropDownButton_语言切换(container);
      centreTitles(cell);
      return cell;
    },
    onRefresh: (cell) => {
      scaleToWindow(cell);
      writeTitles(cell, text);
      cell.show((state) => (isCurrent ? state.current : state.default));
    },
    onCleanup: releaseOnly,
  });

  const cursor = disabled ? 'not-allowed' : 'pointer';
  return <FlexBox divRef={ref} onClick={() => onClick?.()} style={{ cursor }} />;
}

/** Once, while every state still shows: a hidden text measures nothing. */
function centreTitles(cell: ArtCell) {
  for (const { id } of cell.arr) domHelper.svg_text_middle(id.title);
}

function writeTitles(cell: ArtCell, text: string) {
  for (const { id } of cell.arr) domHelper.setText(id.title, text);
}

/** The picture shrinks about its centre; its place in the layout stays. */
function scaleToWindow(cell: ArtCell) {
  setStyles(cell.root!, { transform: `scale(${window.innerWidth <= 1280 ? 0.8 : 1})` });
}
