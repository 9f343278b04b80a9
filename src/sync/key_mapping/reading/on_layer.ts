import type { KeyMapping } from '../key_mapping';

/**
 * Keyboards tell and take the travels of the layer in use alone, so this one turns to another for a moment. False when
 * it does not, or the work has failed.
 */
export async function onLayer(
  mapping: KeyMapping,
  profile: number,
  work: () => Promise<boolean>,
): Promise<boolean> {
  const { dev, prev按键层索引: shown } = mapping;
  let isDone = false;
  try {
    isDone = (await dev.setCurrentProfile(profile)) && (await work());
  } finally {
    // Until it is back, nobody knows on which layer it works.
    mapping.isProfileKnown = false;
    mapping.hasProfileNews = true;
    const isBack = await dev.setCurrentProfile(shown);
    if (isBack) {
      mapping.isProfileKnown = true;
      mapping.hasProfileNews = false;
    }
    isDone &&= isBack;
  }
  return isDone;
}
