import type { ReactNode } from 'react';

/** One file in sections/ for each family of widgets, with a `Section` as its default export. */
export interface Section {
  title: string;
  /** the ground that the pages show the family on */
  ground: 'dark' | 'light';
  /** renders with the gallery, as often as a page does */
  Content: () => ReactNode;
}

/** A row of widgets under their names. */
export function Row({ title, children }: { title: string; children: ReactNode }) {
  return (
    <div style={{ marginBottom: 20 }}>
      <div style={{ fontSize: 11, opacity: 0.6, marginBottom: 6 }}>{title}</div>
      <div style={{ display: 'flex', flexWrap: 'wrap', alignItems: 'center', gap: 16 }}>{children}</div>
    </div>
  );
}
