import { deepEqual } from '../../common';
import { fillMacroBuffer, KeyActionCodec, type KeyConfig } from '../../devices';

/** Equal macros may stand in different slots: the pages do not choose them. */
export const isSameFunction = (config: KeyConfig, old: KeyConfig | undefined) =>
  config.type === 'ConfigMacro' && old?.type === 'ConfigMacro'
    ? deepEqual({ ...config, macroIndex: old.macroIndex }, old)
    : deepEqual(config, old);

/** The same for everything that does the same, by whatever names it is called and from whatever slot it is played. */
export function valueOfFunction(config: KeyConfig): unknown {
  if (config.type !== 'ConfigMacro') return KeyActionCodec.configToMatrix(config) ?? config;
  return [config.macroType, ...(fillMacroBuffer(config.macro, config.repeatCount) ?? [])];
}
