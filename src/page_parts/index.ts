export { BrandLogo } from './brand_logo';
export { Question, quietButton } from './dialogs/question';
export { FixedPortal } from './fixed_portal';
export { FrameStrip, type FrameStripProps } from './frames/frame_strip';
export { limitedDelay } from './frames/limited_delay';
export { KeyboardPictureRow } from './keyboard_picture_row';
export { KeyPicker, type KeyPickerProps } from './keys/key_picker';
export { useTestKeys } from './keys/test_keys';
export { EffectControls, type EffectControlsProps } from './light/effect_controls';
export { orderEffects } from './light/effect_order';
export { LightParamsPanel, type LightParamsPanelProps } from './light/light_params_panel';
export { lazyPage } from './loading/lazy_page';
export { PageErrorBoundary } from './loading/page_error_boundary';
export { chosenMacro, MacroChoice, type MacroChoiceProps } from './macros/macro_choice';
export { macroFits, tellMacroTooLong } from './macros/macro_fits';
export { OfOneDevice } from './of_one_device';
export { Explanation } from './panels/explanation';
export { Fitted } from './panels/fitted';
export { HelpMark, WithHelp } from './panels/help_mark';
export { PanelHead } from './panels/panel_head';
export { PanelScroll } from './panels/panel_scroll';
export { endHighlight, SettingsBottomPanel, waitsForFunction } from './panels/settings_bottom_panel';
export { type SideTab, SideTabs } from './panels/side_tabs';
export {
  OnboardProfileSelector,
  type OnboardProfileSelectorProps,
} from './profiles/onboard_profile_selector';
export { ProfileBox } from './profiles/profile_box';
export { tellError, tellFailure, tellInfo, tellSuccess, tellWarning } from './tell';
export { useCurrentUser } from './use_current_user';
export { usePressOutside } from './use_press_outside';
export type { DataTableColumn } from './works/check_table';
export { DataTableWithBoundary } from './works/data_table';
export { NameField } from './works/name_field';
export { NoData } from './works/no_data';
export { ShareDialog } from './works/share_dialog';
export { type Inspection, useInspectedWorks } from './works/use_inspected_works';
export { useWorksItemActions, type WorksAction, WorksItemMenu } from './works/works_item_menu';
export { WorksList, type WorksListKind } from './works/works_list';
