/*
 * Renders texts with inline styles only: a single text in a box as high as its parent, and a
 * section heading with a coloured bar. In both, `style` goes to the outer box and `textStyle` to
 * the text itself; each is spread last, so it wins over the separate props for colour and size.
 */
import type { CSSProperties } from 'react';
import { palette } from '../art/palette';
import { FlexBox } from '../layout/flex_box';

const fontFamily = '"Source Han Sans SC", sans-serif';

export interface PlainTextProps {
  text?: string;
  style?: CSSProperties;
  textStyle?: CSSProperties;
  color?: string;
  fontSize?: number;
  fontWeight?: CSSProperties['fontWeight'];
  /** "left" and "right"; anything else is centred */
  align?: string;
  wrap?: boolean;
  className?: string;
}

/** A text without art: one line beside other content, or a paragraph with `wrap`. */
export function PlainText(props: PlainTextProps) {
  const { text, style, textStyle, className, wrap = false } = props;
  const { color = palette.dark, fontSize = 16, fontWeight = 400, align = 'center' } = props;
  // The flex row places the whole text, so this is what aligns a single line. An unknown value
  // such as `middle` finds no entry and falls back to `center`.
  const justifyContent = { left: 'flex-start', right: 'flex-end' }[align] ?? 'center';
  // Aligns the lines within the text, which shows once it has more than one.
  const textAlign = (align === 'left' || align === 'right' ? align : 'center') as CSSProperties['textAlign'];
  // `pre-wrap` keeps the line breaks in the text and also breaks long lines; `nowrap` turns line
  // breaks into spaces.
  const whiteSpace = wrap ? 'pre-wrap' : 'nowrap';
  return (
    <div
      className={className}
      style={{ display: 'flex', alignItems: 'center', height: '100%', justifyContent, ...style }}
    >
      <span style={{ color, fontFamily, fontSize, fontWeight, textAlign, whiteSpace, ...textStyle }}>
        {text}
      </span>
    </div>
  );
}

export interface SectionTitleProps {
  text?: string;
  fontSize?: number;
  color?: string;
  style?: CSSProperties;
  textStyle?: CSSProperties;
  /** accepted, without effect */
  active?: boolean;
}

/**
 * The gradient is the fallback for when `--CURRENT` is not set where the bar stands.
 */
const barFill = 'var(--CURRENT, linear-gradient(119deg, #74EBD5 -3.02%, #9FACE6 55.2%, #71A4F1 123.54%))';

/** The heading of a section, behind a bar in the accent colours. */
export function SectionTitle({
  text,
  fontSize = 18,
  color = palette.dark,
  style,
  textStyle,
}: SectionTitleProps) {
  // The bar keeps its 5px while the box beside it takes the remaining width, so the heading is
  // centred in that remainder and not in the whole row.
  return (
    <FlexBox type="左右" style={{ alignItems: 'center', marginTop: 10, marginBottom: 10, ...style }}>
      <div
        style={{ width: 5, height: 36, borderRadius: 7, marginRight: 5, flexShrink: 0, background: barFill }}
      />
      <div
        style={{ display: 'flex', flex: 1, alignItems: 'center', justifyContent: 'center', minHeight: 36 }}
      >
        <span
          style={{
            fontFamily,
            fontSize,
            color,
            fontWeight: 500,
            letterSpacing: 0,
            lineHeight: '22px',
            textAlign: 'center',
            ...textStyle,
          }}
        >
          {text}
        </span>
      </div>
    </FlexBox>
  );
}
