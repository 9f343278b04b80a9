import { type KeyConfig, toPlayableEvents } from '../../devices';
import type { ToldLayer } from '../../store';
import type { MouseButtons } from './mouse_buttons';

/** The buttons of a profile, with the steps of their macros as far as the mouse tells them. */
export async function tellButtons(buttons: MouseButtons, profile: number): Promise<ToldLayer> {
  await buttons.___getKeyConfigByCmd(profile);
  const configs: KeyConfig[] = [];
  for (const config of buttons.configsOf(profile)) configs.push(await withSteps(buttons, config));
  const reportRate = buttons.rateOf(profile);
  return { subLayers: [configs], modes: [], ...(reportRate !== undefined && { reportRate }) };
}

async function withSteps({ dev }: MouseButtons, config: KeyConfig): Promise<KeyConfig> {
  if (config.type !== 'ConfigMacro' || config.macroIndex === undefined || dev.type !== 'mouse') return config;
  const told = await dev.getMacro(config.macroIndex);
  if (!told) throw new Error('The mouse does not tell its macros.');
  return { ...config, macro: toPlayableEvents(told.macroEvents), repeatCount: told.repeatCount };
}
