/*
 * Gives the pages named buttons, each of which fixes one `type` of `ArtButton` and passes on only
 * the props that suit it. None keeps state or draws anything itself. What differs is how the size
 * arrives: `ArtButton` applies `style` first and `w` and `h` after it, so a width given as `w`
 * beats one in `style`.
 */
import type { CSSProperties } from 'react';
import { ArtButton, type ArtButtonProps } from './art_button';

type CommonProps = Pick<ArtButtonProps, 'text' | 'disabled' | 'onClick' | 'style'>;

export interface PlainButtonProps extends CommonProps {
  /** invisible, but keeps its place */
  hidden?: boolean;
  w?: number;
  /**
   * Without it the title is fitted to the art's least height of 36 px. Two lines then allow
   * floor((36 - 6) / 2.4) = 12 px, so the title wraps only if one line would need less than that.
   */
  h?: number;
  backgroundColor?: string;
  defaultTextColor?: string;
  defaultBackgroundColor?: string;
  hoverTextColor?: string;
  hoverBackgroundColor?: string;
  /**
   * Seen only while the button is held down, since no `isCurrent` is passed on from here.
   */
  currentTextColor?: string;
  currentBackgroundColor?: string;
}

export function PlainButton(props: PlainButtonProps) {
  const { text, disabled, onClick, w, h, hidden, backgroundColor } = props;
  // `visible` is written out so that a face hidden earlier shows again. Both keys follow the
  // spread and win over the caller's `style`, even when `backgroundColor` is undefined. On an
  // enabled button a custom background for the current state is painted over this one.
  const style: CSSProperties = { ...props.style, visibility: hidden ? 'hidden' : 'visible', backgroundColor };
  return (
    <ArtButton
      type="普通"
      text={text}
      disabled={disabled}
      onClick={onClick}
      w={w}
      h={h}
      style={style}
      customizedTextColor={props.defaultTextColor}
      customizedBackgroundColor={props.defaultBackgroundColor}
      customizedHoverTextColor={props.hoverTextColor}
      customizedHoverBackgroundColor={props.hoverBackgroundColor}
      customizedCurrentTextColor={props.currentTextColor}
      customizedCurrentBackgroundColor={props.currentBackgroundColor}
    />
  );
}

export type SelectableButtonProps = CommonProps & Pick<ArtButtonProps, 'isCurrent' | 'w' | 'h'>;

/** One of several exclusive choices. */
export function SelectableButton({ text, disabled, onClick, isCurrent, style, w, h }: SelectableButtonProps) {
  return (
    <ArtButton
      type="selectable"
      text={text}
      disabled={disabled}
      onClick={onClick}
      isCurrent={isCurrent}
      style={style}
      w={w}
      h={h}
    />
  );
}

export function LargeButton({ text, disabled, onClick, style }: CommonProps) {
  // The caller's `style` may replace these two, but not the width of 202. The art asks for 152 px
  // beside the text, so its spacers give way: a title of 64 px keeps 69 on each side.
  const wide: CSSProperties = { maxWidth: '302px', whiteSpace: 'nowrap', ...style };
  return <ArtButton type="large" text={text} disabled={disabled} onClick={onClick} w={202} style={wide} />;
}

export function ModalCancelButton({ text, disabled, onClick, style }: CommonProps) {
  // The width goes through `style` and not `w`, so that a caller's own width can replace it. This
  // art has no `disable` picture, so a disabled button is shown at half opacity.
  return (
    <ArtButton
      type="modal_cancel"
      text={text}
      disabled={disabled}
      onClick={onClick}
      style={{ width: '120px', ...style }}
    />
  );
}

export function ModalConfirmButton({ text, disabled, onClick, style }: CommonProps) {
  return (
    <ArtButton
      type="modal_confirm"
      text={text}
      disabled={disabled}
      onClick={onClick}
      style={{ width: '120px', ...style }}
    />
  );
}
