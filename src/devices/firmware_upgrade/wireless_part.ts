import { sleep } from '../../common';
import { CheckSumType } from '../../driver_link';
import type { ImageForm } from './images';
import type { UpgradeRoad } from './usb_part';

/** Its boot loader answers at the device's own path. */
export interface WirelessPart extends ImageForm {
  /** Milliseconds that it takes to change over. */
  readonly timeToEnter: number;
  readonly pauseBetweenQuestions: number;
}

const stateQuery = 247;
const enterCommand = 248;
const questions = 10;
const timeToStart = 2000;

type State = 'boot loader' | 'firmware';

export async function boot_rf(device: UpgradeRoad, part: WirelessPart, path: string): Promise<boolean> {
  if (await runs(device, 'boot loader', path)) return true;
  await sleep(100);
  // It may leave before it has answered, so a failure says nothing.
  const command = [enterCommand, 0x55, 0xaa, 0x55, 0xaa, 0, 0];
  await device.sendMsgByPath(command, CheckSumType.Bit7, path).catch(() => false);
  await sleep(part.timeToEnter);
  return comesToRun(device, part, 'boot loader', path);
}

/** After a transfer the part starts by itself. */
export async function startsWirelessFirmware(
  device: UpgradeRoad,
  part: WirelessPart,
  path: string,
): Promise<boolean> {
  await sleep(timeToStart);
  return comesToRun(device, part, 'firmware', path);
}

async function comesToRun(
  device: UpgradeRoad,
  { pauseBetweenQuestions }: WirelessPart,
  state: State,
  path: string,
): Promise<boolean> {
  for (let question = 0; question < questions; question += 1) {
    if (await runs(device, state, path)) return true;
    await sleep(pauseBetweenQuestions);
  }
  return false;
}

/** While it changes over, the device may be gone for a moment. */
async function runs(device: UpgradeRoad, state: State, path: string): Promise<boolean> {
  const answer = device.commonMsgByPath([stateQuery], CheckSumType.Bit7, path, 10, 100);
  const reply = await answer.catch(() => undefined);
  const flag = state === 'boot loader' ? 1 : 0;
  return reply?.[7] === flag && reply[8] === flag;
}
