/*
 * Makes one button component for each picture type: a flex box that holds an art cell and a text
 * label. Native listeners on the box report hover and press, and `useControl` gives it role, name
 * and keys. From these and the props each render works out the picture's state, the label's look
 * and the box style. Picture and label are created in `onInit` and updated in `onRefresh`, outside
 * React's tree, so the box is rendered without children.
 */
import type { CSSProperties, MouseEvent, MouseEventHandler } from 'react';
import { areFullSize, textOf } from '../../JSON';
import { type ArtBuilder, artCellFactory, pickByPrefix } from '../art/art_cells';
import { domHelper, setStyles } from '../art/dom_helper';
import { createTypedWidget } from '../art/typed_widget';
import { useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover, usePressed } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { useWindowWidth } from '../hooks/use_window_width';
import { FlexBox } from '../layout/flex_box';
import { steadyWidget } from '../steady_widget';
import { iconButtonArtTable } from './icon_button_art';

export interface IconButtonProps {
  onClick?: MouseEventHandler<HTMLDivElement>;
  disabled?: boolean;
  /** "hidden" keeps the place and counts as disabled */
  visibility?: CSSProperties['visibility'];
  /** holds the lit or the plain picture, whatever the pointer does */
  on?: boolean;
  /** a text key, or a text */
  text?: string;
  /** what a screen reader says after that */
  description?: string;
  textSize?: number;
  textColor?: string;
  /** The label disappears in windows narrower than this. */
  hideTextBelowWidth?: number;
  wrap?: boolean;
  style?: CSSProperties;
  bgcolor?: string;
  bgcolorHover?: string;
  /**
   * Takes effect only while the button is hovered and `bgcolorHover` is set; a `style.border` wins
   * over it.
   */
  border?: string;
  stopMouseDownEventPropagation?: boolean;
  /** Another button takes its place after a click: the second half of a double click must not reach that one. */
  closesUp?: boolean;
}

/** The text keys of the names that are read out, where the type is no text key itself. */
const nameKeys: Record<string, string> = {
  ColorPickerPen: '取色器',
  分享编辑: '编辑',
  宏编辑: '重命名',
  小问号: '提示',
  恢复出厂: '恢复出厂设置',
  添加宏: '新建宏',
  问号: '提示',
  返回: '取消',
};

/**
 * "hover" is also the lit picture of a button whose `on` is true.
 */
type IconState = 'default' | 'hover' | 'press';

function iconButtonRenderer(builder: ArtBuilder<IconState>, type: string) {
  return steadyWidget(function ButtonOfIcon(props: IconButtonProps) {
    const { on, text, textSize, textColor = '#000', hideTextBelowWidth = 1520, visibility, onClick } = props;
    const ref = useDivRef();
    const hovered = useHover(ref);
    const pressed = usePressed(ref);
    const windowWidth = useWindowWidth();
    const disabled = props.disabled || visibility === 'hidden';
    // At full size `textSize` goes through unchanged, even undefined. Otherwise it shrinks to 80
    // percent, 20 to 16, with 12 where none is given.
    const fontSize = areFullSize('texts') ? textSize : textSize === undefined ? 12 : textSize * 0.8;
    // A button without text is still read out: 返回 goes by the key 取消, while 保存 has no entry and
    // goes by its own type.
    const name = textOf(text || (nameKeys[type] ?? type));
    // With `on` undefined no `aria-pressed` is set, so a plain button is not announced as a
    // toggle.
    useControl(ref, { disabled, name, description: props.description, isCurrent: on });

    useArtCell({
      ref,
      onInit: (container) => {
        const cell = builder(container);
        const label = document.createElement('div');
        label.style.padding = '0 5px';
        container.append(label);
        return { cell, label };
      },
      onRefresh: ({ cell, label }) => {
        // Without a text the label keeps its old content, but the `display` below hides it.
        if (text) domHelper.setText(label, textOf(text));
        setStyles(label, {
          display: text && windowWidth >= hideTextBelowWidth ? 'block' : 'none',
          color: hovered && !disabled ? 'var(--color-highlight-2)' : textColor,
          pointerEvents: disabled ? 'none' : 'auto',
          fontSize: fontSize ?? '',
          fontFamily: 'var(--font-family-regular)',
        });
        // The order decides: disabled beats `on`, `on` beats the pointer, and press beats hover.
        // So `on={false}` stays plain even under the pointer.
        cell.show(() => {
          if (disabled) return 'default';
          if (on !== undefined) return on ? 'hover' : 'default';
          if (pressed) return 'press';
          return hovered ? 'hover' : 'default';
        });
      },
      // React knows nothing of the label that `onInit` appended, so it is removed by hand.
      onCleanup: ({ label }) => label.remove(),
    });

    // `detail` counts quick clicks in a row: the second of a double click has 2 and is dropped if
    // `closesUp` is set. A click made by a key has 0 and passes.
    const press = (event: MouseEvent<HTMLDivElement>) =>
      (props.closesUp && event.detail > 1) || onClick?.(event);
    // React's handlers run after the native listener on the box itself, so `usePressed` still
    // notices the press.
    const stopsMouseDown = (event: MouseEvent) =>
      props.stopMouseDownEventPropagation && event.stopPropagation();
    return (
      <FlexBox
        divRef={ref}
        type="左右___主轴居中"
        onClick={disabled ? undefined : press}
        onMouseDown={stopsMouseDown}
        style={boxStyle(props, { disabled, hovered, textColor, fontSize })}
      />
    );
  });
}

export const IconButton = createTypedWidget(iconButtonRenderer)(
  pickByPrefix(artCellFactory(iconButtonArtTable), 'iconButton_'),
);

interface Condition {
  disabled: boolean;
  hovered: boolean;
  textColor: string;
  fontSize?: number;
}

function boxStyle(props: IconButtonProps, { disabled, hovered, textColor, fontSize }: Condition) {
  const { style = {}, bgcolor, bgcolorHover, border, wrap, visibility } = props;
  const enabledColor = hovered ? 'var(--color-highlight-2)' : textColor;
  // What follows the spread wins: a caller's margin, colour or cursor is overwritten, and its
  // opacity counts only while the button is enabled.
  const box: CSSProperties = {
    ...style,
    margin: '5px',
    whiteSpace: wrap ? 'normal' : 'nowrap',
    color: disabled ? 'var(--color-disabled-text, #BBB)' : enabledColor,
    fontSize,
    fontFamily: 'var(--font-family-regular)',
    cursor: disabled ? 'not-allowed' : 'pointer',
    visibility,
    pointerEvents: disabled ? 'none' : undefined,
    // The pictures have no look for it.
    opacity: disabled ? 0.5 : style.opacity,
  };
  // The caller's `style.background` and `style.border` take precedence, each on its own. A
  // `style.backgroundColor` is not looked at and gets replaced.
  const paint = (background: string, edge?: string) => {
    if (!style.background) box.backgroundColor = background;
    if (!style.border) box.border = edge;
  };
  if (bgcolor) paint(bgcolor, bgcolor);
  // Must come second, so that the hover colours replace those just painted.
  if (hovered && bgcolorHover) paint(bgcolorHover, border);
  return box;
}
