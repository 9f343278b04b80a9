/*
 * Draws a radio mark with an optional label beside it and passes presses to the owner, which
 * decides what is selected. `useArtCell` builds mark and label once as plain DOM nodes, and its
 * refresh then writes scale, text and state into them.
 */
import type { CSSProperties } from 'react';
import { getStrings } from '../../JSON';
import { artCellFactory } from '../art/art_cells';
import { domHelper, setStyle } from '../art/dom_helper';
import { useArtCell, useDivRef } from '../art/use_art_cell';
import { useControl } from '../hooks/use_control';
import { FlexBox } from '../layout/flex_box';
import { steadyWidget } from '../steady_widget';
import { radioArtTable } from './switch_art';

const buildRadioMark = artCellFactory(radioArtTable).radioButton;

export interface RadioButtonProps {
  /** a text key, or a text */
  text?: string;
  /** what a screen reader says where the text stands beside it */
  name?: string;
  isSelected?: boolean;
  disabled?: boolean;
  /** of the mark */
  Scale?: number;
  textColor?: string;
  style?: CSSProperties;
  onClick?: () => void;
}

export const RadioButton = steadyWidget(function RadioButton(props: RadioButtonProps) {
  const { text, isSelected = false, disabled = false, Scale = 1, textColor, style, onClick } = props;
  // `steadyWidget` compares the strings too, so a change of language redraws the button although
  // its props are equal.
  const strings = getStrings();
  const ref = useDivRef();
  useControl(ref, { role: 'radio', name: props.name, disabled, isChecked: isSelected });
  useArtCell({
    ref,
    onInit: (container) => {
      const mark = buildRadioMark(container);
      const label = document.createElement('div');
      label.style.padding = '0 5px';
      container.append(label);
      return { mark, label };
    },
    onRefresh: ({ mark, label }) => {
      setStyle(mark.root!, 'transform', `scale(${Scale})`);
      // A text without an entry in the strings, or with an empty one, is shown as it was given.
      if (text) domHelper.setText(label, strings[text] || text);
      mark.show((state) => (isSelected ? state.selected : state.default));
    },
    onCleanup: ({ label }) => label.remove(),
  });

  // The owner's `style` is spread first here, so the values after it win: a text colour has to
  // come through `textColor`. While disabled, pointer events are off and a pointer press never
  // reaches the click handler, which has no check itself.
  return (
    <FlexBox
      divRef={ref}
      type="左右___主轴居中"
      onClick={() => onClick?.()}
      style={{
        ...style,
        color: textColor ?? 'var(--color-text-dark)',
        whiteSpace: 'nowrap',
        cursor: disabled ? 'not-allowed' : 'pointer',
        opacity: disabled ? 0.5 : 1,
        pointerEvents: disabled ? 'none' : undefined,
      }}
    />
  );
});
