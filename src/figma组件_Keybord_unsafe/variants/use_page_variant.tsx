import type { ReactElement } from 'react';
import { KeyboardSkeleton } from './keyboard_skeleton';
import { PageVariantKind } from './page_variant_kind';

/**
 * The picture of the current keyboard, to be rendered as a child. It keeps its own size while it fits its parent
 * and is scaled down as a whole where the parent is narrower: in a row the parent needs `minWidth: 0`.
 */
export function usePageVariant(kind: PageVariantKind, _deviceId: number | undefined): ReactElement | null {
  return kind === PageVariantKind.Calibration ? null : <KeyboardSkeleton />;
}
