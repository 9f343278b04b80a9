import type { KeyConfig, KeyConfigOf } from '../../devices';
import type { ToldLayer } from '../../store';
import type { MouseButtons } from './mouse_buttons';

type Macro = KeyConfigOf<'ConfigMacro'>;

/** The buttons of a profile, with the steps of their macros. Nothing when nobody knows those. */
export async function tellButtons(buttons: MouseButtons, profile: number): Promise<ToldLayer | undefined> {
  await buttons.___getKeyConfigByCmd(profile);
  const held = buttons.configsOf(profile);
  const macros = held.filter((config) => config.type === 'ConfigMacro');
  const knowledge =
    buttons.dev.type === 'mouse' ? [] : macros.map((macro) => buttons.steps.knowledgeOf(macro));
  if (knowledge.includes('none')) {
    buttons.wj.layerReading.reason = '鼠标不会告知宏的步骤请重新设置宏后再保存';
    return undefined;
  }

  const configs: KeyConfig[] = [];
  for (const config of held) {
    configs.push(config.type === 'ConfigMacro' ? asNewMacro(await buttons.withSteps(config)) : config);
  }
  const reportRate = buttons.rateOf(profile);
  return {
    subLayers: [configs],
    modes: [],
    ...(reportRate !== undefined && { reportRate }),
    ...(knowledge.includes('old') && { hasOldMacros: true }),
  };
}

/** With its slot, a macro without steps would stand for whatever that slot holds when it is applied. */
function asNewMacro(config: Macro): Macro {
  const { macroIndex: _, ...withoutSlot } = config;
  return config.macro.length > 0 ? config : withoutSlot;
}
