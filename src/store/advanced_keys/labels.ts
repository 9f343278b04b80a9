import type { AppStore } from '../app_store_shape';

/** The labels of a combination's keys; a key without one shows its id. */
export const comboText = (store: AppStore, keys: readonly string[], separator: string) =>
  keys.map((key) => store.keyCodeToDisplayText[key] || key).join(separator);
