import type { KeyConfig } from '../../devices';
import { identify, isSameKey } from '../../keys';
import { appStore } from '../../store';

/** The remaps of the layer that the page shows. */
export function configsOnShow(): readonly KeyConfig[] {
  const { 所有改键信息, 所有Fn改键信息 } = appStore.getCurrentDevice().KB改键设置;
  const { isFnLayer } = appStore;
  const profile = isFnLayer ? appStore.板载_fn层 : appStore.板载;
  const layer = (isFnLayer ? 所有Fn改键信息 : 所有改键信息).find(
    (entry) =>
      entry.profile === profile &&
      entry.sonProfile === appStore.getCurrentSonProfile() &&
      entry.isFn === isFnLayer,
  );
  return layer?.configs ?? [];
}

/** A second key of a kind has records of its own. */
export function isConfigOf(key: string) {
  const identity = identify(key);
  return (config: KeyConfig) => identity !== undefined && isSameKey(config, identity);
}
