import { type KeyConfig, macroSlotCount } from '../../devices';

/** The macro slots that the records use; one may occur more than once. */
export const macroSlotsIn = (layers: readonly { configs: readonly KeyConfig[] }[]): number[] =>
  layers.flatMap(({ configs }) =>
    configs.flatMap((config) =>
      config.type === 'ConfigMacro' && config.macroIndex !== undefined ? [config.macroIndex] : [],
    ),
  );

/** Nothing when all are taken. */
export function lowestFreeSlot(used: readonly number[]): number | undefined {
  for (let slot = 0; slot < macroSlotCount; slot += 1) if (!used.includes(slot)) return slot;
  return undefined;
}
