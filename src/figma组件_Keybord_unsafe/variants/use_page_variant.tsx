import { type ReactElement, useEffect, useMemo, useState } from 'react';
import { KeyboardSkeleton } from './keyboard_skeleton';
import { PageVariantKind } from './page_variant_kind';
import { PictureFrame } from './picture_frame';
import { resolvePageVariant } from './resolve_page_variant';

export class DeviceIdIsUndefinedError extends Error {
  override name = 'DeviceIdIsUndefinedError';
  constructor() {
    super('Device ID is undefined!');
  }
}

/** The value when the result arrives, or the error when it fails. */
export function toResultPair<Value>(
  result: Promise<Value>,
): Promise<[value: Value, error: undefined] | [value: undefined, error: unknown]> {
  return result.then(
    (value) => [value, undefined],
    (error) => [undefined, error],
  );
}

/**
 * The picture of the current keyboard, to be rendered as a child. It keeps its own size while it fits its parent
 * and is scaled down as a whole where the parent is narrower: in a row the parent needs `minWidth: 0`.
 */
export function usePageVariant(kind: PageVariantKind, deviceId: number | undefined): ReactElement | null {
  const [picture, setPicture] = useState<ReactElement | null>(() =>
    kind === PageVariantKind.Calibration ? null : <KeyboardSkeleton />,
  );

  useEffect(() => {
    let isWanted = true;
    const resolution = deviceId ? resolvePageVariant(kind) : Promise.reject(new DeviceIdIsUndefinedError());
    void toResultPair(resolution).then(([resolved]) => {
      // A slow answer must not replace the picture of the keyboard that came after.
      if (isWanted) setPicture(resolved ?? <KeyboardSkeleton />);
    });
    return () => {
      isWanted = false;
    };
  }, [kind, deviceId]);

  return useMemo(() => picture && <PictureFrame picture={picture} />, [picture]);
}
