import type { TextKey } from '../../JSON';
import { appStore } from '../../store';
import type { AiCommandResult } from './ai_command';
import { AiCommandExecutor } from './ai_command_executor';

/** Where the commands of a reply belong. */
export interface CommandTarget {
  /** of the keyboard that was current when the user asked; another one is none of the reply's business */
  deviceKey: string;
  /** While the program is busy a change would be overwritten by what is read from the keyboard. */
  isBusy: () => boolean;
  /** Ends the wait. */
  signal: AbortSignal;
}

/** More than the lights of a keyboard have settings. */
const mostCommands = 20;
export const tooManyCommands: TextKey = '指令过多只执行了前20条';

const longestWait = 10_000;
const pauseBetweenLooks = 50;

const currentKeyboard = (): CommandTarget => ({
  deviceKey: appStore.getCurrentDeviceIdAddr(),
  isBusy: () => appStore.isWindowLocked,
  signal: new AbortController().signal,
});

/** Runs the commands that stand in a JSON text. Never rejects. */
export async function executeAiCommands(
  text: string,
  target = currentKeyboard(),
): Promise<AiCommandResult[]> {
  try {
    const request = JSON.parse(text);
    if (!Array.isArray(request?.funcs) || request.funcs.length === 0)
      throw new Error('aiRequest is undefined');
    await untilFree(target);
    const device = appStore.deviceDic[target.deviceKey];
    if (!device?.isOnline) throw new Error('currentDevice is undefined');
    const { funcs } = request;
    const results = await new AiCommandExecutor(device).executeRequest({
      funcs: funcs.slice(0, mostCommands),
    });
    const isCut = funcs.length > mostCommands;
    return isCut ? [...results, { success: false, message: tooManyCommands }] : results;
  } catch (error) {
    const message = (error as Error).message || 'Unknown error';
    return [{ success: false, message, errorType: 'UNKNOWN_ERROR' }];
  }
}

async function untilFree({ isBusy, signal }: CommandTarget): Promise<void> {
  const end = performance.now() + longestWait;
  while (isBusy()) {
    if (performance.now() > end) throw new Error('the program is busy');
    await new Promise((done) => setTimeout(done, pauseBetweenLooks));
    signal.throwIfAborted();
  }
}
