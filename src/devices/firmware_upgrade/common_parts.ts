import { CheckSumType } from '../../driver_link';
import type { InnerPart, ScreenFlash } from './inner_part';

const FEA_CMD_SET_NORDIC_BOOT = 67;
const FEA_CMD_GET_NORDIC_BOOT = 195;
const FEA_CMD_SET_NORDIC_BOOTSTART = 68;
const FEA_CMD_GET_NORDIC_BOOTSTART = 196;
const FEA_CMD_SET_OLEDBOOTLOADER = 48;
const FEA_CMD_GET_OLEDBOOTLOADER = 176;
const FEA_CMD_SET_OLEDBOOTSTART = 49;
const FEA_CMD_GET_OLEDBOOTCHECKSUM = 177;
const FEA_CMD_SET_MLEDBOOTLOADER = 64;
const FEA_CMD_GET_MLEDBOOTLOADER = 192;
const FEA_CMD_SET_MLEDBOOTSTART = 65;
const FEA_CMD_GET_MLEDBOOTCHECKSUM = 193;
const FEA_CMD_GETTFTFLASHDATA = 178;
const FEA_CMD_SETTFTFLASHDATA = 50;

/** Parts that several families have. */

const behindUsbPart = 0x10000;

export const commonWirelessPart = { offset: behindUsbPart, timeToEnter: 3000, pauseBetweenQuestions: 500 };

export const nordicPart: InnerPart = {
  offset: behindUsbPart,
  commands: {
    enter: FEA_CMD_SET_NORDIC_BOOT,
    state: FEA_CMD_GET_NORDIC_BOOT,
    start: FEA_CMD_SET_NORDIC_BOOTSTART,
    finish: FEA_CMD_GET_NORDIC_BOOTSTART,
  },
  isReady: (reply) => reply[1] === 1,
  questions: 10,
  pauseBetweenQuestions: 1000,
  ends: 1,
  timeToEnd: 10,
  endChecksum: CheckSumType.None,
  restartsDevice: true,
};

export const screenPart: InnerPart = {
  offset: behindUsbPart,
  commands: {
    enter: FEA_CMD_SET_OLEDBOOTLOADER,
    state: FEA_CMD_GET_OLEDBOOTLOADER,
    start: FEA_CMD_SET_OLEDBOOTSTART,
    finish: FEA_CMD_GET_OLEDBOOTCHECKSUM,
  },
  isReady: (reply) => reply[0] === FEA_CMD_GET_OLEDBOOTLOADER,
  questions: 5,
  pauseBetweenQuestions: 3000,
  mayBeSilent: true,
  ends: 1,
  timeToEnd: 1000,
};

export const lightPart: InnerPart = {
  offset: behindUsbPart,
  commands: {
    enter: FEA_CMD_SET_MLEDBOOTLOADER,
    state: FEA_CMD_GET_MLEDBOOTLOADER,
    start: FEA_CMD_SET_MLEDBOOTSTART,
    finish: FEA_CMD_GET_MLEDBOOTCHECKSUM,
  },
  isReady: (reply) => reply[0] === FEA_CMD_GET_MLEDBOOTLOADER,
  questions: 5,
  pauseBetweenQuestions: 100,
  ends: 5,
  pauseBeforeEnd: 500,
  timeToEnd: 100,
};

export const screenFlash: ScreenFlash = {
  offset: 0,
  pageSize: 56,
  commands: { start: FEA_CMD_GETTFTFLASHDATA, page: FEA_CMD_SETTFTFLASHDATA },
  isToldPages: true,
  pause: 5,
};
