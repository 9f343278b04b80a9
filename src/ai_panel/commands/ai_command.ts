import type { WJ } from '../../store';

export type AiErrorType = 'INVALID_FUNCTION' | 'INVALID_PARAMS' | 'UNKNOWN_ERROR';

export interface AiCommandResult {
  /** Absent when the request was refused as a whole. */
  funcName?: string;
  success: boolean;
  message?: string;
  errorMessage?: string;
  errorType?: AiErrorType;
}

/** One thing that the assistant may do to a device. */
export class AiCommand {
  currentDevice: WJ | undefined;

  validate(): boolean {
    return true;
  }

  async execute(): Promise<Omit<AiCommandResult, 'funcName'>> {
    return { success: true };
  }

  getDescription(): string {
    return '';
  }

  injectCurrentDevice(device?: WJ): void {
    this.currentDevice = device;
  }
}
