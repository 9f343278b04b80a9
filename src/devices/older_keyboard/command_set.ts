/*
 * Supplies the command ids that keyboard classes of this family put first in their packets. Where
 * a setting has both ids here, the one for reading is the one for writing plus 128, as with 5 and
 * 133 for the profile.
 */
import { MagneticKeyboard } from '../magnetic_keyboard/magnetic_keyboard';

/** Command ids of the older keyboard family, where they differ from those of other keyboards. */
export abstract class OlderCommandSet extends MagneticKeyboard {
  FEA_CMD_SET_RESERT = 2;
  FEA_CMD_SET_PROFILE = 5;
  FEA_CMD_SET_KBOPTION = 6;
  FEA_CMD_SET_KEYMATRIX = 9;
  FEA_CMD_SET_DEBOUNCE = 17;
  FEA_CMD_SET_SLEEPTIME = 18;
  FEA_CMD_SET_KEYMATRIX_SIMPLE = 19;
  FEA_CMD_SET_FN_SIMPLE = 21;
  /**
   * The base class has this id too, and its own initialisers still see the old value.
   */
  override FEA_CMD_SET_MACRO = 22;
  FEA_CMD_SET_USERGIFSTART = 24;
  FEA_CMD_SET_USERGIF = 25;
  FEA_CMD_SET_KEY_MAGNETISM_MODE = 29;
  FEA_CMD_GET_REV = 128;
  FEA_CMD_GET_PROFILE = 133;
  FEA_CMD_GET_KBOPTION = 134;
  FEA_CMD_GET_KEYMATRIX = 137;
  FEA_CMD_GET_DEBOUNCE = 145;
  FEA_CMD_GET_SLEEPTIME = 146;
  FEA_CMD_GET_MAGNETISM_CAL = 156;
  FEA_CMD_GET_KEY_MAGNETISM_MODE = 157;
  FEA_CMD_GET_MAGNETISM_CALMAX = 158;
}
