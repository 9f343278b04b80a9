import type { CSSProperties, ReactNode } from 'react';

interface BoxProps {
  /** px from the top left of the keyboard */
  x?: number;
  y?: number;
  /** px; the width of the content without it */
  width?: number;
  height?: number;
  className?: string;
  children?: ReactNode;
}

/** A key of the calibration picture. */
export function CalibrationCellBox({ x = 0, y = 0, width, height, className, children }: BoxProps) {
  const place: CSSProperties = { left: x, top: y, width: width || 'auto', height: height || 42 };
  return (
    <div className={className} style={{ ...boxLook, ...place }}>
      {children}
    </div>
  );
}

interface OverlayProps {
  /** 0 to 100, of the key's height without its margin */
  overlayHeightPercent: number;
  overlayColor?: string;
  overlayBackgroundOpacity: number;
}

/** How far the key has been calibrated, from its top edge down. */
export function CalibrationCellOverlay(props: OverlayProps) {
  const { overlayHeightPercent, overlayColor = '#74EBD5', overlayBackgroundOpacity } = props;
  const height = `calc((100% - 6px) * ${overlayHeightPercent / 100})`;
  const fill = { height, background: overlayColor, opacity: overlayBackgroundOpacity };
  return <div style={{ ...overlayLook, ...fill }} />;
}

export function CalibrationCellLabel({ size = 12, children }: { size?: number; children?: ReactNode }) {
  return <span style={{ ...labelLook, fontSize: size }}>{children}</span>;
}

const boxLook: CSSProperties = {
  position: 'absolute',
  boxSizing: 'border-box',
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'center',
  gap: 10,
  padding: '12px 11.5px',
  borderRadius: 6,
  background: '#3E3E3E',
  userSelect: 'none',
};

const overlayLook: CSSProperties = {
  position: 'absolute',
  left: 3,
  top: 3,
  width: 'calc(100% - 6px)',
  borderRadius: 4,
  pointerEvents: 'none',
  transition: 'opacity 0.1s ease-in-out',
};

const labelLook: CSSProperties = {
  position: 'relative',
  zIndex: 1,
  color: '#FFFFFF',
  fontFamily: '"Source Han Sans SC", sans-serif',
  fontWeight: 400,
  lineHeight: '1.5em',
  textAlign: 'center',
  whiteSpace: 'nowrap',
  // Legible on the filled key too.
  textShadow: '0 0 2px rgb(30 33 41 / 80%)',
};
