import { createPortal } from 'react-dom';
import { FlexBox } from '../layout/flex_box';
import { pageZoom } from '../layout/page_zoom';
import { TextLabel } from './text_label';

export interface LoadingOverlayProps {
  /** Covers the whole window, so that nothing can be pressed. */
  shouldLockScreen?: boolean;
  text?: string;
}

export function LoadingOverlay({ shouldLockScreen, text }: LoadingOverlayProps) {
  const content = (
    <>
      <div style={spinnerStyle} role="progressbar" aria-label={text || undefined} />
      {text ? <TextLabel type="正文内容_黑底白字" text={text} wrap style={{ textAlign: 'center' }} /> : null}
    </>
  );
  if (!shouldLockScreen)
    return (
      <FlexBox type="上下" style={{ justifyContent: 'center', gap: 15 }}>
        {content}
      </FlexBox>
    );
  // At the end of the document: a page that slides in would otherwise carry the layer along.
  return createPortal(
    <FlexBox type="上下" w="full" h="full" style={lockStyle}>
      <FlexBox type="上下" style={{ ...plateStyle, zoom: pageZoom() }}>
        {content}
      </FlexBox>
    </FlexBox>,
    document.body,
  );
}

const spinnerStyle = {
  width: 50,
  height: 50,
  boxSizing: 'border-box',
  flexShrink: 0,
  border: '5px solid var(--color-background-not-selected)',
  borderTopColor: 'var(--color-background-selected)',
  borderRadius: '50%',
  animation: 'spinAnimation_2 1s linear infinite',
} as const;

const lockStyle = {
  position: 'fixed',
  top: 0,
  left: 0,
  justifyContent: 'center',
  background: 'rgba(0, 0, 0, 0.3)',
  zIndex: 9999,
  cursor: 'wait',
  // It keeps the pointer away from the start, but a wait that nobody notices shall not flicker.
  animation: 'appear 0.2s 0.15s backwards',
} as const;

/** White text must stay legible whatever lies below. */
const plateStyle = {
  gap: 15,
  padding: '24px 32px',
  borderRadius: 12,
  background: 'rgba(41, 44, 55, 0.9)',
} as const;
