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

/** What each kind of page showed last: coming back to a page must not flash a placeholder. */
const lastPictures = new Map<PageVariantKind, { deviceId: number; picture: ReactElement }>();

function firstPicture(kind: PageVariantKind, deviceId: number | undefined): ReactElement | null {
  const last = lastPictures.get(kind);
  if (last && last.deviceId === deviceId) return last.picture;
  return kind === PageVariantKind.Calibration ? null : <KeyboardSkeleton />;
}

/**
 * The picture of the current keyboard, to be rendered as a child. It is as high as its parents say in
 * `--picture-height`, but never wider than its parent: in a row that needs `minWidth: 0`.
 */
export function usePageVariant(kind: PageVariantKind, deviceId: number | undefined): ReactElement | null {
  const [picture, setPicture] = useState(() => firstPicture(kind, deviceId));

  useEffect(() => {
    let isWanted = true;
    const resolution = deviceId ? resolvePageVariant(kind) : Promise.reject(new DeviceIdIsUndefinedError());
    void toResultPair(resolution).then(([resolved]) => {
      // A slow answer must not replace the picture of the keyboard that came after.
      if (!isWanted) return;
      setPicture(resolved ?? <KeyboardSkeleton />);
      if (resolved && deviceId) lastPictures.set(kind, { deviceId, picture: resolved });
    });
    return () => {
      isWanted = false;
    };
  }, [kind, deviceId]);

  return useMemo(() => picture && <PictureFrame picture={picture} />, [picture]);
}
