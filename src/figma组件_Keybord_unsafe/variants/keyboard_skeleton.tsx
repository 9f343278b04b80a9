import { memo } from 'react';
import { Skeleton } from '../../ui_kit';

/** Stands in for every keyboard picture that is not there. */
export const KeyboardSkeleton = memo(function KeyboardSkeleton() {
  return (
    <Skeleton
      variant="rectangular"
      width={932}
      height={299}
      animation="wave"
      borderRadius={12}
      style={{ background: 'var(--color-background-default, #d8d8d8)' }}
    />
  );
});
