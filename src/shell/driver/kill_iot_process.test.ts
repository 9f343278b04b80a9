/*
 * Checks which commands killIotProcess gives, in which order, and what it concludes from their
 * output, without running a real one. It is handed a played run function and a platform, so both
 * ways of ending services are tested on any system.
 */
import { expect, test } from 'vitest';
import { killIotProcess } from './kill_iot_process';

/** A system that notes the commands and answers them in turn; an error makes its command fail. */
function system(answers: (string | Error)[]) {
  const commands: string[] = [];
  const run = async (...command: string[]) => {
    commands.push(command.join(' '));
    // When the answers run out, a command succeeds and prints nothing, which for lsof means that
    // no service is left.
    const answer = answers.shift() ?? '';
    if (answer instanceof Error) throw answer;
    return answer;
  };
  return { commands, run };
}
/**
 * The name is cut to nine letters as lsof does it, and the first digits after it are the process
 * id: 71 for list(71).
 */
const list = (id: number) =>
  `COMMAND   PID USER\niot_drive ${id} root 28u IPv4 TCP localhost:3814 (LISTEN)\n`;
const windowsList =
  'System  4 Services\r\niot_driver_v217.exe  88 Console\r\niot_driver_v218.exe  89 Console';

test.each([
  {
    name: 'every copy on Windows, also after one that cannot be ended',
    platform: 'win32' as const,
    answers: [windowsList, new Error('Access is denied'), ''],
    commands: [
      'tasklist',
      'taskkill /f /t /im iot_driver_v217.exe',
      'taskkill /f /t /im iot_driver_v218.exe',
    ],
    result: false,
  },
  {
    name: 'one after the other elsewhere, whether or not "kill" complains',
    platform: 'darwin' as const,
    answers: [list(71), new Error('No such process'), list(72), '', ''],
    commands: ['lsof -i :3814', 'kill 71', 'lsof -i :3814', 'kill 72', 'lsof -i :3814'],
    result: true,
  },
  {
    name: 'no other program that uses the port',
    platform: 'linux' as const,
    answers: ['chromium 12 root 20u IPv4 TCP localhost:49496->localhost:3814'],
    commands: ['lsof -i :3814'],
    result: true,
  },
  {
    name: 'nothing without the command that lists',
    platform: 'linux' as const,
    answers: [new Error('lsof: not found')],
    commands: ['lsof -i :3814'],
    result: false,
  },
])('ends $name', async ({ platform, answers, commands, result }) => {
  // The played system takes answers off its list, so it gets a copy and the table stays whole.
  const { run, commands: given } = system([...answers]);
  expect(await killIotProcess(3814, run, platform)).toBe(result);
  expect(given).toEqual(commands);
});
