import type { CSSProperties, ReactNode } from 'react';

const packedGrid: CSSProperties = {
  display: 'grid',
  width: '100%',
  height: '100%',
  boxSizing: 'border-box',
  padding: '1rem',
  alignContent: 'start',
  overflow: 'auto',
};

/** Cells of at least 3 rem, with gaps that follow the window. */
export function AutoFillGrid({ children }: { children?: ReactNode }) {
  const style = {
    ...packedGrid,
    gridTemplateColumns: 'repeat(auto-fill, minmax(3rem, 1fr))',
    gap: 'clamp(0.8rem, 1.2vw, 1.5rem)',
  };
  return <div style={style}>{children}</div>;
}

/** Cells of at least 60 px, 12 px apart. */
export function PixelAutoFillGrid({ children }: { children?: ReactNode }) {
  const style = { ...packedGrid, gridTemplateColumns: 'repeat(auto-fill, minmax(60px, 1fr))', gap: '12px' };
  return <div style={style}>{children}</div>;
}

export interface UserDataGridProps {
  /** one column for each, as wide as its `width`, a track size such as "1fr" */
  columns?: { width: string }[];
  style?: CSSProperties;
  children?: ReactNode;
}

/** The rows of a list of saved works. */
export function UserDataGrid({ columns, style, children }: UserDataGridProps) {
  const gridStyle: CSSProperties = {
    ...style,
    display: 'grid',
    width: '100%',
    height: '100%',
    gridTemplateColumns: columns?.map(({ width }) => width).join(' '),
    rowGap: 0,
    columnGap: 'clamp(10px, 1.56vw - 10px, 20px)',
    alignItems: 'center',
  };
  return (
    <div id="grid-view-for-user-data" style={gridStyle}>
      {children}
    </div>
  );
}
