import type { CSSProperties, ReactNode } from 'react';
import { FlexBox } from '../ui_kit';

const look: CSSProperties = {
  flex: 1,
  maxWidth: '95%',
  flexShrink: 1,
  position: 'relative',
  justifyContent: 'space-between',
  gap: 16,
};

/** The row of a keyboard page that holds the picture and what stands beside it. */
export function KeyboardPictureRow({ children }: { children?: ReactNode }) {
  return (
    <FlexBox type="左右" w="95%" style={look}>
      {children}
    </FlexBox>
  );
}
