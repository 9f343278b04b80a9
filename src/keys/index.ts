export {
  defaultKeyboardUiInfoModule,
  type KeyboardUiInfo,
  type KeyboardUiKey,
  loadKeyboardUiInfoModule,
} from '../common';
export { arrayBufferToBuffer, bytesToUint32, uint32ToBytes } from './bytes';
export * from './key_action_cells';
export {
  getKeyCharacterSet,
  keyNameLabels,
  keyShiftLabels,
} from './key_character_sets/choose_key_character_set';
export type { KeyCharacterSet } from './key_character_sets/key_character_set';
export { getKeyIndex, KeyCodeConverter } from './key_code_converter';
export { type KeyCodeEntry, keyCodeTable } from './key_code_table';
export { identify, isSameKey, type KeyIdentity, keyIdOf } from './key_identity';
export {
  defaultKeyLabels,
  defaultKeyLabelsWrapped,
  getKeyLabelMap,
  type KeyboardLanguage,
} from './key_labels/key_labels';
export type { KeyLabelMap } from './key_labels/language_labels';
export { KeyLayout } from './key_layout';
export { allKeyCodes, type KeyLayoutKeyList, keyListForLayout } from './key_lists';
export { keyboardUiInfoModuleNames, loadKeyboardUiInfo } from './keyboard_ui_info';
export * from './light_layouts';
export * from './mouse_buttons';
