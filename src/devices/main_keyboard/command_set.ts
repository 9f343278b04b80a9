import { MagneticKeyboard } from '../magnetic_keyboard/magnetic_keyboard';

/** Command ids of the main keyboard family. They are fields because some chips number a few otherwise. */
export abstract class KeyboardCommandSet extends MagneticKeyboard {
  FEA_CMD_SET_RESERT = 1;
  FEA_CMD_SET_REPORT = 3;
  FEA_CMD_SET_PROFILE = 4;
  FEA_CMD_SET_DEBOUNCE = 6;
  FEA_CMD_SET_KBOPTION = 9;
  FEA_CMD_SET_KEYMATRIX = 10;
  FEA_CMD_SET_SLEEPTIME = 17;
  FEA_CMD_SET_USERGIF = 18;
  FEA_CMD_SET_SKU = 80;
  FEA_CMD_GET_RF_VERSION = 128;
  FEA_CMD_GET_REPORT = 131;
  FEA_CMD_GET_PROFILE = 132;
  FEA_CMD_GET_LEDONOFF = 133;
  FEA_CMD_GET_DEBOUNCE = 134;
  FEA_CMD_GET_KBOPTION = 137;
  FEA_CMD_GET_KEYMATRIX = 138;
  FEA_CMD_GET_USB_VERSION = 143;
  FEA_CMD_GET_SLEEPTIME = 145;
  FEA_CMD_GET_SKU = 208;
}
