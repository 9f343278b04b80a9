/*
 * Takes the entries of a request in order, has the factory build a command for each, and collects
 * one result per entry that was run. An unknown name or a refused parameter becomes a failed
 * result and the next entry follows. An exception ends the loop instead: the results so far are
 * kept and one failure is added.
 */
import { WJ } from '../../store';
import type { AiCommandResult } from './ai_command';
import { AiCommandFactory } from './ai_command_factory';

export interface AiCommandEntry {
  func: string;
  param?: unknown;
}

/** Runs the commands of one request on one device, one after the other. */
export class AiCommandExecutor {
  constructor(private readonly receiver: WJ) {}

  async executeRequest({ funcs }: { funcs: AiCommandEntry[] }): Promise<AiCommandResult[]> {
    const results: AiCommandResult[] = [];
    try {
      // Each command is awaited before the next is built, so a later one works on the light as the
      // earlier one left it.
      for (const entry of funcs) results.push({ funcName: entry.func, ...(await this.execute(entry)) });
    } catch (error) {
      const { message } = error as Error;
      const errorMessage = `执行命令失败 ${JSON.stringify(funcs)}: ${message}`;
      results.push({
        funcName: funcs[0]?.func,
        success: false,
        errorMessage,
        errorType: 'UNKNOWN_ERROR',
      });
    }
    return results;
  }

  private async execute({ func, param }: AiCommandEntry): Promise<Omit<AiCommandResult, 'funcName'>> {
    const command = AiCommandFactory.createCommand(func, param);
    const told = JSON.stringify(param);
    if (!command) {
      const errorMessage = `未知命令! func: ${func}, param: ${told}`;
      return { success: false, errorMessage, errorType: 'INVALID_FUNCTION' };
    }
    // Asked before the device is handed over, so a refused command changes nothing. A `validate`
    // that throws, as for a missing number, is caught in `executeRequest` and ends the request.
    if (!command.validate()) {
      const errorMessage = `无效命令! | func: ${func} | param: ${told}`;
      return { success: false, errorMessage, errorType: 'INVALID_PARAMS' };
    }
    if (this.receiver instanceof WJ) command.injectCurrentDevice(this.receiver);
    return command.execute();
  }
}
