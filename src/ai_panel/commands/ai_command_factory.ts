import type { AiCommand } from './ai_command';
import {
  SetLightBrightnessCommand,
  SetLightColorCommand,
  SetLightOptionCommand,
  SetLightSpeedCommand,
  SetLightTypeCommand,
  ToggleLightColorTypeCommand,
} from './light_commands';

/** Its parameter comes from outside: the command's `validate` is asked before it runs. */
// biome-ignore lint/suspicious/noExplicitAny: each command names what it takes
type AiCommandClass = new (parameter: any) => AiCommand;

/** Everything that the assistant may do. Names come from outside, and a map knows no others than these. */
const commandMap = new Map<string, AiCommandClass>([
  ['setLightColor', SetLightColorCommand],
  ['setLightType', SetLightTypeCommand],
  ['setLightBrightness', SetLightBrightnessCommand],
  ['setLightSpeed', SetLightSpeedCommand],
  ['setLightOption', SetLightOptionCommand],
  ['toggleLightColorType', ToggleLightColorTypeCommand],
]);

export const AiCommandFactory = {
  commandMap,
  createCommand(name: string, parameter: unknown): AiCommand | null {
    const Command = commandMap.get(name);
    return Command ? new Command(parameter) : null;
  },
  registerCommand(name: string, command: AiCommandClass): void {
    commandMap.set(name, command);
  },
};
