export { Page_Fn设置页 } from './fn_layer_page';
export { KeyboardSettingsPage } from './keyboard_settings_page';
