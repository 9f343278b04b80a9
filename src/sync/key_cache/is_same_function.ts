import { deepEqual } from '../../common';
import { fillMacroBuffer, KeyActionCodec, type KeyConfig } from '../../devices';

/** Equal macros may stand in different slots: the pages do not choose them. */
export const isSameFunction = (config: KeyConfig, old: KeyConfig | undefined) =>
  config.type === 'ConfigMacro' && old?.type === 'ConfigMacro'
    ? deepEqual({ ...config, macroIndex: old.macroIndex }, old)
    : deepEqual(config, old);

/**
 * What an action does, how it plays and what it plays: the same for all that do the same, by whatever names they are
 * called and from whatever slot they are played. A macro gets its steps before the key or button is told of it.
 */
export function valuesOfAction(config: KeyConfig): { does: unknown; playsHow: unknown; plays: unknown } {
  if (config.type !== 'ConfigMacro') {
    return { does: KeyActionCodec.configToMatrix(config) ?? config, playsHow: 'nothing', plays: 'nothing' };
  }
  const plays = [...(fillMacroBuffer(config.macro, config.repeatCount) ?? [])];
  return { does: 'a macro', playsHow: config.macroType, plays };
}
