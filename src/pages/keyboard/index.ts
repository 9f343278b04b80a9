export { KeyboardSettingsPage } from './keyboard_settings_page';

/** Loaded when it is opened: a plain export would pull it into the first screen. */
export const loadFnLayerPage = () => import('./fn_layer_page');
