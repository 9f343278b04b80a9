import { execFile } from 'node:child_process';
import { setTimeout as pause } from 'node:timers/promises';

/** Runs a program and gives what it printed. Rejects when it fails. */
export type RunCommand = (program: string, ...values: string[]) => Promise<string>;

/** ms */
const pauseAfterKill = 100;
/** A service that saves its data ends well before; one that hangs is ended the hard way after this many times. */
const politeKills = 30;
const mostKills = 40;

/** Ends every running driver service. False when a command failed, or one of them lives on. */
export async function killIotProcess(
  port: number,
  run: RunCommand = runCommand,
  platform = process.platform,
): Promise<boolean> {
  return platform === 'win32' ? killByName(run) : killByPort(port, run);
}

async function killByName(run: RunCommand): Promise<boolean> {
  try {
    const words = (await run('tasklist')).split(/\s+/);
    const names = new Set(words.filter((word) => word.includes('iot_driver')));
    const kills = await Promise.allSettled(
      [...names].map((name) => run('taskkill', '/f', '/t', '/im', name)),
    );
    return kills.every(({ status }) => status === 'fulfilled');
  } catch {
    return false;
  }
}

async function killByPort(port: number, run: RunCommand): Promise<boolean> {
  try {
    for (let kills = 0; kills < mostKills; kills += 1) {
      // The list cuts names after nine letters.
      const id = /iot_drive\D*(\d+)/.exec(await run('lsof', '-i', `:${port}`))?.[1];
      if (!id) return true;
      await run('kill', ...(kills < politeKills ? [id] : ['-9', id])).catch(() => {});
      await pause(pauseAfterKill);
    }
    return false;
  } catch {
    return false;
  }
}

function runCommand(program: string, ...values: string[]): Promise<string> {
  return new Promise((resolve, reject) => {
    execFile(program, values, { windowsHide: true }, (error, output) => {
      // Nothing to list is no failure either, though lsof ends with 1 then.
      const hasFoundNothing = program === 'lsof' && error?.code === 1 && !output;
      if (error && !hasFoundNothing) reject(error);
      else resolve(output);
    });
  });
}
