import { CheckSumType } from '../../driver_link';
import type { InnerPart, ScreenFlash } from './inner_part';

/** Parts that several families have. */

const behindUsbPart = 0x10000;

export const commonWirelessPart = { offset: behindUsbPart, timeToEnter: 3000, pauseBetweenQuestions: 500 };

export const nordicPart: InnerPart = {
  offset: behindUsbPart,
  commands: { enter: 67, state: 195, start: 68, finish: 196 },
  isReady: (reply) => reply[1] === 1,
  questions: 10,
  pauseBetweenQuestions: 1000,
  ends: 1,
  timeToEnd: 10,
  endChecksum: CheckSumType.None,
};

export const screenPart: InnerPart = {
  offset: behindUsbPart,
  commands: { enter: 48, state: 176, start: 49, finish: 177 },
  isReady: (reply) => reply[0] === 176,
  questions: 5,
  pauseBetweenQuestions: 3000,
  mayBeSilent: true,
  ends: 1,
  timeToEnd: 1000,
};

export const lightPart: InnerPart = {
  offset: behindUsbPart,
  commands: { enter: 64, state: 192, start: 65, finish: 193 },
  isReady: (reply) => reply[0] === 192,
  questions: 5,
  pauseBetweenQuestions: 100,
  ends: 5,
  timeToEnd: 500,
};

export const screenFlash: ScreenFlash = {
  offset: 0,
  pageSize: 56,
  commands: { start: 178, page: 50 },
  pause: 5,
};
