import { isSameKey, MouseButton } from '../../keys';
import { UpgradableDevice } from '../firmware_upgrade/upgradable_device';
import { KeyActionCodec } from '../key_action_codec';
import { cellAt, codeOfCell } from '../key_cells';
import { factoryButtonsOf } from '../models/mice';
import { buildMatrix } from '../shared_operations/key_matrix';
import { findIndexInDefaultMatrix } from '../shared_operations/key_positions';
import { askForSetting, packetWithData, toPages } from '../shared_operations/packets';
import type { KeyConfig } from '../types';
import { buffToBulletValue } from './recoil_tables';

/** What the mice of both chip families have in common; their command numbers differ. */
export abstract class CommonMouse extends UpgradableDevice {
  readonly defaultMatrix: readonly number[] = factoryButtonsOf(this.deviceType.name);

  /** The firmware's position of a button. Where several buttons do the same at first, `index` counts them. */
  findIndexInDefaultMatrix(code: number, index = 0): number | undefined {
    return findIndexInDefaultMatrix(this.defaultMatrix, code, index);
  }

  /** The matrix with the given records in their places. */
  configsToMatrix(configs: readonly KeyConfig[], matrix: ArrayLike<number> = this.defaultMatrix): Uint8Array {
    return buildMatrix(this, configs, matrix);
  }

  protected abstract questionForButtons(profile: number): number[];

  /** By profile, as last told. Where the model has no button, no record says what stands there. */
  private readonly told = new Map<number, Uint8Array>();

  /** Mice have no sub-layers. */
  async getKeyConfig(profile: number, _layer = 0, orNone = true): Promise<KeyConfig[] | undefined> {
    const matrix = await askForSetting(this, this.questionForButtons(profile));
    if (!matrix) return orNone ? [] : undefined;
    this.told.set(profile, matrix);
    const configs = KeyActionCodec.matrixToConfigs(this.defaultMatrix, matrix);
    return [...configs, ...this.namelessIn(matrix, configs)].map(asMouseRecord);
  }

  /** Buttons whose action has no name: without a record they would lose it with the next whole matrix. */
  private namelessIn(matrix: Uint8Array, named: readonly KeyConfig[]): KeyConfig[] {
    const buttons = KeyActionCodec.matrixToConfigs(this.defaultMatrix, new Uint8Array(matrixSize));
    return buttons.flatMap(({ original, index }): KeyConfig[] => {
      const position = this.findIndexInDefaultMatrix(original, index)!;
      const value = cellAt(matrix, position);
      const isNamed = named.some((config) => isSameKey(config, { original, index }));
      if (isNamed || codeOfCell(value) === codeOfCell(cellAt(this.defaultMatrix, position))) return [];
      return [{ type: 'ConfigUnknown', original, index, value }];
    });
  }

  /** The two packets of a whole matrix, with the header that the family wants. */
  protected matrixPackets(
    profile: number,
    configs: readonly KeyConfig[],
    headerOf: (page: number) => number[],
  ): Uint8Array[] {
    const told = this.told.get(profile) ?? this.defaultMatrix;
    const isButton = (position: number) => codeOfCell(cellAt(this.defaultMatrix, position)) !== 0;
    const unedited = this.defaultMatrix.map((byte, place) => (isButton(place >> 2) ? byte : told[place]!));
    return toPages(this.configsToMatrix(configs, unedited)).map(({ data, page }) =>
      packetWithData(headerOf(page), data),
    );
  }

  /** The packet for one button, or nothing when the mouse has no place for it. */
  protected buttonPacket(
    config: KeyConfig,
    headerOf: (position: number) => number[],
  ): Uint8Array | undefined {
    const position = this.findIndexInDefaultMatrix(config.original, config.index);
    const cell = KeyActionCodec.configToMatrix(config);
    return position === undefined || !cell ? undefined : packetWithData(headerOf(position), cell);
  }

  async getRFVersion(): Promise<number | undefined> {
    return undefined;
  }
  async getMledVersion(): Promise<number | undefined> {
    return undefined;
  }
  async getOledVersion(): Promise<undefined> {
    return undefined;
  }

  // Asked for by nobody

  buffToBulletValue = buffToBulletValue;
}

const matrixSize = 64;
const printScreenKey = 70;

/** Two cells have a second name, by which keyboards know them. */
function asMouseRecord(config: KeyConfig): KeyConfig {
  const original = config.original === printScreenKey ? MouseButton.PRINT_SCREEN : config.original;
  if (config.type === 'ConfigFunction' && config.key === 'KEYCODE_AI') {
    return { ...config, original, key: '倒计时' };
  }
  return { ...config, original };
}
