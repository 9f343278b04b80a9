import type { ReactElement } from 'react';
import { getKeyLayoutByDeviceId } from '../../catalogue';
import { KeyboardSkeleton } from './keyboard_skeleton';
import type { PageVariantKind } from './page_variant_kind';

export class DeviceIdIsUndefinedError extends Error {
  override name = 'DeviceIdIsUndefinedError';
  constructor() {
    super('Device ID is undefined!');
  }
}

export const KeyLayoutLookup = { getKeyLayoutByDeviceId };

/** The value when the result arrives, or the error when it fails. */
export function toResultPair<Value>(
  result: Promise<Value>,
): Promise<[value: Value, error: undefined] | [value: undefined, error: unknown]> {
  return result.then(
    (value) => [value, undefined],
    (error) => [undefined, error],
  );
}

/** The picture of the current keyboard for a page; never fails. */
export async function resolvePageVariant(_kind: PageVariantKind): Promise<ReactElement> {
  return <KeyboardSkeleton />;
}
