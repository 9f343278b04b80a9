import { deepEqual } from '../../common';
import type { KeyConfig } from '../../devices';

/** Equal macros may stand in different slots: the pages do not choose them. */
export const isSameFunction = (config: KeyConfig, old: KeyConfig | undefined) =>
  config.type === 'ConfigMacro' && old?.type === 'ConfigMacro'
    ? deepEqual({ ...config, macroIndex: old.macroIndex }, old)
    : deepEqual(config, old);
