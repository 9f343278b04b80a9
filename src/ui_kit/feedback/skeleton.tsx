/*
 * Renders grey placeholders in three forms: an overlay on hidden content, a column of text bars or
 * a single block. Children take precedence over the variant, and text with one line or fewer falls
 * back to the block. The animations are class names whose rules the module adds to the page when
 * it is first loaded.
 */
import { type CSSProperties, memo, type ReactNode } from 'react';
import css from './skeleton.css?inline';

export interface SkeletonProps {
  width?: number | string;
  height?: number | string;
  variant?: 'rectangular' | 'avatar' | 'circular' | 'rounded' | 'button' | 'text';
  animation?: 'pulse' | 'wave' | false;
  borderRadius?: number | string;
  /** of a "text" placeholder */
  lines?: number;
  /** in % */
  lastLineWidth?: number;
  style?: CSSProperties;
  className?: string;
  /** content whose shape the placeholder takes */
  children?: ReactNode;
}

/** A grey block that holds a place while a part of the page loads. */
export const Skeleton = memo(function Skeleton(props: SkeletonProps) {
  const {
    width = 100,
    height = 20,
    variant = 'rectangular',
    lines = 1,
    lastLineWidth = 75,
    children,
  } = props;
  // A given radius wins, even 0, since ?? passes over just null and undefined. Variants missing
  // from the table get 12.
  const borderRadius =
    props.borderRadius ?? { circular: '50%', avatar: '50%', rounded: 16 }[variant as string] ?? 12;
  const className = [animationClass(props.animation), props.className].filter(Boolean).join(' ');
  // The caller's style comes last and can override even the computed size.
  const block = (size: CSSProperties, key?: number) => (
    <div
      key={key}
      data-skeleton=""
      className={className || undefined}
      style={{
        background: 'var(--color-background-default, #d8d8d8)',
        overflow: 'hidden',
        borderRadius,
        ...size,
        ...props.style,
      }}
    />
  );

  // Hidden by visibility, the children still take up their room and so give the placeholder its
  // size.
  if (children)
    return (
      <div className={`skeleton-container ${className}`} style={{ borderRadius, ...props.style }}>
        <div style={{ visibility: 'hidden' }}>{children}</div>
        <div className="skeleton-overlay" data-skeleton="" style={{ borderRadius }} />
      </div>
    );
  if (variant !== 'text' || lines <= 1) return block({ width, height });

  const barWidth = typeof width === 'number' ? width : 200;
  const barHeight = typeof height === 'number' ? height : 16;
  // With width 300, three lines and the default 75 %, two bars are 300 px wide and the last is
  // 225. A width given as a string falls back to 200 px for the column.
  const bars = Array.from({ length: lines }, (_, index) =>
    block({ width: index === lines - 1 ? `${lastLineWidth}%` : '100%', height: barHeight }, index),
  );
  return <div style={{ display: 'flex', flexDirection: 'column', gap: 8, width: barWidth }}>{bars}</div>;
});

/**
 * Leaving the animation out means pulse; just an explicit false turns it off.
 */
function animationClass(animation: SkeletonProps['animation']) {
  if (animation === false) return '';
  return animation === 'wave' ? 'skeleton-wave' : 'skeleton-pulse';
}

const stylesId = 'skeleton-styles';

/** Installs the animations, once for the page. */
export function injectSkeletonStyles() {
  // The id keeps a second call from adding the same rules again.
  if (document.getElementById(stylesId)) return;
  const style = document.createElement('style');
  style.id = stylesId;
  style.textContent = css;
  document.head.append(style);
}

// The check lets the module load where there is no document, as in rendering outside a browser.
if (typeof document !== 'undefined') injectSkeletonStyles();
