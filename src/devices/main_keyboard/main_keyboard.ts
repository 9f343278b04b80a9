import type { DeviceRecord } from '../../driver_link';
import type { KeyboardDevice } from '../device_object';
import type { DeviceMacro } from '../macro_buffer';
import type { CalibrationLoop } from '../shared_operations/calibration';
import type { MainLightCodes } from '../shared_operations/lights';
import type { KeyConfig, MagnetismMode } from '../types';
import type { KeyboardCommandSet } from './command_set';
import type { WrittenMagnetism } from './written_magnetism';

/** A key with the magnetic mode that the keyboard reports for its position. */
export type KeyMode = Pick<MagnetismMode, 'original' | 'index' | 'option' | 'fire'> & { pos: number };

/**
 * The keyboard as its own operations see it. They call each other through it, so that a model or another
 * chip can replace any of them.
 */
export interface MainKeyboard extends KeyboardCommandSet, KeyboardDevice, CalibrationLoop, MainLightCodes {
  readonly type: 'keyboard';
  deviceType: DeviceRecord;

  findIndexInDefaultMatrix(hidCode: number, index?: number): number | undefined;
  findHidWithIndexInMatrix(position: number): number;
  matrixToConfigValues(matrix: ArrayLike<number>): Promise<KeyConfig[] | undefined>;
  _解码fnSys(system: string): number;
  getMacro(slot: number): Promise<DeviceMacro | undefined>;
  buffToMacroEvents(buffer: ArrayLike<number>): DeviceMacro;

  /** The profile that the keyboard was last seen or set to work on. */
  lastKnownProfile?: number;
  上一笔的磁轴数据: Partial<WrittenMagnetism>;
  _编码轴体(name: string | undefined): number;
  _解码轴体(code: number): string;
  _decodeMagnetismKeyModes(modeCodes: ArrayLike<number>): KeyMode[];
}
