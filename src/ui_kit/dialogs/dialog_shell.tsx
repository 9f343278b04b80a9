import type { CSSProperties, ReactNode } from 'react';
import { createPortal } from 'react-dom';
import { appStore } from '../../store';
import { textOf } from '../text/text_of';

export interface DialogShellProps {
  /** without content nothing is shown */
  children?: ReactNode;
  onClose?: () => void;
  padding?: string;
  maxHeight?: string;
}

/** The dark dialog of the keyboard pages. */
export function DialogShell({ children, onClose, padding = '45px', maxHeight = 'auto' }: DialogShellProps) {
  if (!children) return null;
  const isDimmed = appStore.isShowRTStabSettingsDialogWindow;

  function close() {
    onClose?.();
    appStore.isHighlightKeyCells = false;
  }

  // At the end of the document: a page that slides in would otherwise carry the layer along.
  return createPortal(
    <div style={{ ...layerStyle, background: isDimmed ? 'rgba(0, 0, 0, 0.5)' : 'transparent' }}>
      <div
        ref={takeFocus}
        role="dialog"
        aria-modal="true"
        tabIndex={-1}
        onKeyDown={({ key }) => key === 'Escape' && close()}
        style={{ ...panelStyle, padding, maxHeight, animation: isDimmed ? undefined : slideIn }}
      >
        <button type="button" aria-label={textOf('取消')} style={closeStyle} onClick={close}>
          ✕
        </button>
        {children}
      </div>
    </div>,
    document.body,
  );
}

/** Until the dialog closes: keys would press what lies below it, and Tab would find it last of all. */
function takeFocus(panel: HTMLElement | null) {
  const focusedBefore = document.activeElement;
  panel?.focus();
  return () => {
    if (focusedBefore instanceof HTMLElement) focusedBefore.focus();
  };
}

const slideIn = 'slideUp 0.6s cubic-bezier(0.4, 0, 0.2, 1)';

export const layerStyle: CSSProperties = {
  position: 'fixed',
  inset: 0,
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'center',
  zIndex: 1000,
};

const panelStyle: CSSProperties = {
  position: 'relative',
  display: 'flex',
  flexDirection: 'column',
  background: '#292C37',
  color: '#FFFFFF',
  borderRadius: '24px',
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
