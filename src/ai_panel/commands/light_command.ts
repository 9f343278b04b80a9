import type { LightEntry, LightRefusal, WJ } from '../../store';
import { appStore } from '../../store';
import { AiCommand, type AiCommandResult, type AiErrorType } from './ai_command';

type Outcome = Omit<AiCommandResult, 'funcName'>;

/** A command that changes the light under the keys. What cannot be done throws, and nothing has changed then. */
export abstract class LightCommand<Parameter> extends AiCommand {
  protected abstract readonly failure: string;
  protected readonly errorType: AiErrorType | undefined;

  /** It comes from outside and may be anything. */
  constructor(protected readonly parameter: Parameter) {
    super();
  }

  /** Gives the sentence that tells what was done. */
  protected abstract change(device: WJ): string;

  override async execute(): Promise<Outcome> {
    try {
      if (!this.currentDevice) throw new Error('currentDevice is undefined');
      return { success: true, message: this.change(this.currentDevice) };
    } catch (error) {
      return this.tellFailure(error);
    }
  }

  protected tellFailure(error: unknown): Outcome {
    const { errorType } = this;
    return { success: false, message: `${this.failure}${error}`, ...(errorType && { errorType }) };
  }
}

/** Without it there is nothing to change. */
export class MissingLight extends Error {
  override readonly name = 'Error';
}

export function effectInUse(device: WJ): LightEntry {
  if (!device.light.lightType) throw new MissingLight('currentLightType is undefined');
  const effect = appStore.lightEffectInUse(device, 'light');
  if (!effect) throw new MissingLight('lightData is undefined');
  return effect;
}

export function demand(refusal: LightRefusal | undefined): void {
  if (refusal) throw new Error(refusal === 'lacks effect' ? 'lightData is undefined' : refusal);
}

/** A number at the start of the text counts: "42.7" is 42. */
export const toInteger = (parameter: unknown): number => Number.parseInt(textForm(parameter), 10);

/** A missing parameter ends the whole request. */
export function textForm(parameter: unknown): string {
  if (parameter === undefined || parameter === null) throw new Error('param is missing');
  return String(parameter);
}
