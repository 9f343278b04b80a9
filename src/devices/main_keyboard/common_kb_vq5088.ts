import type { ProgressCallback } from '../device_object';
import { hasTopDeadZones, isVersionKnown, stepsPerMillimetre } from '../firmware';
import type { FirmwareParts } from '../firmware_upgrade/upgradable_device';
import * as calibration from '../shared_operations/calibration';
import * as fnLayers from '../shared_operations/fn_layers';
import * as keyMatrix from '../shared_operations/key_matrix';
import * as lightPictures from '../shared_operations/light_pictures';
import { commonLightEffects, commonSideLightEffects } from '../shared_operations/lights';
import { readCalibrationTravels } from '../shared_operations/magnetism_read';
import { magnetismOp } from '../shared_operations/magnetism_values';
import type {
  CalibrationSample,
  HostSystem,
  KeyColor,
  KeyConfig,
  LightAnimationFrame,
  MagnetismMode,
} from '../types';
import { mainFirmwareParts } from './firmware_parts';
import { mainDefaultMatrix } from './main_default_matrix';
import { MainKeyboardSettings } from './settings';

/** A keyboard of the main chip family, and the base of most keyboard models. */
export class CommonKbVq5088 extends MainKeyboardSettings {
  readonly canControlSingleKey: boolean = true;
  override readonly 支持更换轴体 =
    this.deviceType.type === 'keyboard' && Boolean(this.deviceType.other?.isSwitchReplaceable);
  override defaultMatrix: readonly number[] = mainDefaultMatrix;
  override firmwareParts: FirmwareParts = mainFirmwareParts;

  // Key and Fn layers

  getKeyConfig(
    profile: number,
    sonProfile = 0,
    firstActions?: readonly KeyConfig[],
  ): Promise<KeyConfig[] | undefined> {
    return keyMatrix.getKeyConfig(this, profile, sonProfile, firstActions);
  }
  setKeyConfigSimple(config: KeyConfig, profile: number, sonProfile = 0, isLast = true): Promise<boolean> {
    return keyMatrix.setKeyConfigSimple(this, config, profile, sonProfile, isLast);
  }
  setKeyConfig(configs: readonly KeyConfig[], profile = 0, sonProfile = 0): Promise<boolean> {
    return keyMatrix.setKeyConfig(this, configs, profile, sonProfile);
  }
  _解码fnSys(system: string): number {
    return fnLayers.codeOfSystem(system);
  }
  getFnKeyConfig(layer: number, system: HostSystem): Promise<KeyConfig[] | undefined> {
    return fnLayers.getFnKeyConfig(this, layer, system);
  }
  setFnKeyConfigSimple(config: KeyConfig, layer: number, system: HostSystem): Promise<KeyConfig | undefined> {
    return fnLayers.setFnKeyConfigSimple(this, config, layer, system);
  }
  setFnKeyConfig(configs: readonly KeyConfig[], layer: number, system: HostSystem): Promise<boolean> {
    return fnLayers.setFnKeyConfig(this, configs, layer, system);
  }

  // Magnetic switches

  override keepsSwitchTypes = true;
  readonly bytesPerDistance = 2;

  override get支持顶部死区(): boolean {
    return hasTopDeadZones(this.deviceType.version);
  }
  get磁轴行程步进倍数(): number {
    return stepsPerMillimetre(this.deviceType.version);
  }
  /**
   * Without it no distance is read or written: it would be wrong by a factor of ten or twenty. The radio chip's
   * version decides where there is one, so it is asked for again when it was not told.
   */
  protected async knowsPrecision(): Promise<boolean> {
    const { version } = this.deviceType;
    if (this.isRadioUntold) version.rf = (await this.getRFVersion()) ?? version.rf;
    return isVersionKnown(version) && (version.rf !== undefined || !this.isRadioUntold);
  }
  override async getMultiMagnetismInfo(): Promise<MagnetismMode[] | undefined> {
    return (await this.knowsPrecision()) ? super.getMultiMagnetismInfo() : undefined;
  }
  override async setMultiMagnetismInfo(modes: readonly MagnetismMode[]): Promise<boolean> {
    return (await this.knowsPrecision()) && super.setMultiMagnetismInfo(modes);
  }
  override async setMagnetismInfoSimple(mode: MagnetismMode, previous?: MagnetismMode): Promise<boolean> {
    return (await this.knowsPrecision()) && super.setMagnetismInfoSimple(mode, previous);
  }
  override async setKeyMagnetismReport(on: boolean): Promise<boolean> {
    return (!on || (await this.knowsPrecision())) && super.setKeyMagnetismReport(on);
  }
  /**
   * In whole steps of the keyboard. The nearest one, or a value would sink a little each time it is read and written
   * back.
   */
  toRawDistance(operation: number, millimetres: number): number {
    const highest = operation === magnetismOp.topDeadZone ? 0xff : 0xffff;
    const steps = Math.round(millimetres * this.get磁轴行程步进倍数());
    return Math.min(Math.max(steps, 0), highest);
  }
  toMillimetres(_operation: number, raw: number): number {
    return raw / this.get磁轴行程步进倍数();
  }
  async _getJiaoZhunXinXi(): Promise<CalibrationSample[] | undefined> {
    const travels = await readCalibrationTravels(this);
    return travels && calibration.toSamples(this.defaultMatrix, travels);
  }

  // Lights

  override LightList: Readonly<Record<number, string>> = { ...commonLightEffects, 25: 'LightUserColor' };
  override SIDELIGHTLIST: Readonly<Record<number, string>> = {
    ...commonSideLightEffects,
    6: 'LightMusicFollow2',
  };

  setLightPic(colors: readonly KeyColor[], picture = 0): Promise<boolean> {
    return lightPictures.setLightPic(this, colors, picture);
  }
  getLightPic(picture = 0): Promise<KeyColor[] | undefined> {
    return lightPictures.getLightPic(this, picture);
  }
  setUserGifStart(): Promise<boolean> {
    return lightPictures.setUserGifStart(this);
  }
  setUserGif(frame: LightAnimationFrame, progress?: ProgressCallback): Promise<boolean> {
    return lightPictures.setUserGif(this, frame, progress);
  }
}
