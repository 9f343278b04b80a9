import type { CSSProperties, ReactNode } from 'react';
import { textOf } from '../../JSON';
import { surroundings } from '../surroundings';
import { Dialog } from './dialog';

export interface DialogShellProps {
  /** without content nothing is shown */
  children?: ReactNode;
  onClose?: () => void;
  padding?: string;
  maxHeight?: string;
  /** It stays usable while the program is busy. */
  isAboveLock?: boolean;
  /** The page behind it becomes darker. */
  isDimmed?: boolean;
}

/** The dark dialog of the keyboard pages. No key closes it: some of what it holds takes all keys. */
export function DialogShell({
  children,
  onClose,
  padding = '45px',
  maxHeight = 'auto',
  isAboveLock,
  isDimmed,
}: DialogShellProps) {
  if (!children) return null;

  function close() {
    onClose?.();
    surroundings.isHighlightKeyCells = false;
  }

  return (
    <Dialog
      dim={isDimmed ? 0.5 : 0}
      isAboveLock={isAboveLock}
      style={{ ...panelStyle, padding, maxHeight, animation: isDimmed ? undefined : slideIn }}
    >
      <button type="button" aria-label={textOf('取消')} style={closeStyle} onClick={close}>
        ✕
      </button>
      {children}
    </Dialog>
  );
}

const slideIn = 'slideUp 0.6s cubic-bezier(0.4, 0, 0.2, 1)';

const panelStyle: CSSProperties = {
  position: 'relative',
  display: 'flex',
  flexDirection: 'column',
  background: '#292C37',
  color: '#FFFFFF',
  borderRadius: '24px',
  // The page below may be as dark as the panel.
  boxShadow: '0 8px 40px rgb(0 0 0 / 40%)',
};

const closeStyle: CSSProperties = {
  position: 'absolute',
  top: '16px',
  right: '16px',
  width: '24px',
  height: '24px',
  padding: 0,
  border: 'none',
  background: 'none',
  color: '#FFFFFF',
  fontSize: '16px',
  lineHeight: '24px',
  cursor: 'pointer',
};
