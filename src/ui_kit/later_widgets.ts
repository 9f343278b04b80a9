/** Loaded on first use: a plain export would pull them into the first screen. */
export const loadButton_Text = () => import('./buttons/button_text');
export const loadLanguageList = () => import('./drop_downs/language_list');
export const loadSaveToMyWorksDialog = () => import('./dialogs/save_to_my_works_dialog');
export const loadSideMenuArt = () => import('./menu_art/side_menu_art');
export const loadStatusIcons = () => import('./status_icons/status_icons');
export const loadColourWidgets = () => import('./colour/colour_widgets');
