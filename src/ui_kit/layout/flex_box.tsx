import { type CSSProperties, type MouseEventHandler, memo, type ReactNode, type Ref, useMemo } from 'react';
import { sameProps } from './same_props';

export type FlexKind = '左右' | '左右___主轴居中' | '上下' | '上下___交叉轴居左';

export interface FlexBoxProps {
  /** px as a number, "full" for 100 %, "auto" or nothing for no size, any other text as it stands */
  w?: number | string;
  h?: number | string;
  type?: FlexKind | (string & {});
  /** Sizes and display given here have no effect: `w` and `h` decide. */
  style?: CSSProperties;
  id?: string;
  className?: string;
  title?: string;
  divRef?: Ref<HTMLDivElement>;
  onClick?: MouseEventHandler<HTMLDivElement>;
  /** Of the main button alone: the others move no thumb. */
  onMouseDown?: MouseEventHandler<HTMLDivElement>;
  onMouseUp?: MouseEventHandler<HTMLDivElement>;
  onMouseEnter?: MouseEventHandler<HTMLDivElement>;
  onMouseLeave?: MouseEventHandler<HTMLDivElement>;
  children?: ReactNode;
}

/** The layout box of every page, and the container of every art cell. */
export const FlexBox = memo(function FlexBox(props: FlexBoxProps) {
  const { w, h, type, style, onMouseDown } = props;
  const boxStyle = useMemo(() => flexBoxStyle({ w, h, type, style }), [w, h, type, style]);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: widgets give their box its role themselves
    // biome-ignore lint/a11y/useKeyWithClickEvents: keys press a control through useControl
    <div
      ref={props.divRef}
      id={props.id}
      className={props.className}
      title={props.title}
      style={boxStyle}
      onClick={props.onClick}
      onMouseDown={onMouseDown && ((event) => event.button === 0 && onMouseDown(event))}
      onMouseUp={props.onMouseUp}
      onMouseEnter={props.onMouseEnter}
      onMouseLeave={props.onMouseLeave}
    >
      {props.children}
    </div>
  );
}, sameProps);

export function flexBoxStyle({ w, h, type, style }: Pick<FlexBoxProps, 'w' | 'h' | 'type' | 'style'>) {
  const base: CSSProperties = {
    display: 'flex',
    width: lengthOf(w),
    height: lengthOf(h),
    minWidth: typeof w === 'number' ? `${w}px` : undefined,
    minHeight: typeof h === 'number' ? `${h}px` : undefined,
  };
  switch (type) {
    case '左右___主轴居中':
      return { alignItems: 'center', justifyContent: 'center', ...style, ...base };
    case '上下':
      return { alignItems: 'center', flexDirection: 'column', ...style, ...base } as CSSProperties;
    case '上下___交叉轴居左':
      return { ...style, ...base, alignItems: 'flex-start', flexDirection: 'column' } as CSSProperties;
    default:
      return { ...style, ...base, alignItems: style?.alignItems ?? 'center' };
  }
}

/** The px of a design become rem, so that pages scale with the root's text size. */
function lengthOf(size: number | string | undefined) {
  if (typeof size === 'number') return `${size / 16}rem`;
  if (size === 'full') return '100%';
  return size === 'auto' ? undefined : size;
}
