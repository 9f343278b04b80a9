import type { ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { zoomedPlace } from '../ui_kit';

/** Shows its children over everything, at a place of the window. Its component's parents hear nothing of their clicks. */
export function FixedPortal({ top, left, children }: { top: number; left: number; children?: ReactNode }) {
  return createPortal(
    <div style={{ position: 'fixed', ...zoomedPlace({ top, left }), zIndex: 9999 }}>{children}</div>,
    document.body,
  );
}
