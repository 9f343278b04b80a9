import type { CSSProperties, ReactNode } from 'react';
import { useDivRef, useResizeRefresh } from '../../ui_kit';

export interface LegacyScaledKeyGridProps {
  /** px at full size */
  layoutW: number;
  layoutH: number;
  style?: CSSProperties;
  /** of the backdrop, which is 20 px wider than the keys on every side */
  bStyle?: CSSProperties;
  /** of the box with the keys */
  cStyle?: CSSProperties;
  children?: ReactNode;
}

const border = 40;

/** Keys as large as the box around them allows, and never larger than they were drawn. */
export function LegacyScaledKeyGrid(props: LegacyScaledKeyGridProps) {
  const { layoutW, layoutH, style, bStyle, cStyle, children } = props;
  const ref = useDivRef();
  useResizeRefresh(ref);
  const { clientWidth = 0, clientHeight = 0 } = ref.current ?? {};
  const scale = Math.max(0, Math.min((clientWidth - border) / layoutW, (clientHeight - border) / layoutH, 1));
  const [width, height] = [layoutW * scale, layoutH * scale];
  return (
    <div ref={ref} style={{ position: 'relative', width: '100%', height: '100%', ...style }}>
      <div style={{ ...centred, width: width + border, height: height + border, ...bStyle }} />
      <div style={{ ...centred, width, height, userSelect: 'none', ...cStyle }}>
        <div
          style={{ width: layoutW, height: layoutH, transform: `scale(${scale})`, transformOrigin: '0 0' }}
        >
          {children}
        </div>
      </div>
    </div>
  );
}

const centred: CSSProperties = {
  position: 'absolute',
  left: '50%',
  top: '50%',
  transform: 'translate(-50%, -50%)',
};
