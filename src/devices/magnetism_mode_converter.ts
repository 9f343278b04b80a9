import type { KeyConfig, KeyConfigLayer, KeyPair, KeyTravelSetting, MagnetismMode } from './types';

const notBuilt = (): never => {
  throw new Error('not built yet');
};

export interface TravelSettingsOfLayer {
  wj_按键磁轴设置数组: KeyTravelSetting[];
  wj_SnapKey数组: KeyPair[];
}

export const MagnetismModeConverter = {
  固件读取磁轴ListToWJ磁轴List: (
    _profile: number,
    _layers: readonly KeyConfigLayer[],
    _modes: readonly MagnetismMode[],
  ): TravelSettingsOfLayer => notBuilt(),
  固件读取改键ToWJ改键: (_configs: readonly KeyConfig[], _modes: readonly MagnetismMode[]): KeyConfig[] =>
    notBuilt(),
  wj按键磁轴数组类型转换MagnetismModes: (
    _settings: readonly KeyTravelSetting[],
    _pairs: readonly KeyPair[],
  ): MagnetismMode[] => notBuilt(),
};
