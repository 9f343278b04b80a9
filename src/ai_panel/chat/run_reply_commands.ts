import { toastRequests } from '../../driver_link';
import { getStrings, textOf } from '../../JSON';
import type { AiCommandResult } from '../commands/ai_command';
import { AiCommandFactory } from '../commands/ai_command_factory';
import { type CommandTarget, executeAiCommands, tooManyCommands } from '../commands/execute_ai_commands';
import { extractCommandJson } from './extract_command_json';

/** Runs the block of a reply. Gives one line for each command, what was done first. */
export async function runReplyCommands(text: string, target: CommandTarget): Promise<string> {
  const json = extractCommandJson(text);
  if (!json) {
    toastRequests.next({ type: 'error', message: '执行命令JSON格式错误' });
    return '';
  }
  const results = await executeAiCommands(json, target);
  const [done, failed] = [true, false].map((success) =>
    results.filter((result) => result.success === success),
  );
  return [...done!, ...failed!].map(tell).join('\n');
}

function tell({ funcName, success, message }: AiCommandResult): string {
  const strings = getStrings();
  if (message === tooManyCommands) return textOf(tooManyCommands);
  const outcome = success ? strings.执行完成 || '执行完成' : strings.执行失败 || '执行失败';
  // A request that was refused as a whole names no command.
  if (funcName === undefined) return outcome.charAt(0).toUpperCase() + outcome.slice(1);
  return `${nameOf(funcName)} ${outcome}`;
}

/** The name comes from outside: only those of the commands are looked up, any other is shown as it came. */
function nameOf(funcName: unknown): string {
  const name = String(funcName);
  if (!AiCommandFactory.commandMap.has(name)) return name;
  return (getStrings() as Record<string, string>)[name] || name;
}
