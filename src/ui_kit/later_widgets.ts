/** Loaded on first use: a plain export would pull them into the first screen. */
export const loadButton_Text = () => import('./buttons/button_text');
export const loadLanguageList = () => import('./drop_downs/language_list');
export const loadSaveToMyWorksDialog = () => import('./dialogs/save_to_my_works_dialog');
export const loadMenuButton = () => import('./menu_art/menu_button');
export const loadStatusIcons = () => import('./status_icons/status_icons');
export const loadColorSwatchButton = () => import('./colour/color_swatch_button');
