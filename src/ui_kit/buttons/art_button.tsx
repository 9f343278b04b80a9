import type { CSSProperties, MouseEventHandler } from 'react';
import type { ArtCell, ArtStateRecord } from '../art/art_cell';
import { type ArtBuilder, artCellFactory, pickByPrefix } from '../art/art_cells';
import { setStyle, setStyles } from '../art/dom_helper';
import { createTypedWidget } from '../art/typed_widget';
import { useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover, usePressed } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { FlexBox } from '../layout/flex_box';
import { buttonArtTable } from './button_art';
import { fitTitle } from './fit_title';

export interface ArtButtonProps {
  text?: string;
  disabled?: boolean;
  isCurrent?: boolean;
  onClick?: MouseEventHandler<HTMLDivElement>;
  /** of the shown face */
  style?: CSSProperties;
  /** width and height of the face in px; the text shrinks to fit them */
  w?: number;
  h?: number;
  customizedBackgroundColor?: string;
  customizedTextColor?: string;
  customizedHoverBackgroundColor?: string;
  customizedHoverTextColor?: string;
  customizedCurrentBackgroundColor?: string;
  customizedCurrentTextColor?: string;
}

function artButtonRenderer(builder: ArtBuilder) {
  return function ButtonOfArt(props: ArtButtonProps) {
    const { text, disabled, onClick, style, w, h } = props;
    const ref = useDivRef();
    const hovered = useHover(ref);
    const held = usePressed(ref);
    const isCurrent = props.isCurrent || held;
    useControl(ref, { disabled, isCurrent: props.isCurrent });

    useArtCell({
      ref,
      onInit: (container) => {
        const cell = builder(container);
        for (const { root } of cell.arr) if (root) root.style.width = '';
        return cell;
      },
      onRefresh: (cell) => {
        const zoom = Math.min(1, window.innerWidth / 1280);
        const cursor = disabled ? 'not-allowed' : 'pointer';
        // Art without a picture for it is dimmed.
        const opacity = disabled && !Object.hasOwn(cell.status, 'disable') ? 0.5 : 1;
        setStyles(cell.root!, { zoom, cursor, opacity });
        const face = cell.show(() => pickState(cell, { disabled, isCurrent, hovered }));
        if (!face?.root) return;
        if (style) setStyles(face.root, style);
        if (!disabled) paintFace(face, props, isCurrent, hovered);
        if (w) setStyle(face.root, 'width', `${w}px`);
        // The art's own least height would win over a smaller one.
        if (h) setStyles(face.root, { height: h, minHeight: 0 });
        if (face.id.title) fitTitle(face.id.title, text ?? '', { w, h, zoom, style });
      },
      onCleanup: (cell) => cell.hideAll(),
    });

    return (
      <FlexBox
        divRef={ref}
        type="左右___主轴居中"
        onClick={disabled ? undefined : onClick}
        // Where the face is hidden, its place must not be pressed either.
        style={style?.visibility === 'hidden' ? hidden : undefined}
      />
    );
  };
}

const hidden = { visibility: 'hidden' } as const;

/** The text button; `type` chooses its art. The pages use its wrappers. */
export const ArtButton = createTypedWidget(artButtonRenderer)(
  pickByPrefix(artCellFactory(buttonArtTable), 'button_'),
);

interface ButtonCondition {
  disabled?: boolean;
  isCurrent: boolean;
  hovered: boolean;
}

function pickState(cell: ArtCell, condition: ButtonCondition): string {
  return candidates(condition).find((state) => Object.hasOwn(cell.status, state)) ?? 'default';
}

function candidates({ disabled, isCurrent, hovered }: ButtonCondition) {
  if (disabled) return ['disable', 'disabled', 'default'];
  if (isCurrent && hovered) return ['current_hover', 'current', 'hover', 'default'];
  if (isCurrent) return ['current', 'default'];
  return hovered ? ['hover', 'default'] : ['default'];
}

/** A face keeps the colours it was last given, also when a later pair leaves one out. */
function paintFace(face: ArtStateRecord, props: ArtButtonProps, isCurrent: boolean, hovered: boolean) {
  const kind = isCurrent ? 'Current' : hovered ? 'Hover' : '';
  const background = props[`customized${kind}BackgroundColor`];
  const colour = props[`customized${kind}TextColor`];
  if (background) setStyle(face.root!, 'background', background);
  if (colour && face.id.title) setStyle(face.id.title, 'color', colour);
}
