/*
 * Gathers what the legacy part offers: it passes on dictionary, layouts and store, and bundles the
 * grids with getDeviceLayout in one object.
 */
import { CalibrationGrid } from './grids/calibration_grid';
import { PaintingGrid } from './grids/painting_grid';
import { SelectableGrid } from './grids/selectable_grid';
import { LegacyVirtualKeyboard } from './grids/virtual_keyboard';
import { getDeviceLayout } from './layouts';

export { legacyDictionary } from './dictionary/dictionary';
export { legacyLayout67, legacyLayout87, legacyLayout104 } from './layouts';
export { legacyStore, legacyStrings } from './store';

/**
 * Callers reach the grids by these keys, so renaming one breaks them.
 */
export const LegacyKeyboardLayouts = {
  getDeviceLayout,
  键盘布局: SelectableGrid,
  键盘校准布局: CalibrationGrid,
  灯效键盘布局: PaintingGrid,
  虚拟键盘布局: LegacyVirtualKeyboard,
};
