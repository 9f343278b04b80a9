import { memo } from 'react';

/** Stands in for every keyboard picture that is not there. */
export const KeyboardSkeleton = memo(function KeyboardSkeleton() {
  return (
    <div
      data-keyboard-skeleton=""
      style={{
        width: 932,
        height: 299,
        borderRadius: 12,
        background: 'var(--color-background-default, #d8d8d8)',
      }}
    />
  );
});
