export { ArtCell, type ArtStateRecord } from './art/art_cell';
export {
  type ArtBuilder,
  artCellFactory,
  getArtCell,
  releaseArtCell,
} from './art/art_cells';
export type { ArtDescriptor, ArtTable } from './art/art_descriptor';
export { getArtTemplate } from './art/art_template';
export { domHelper, setAttribute, setStyle } from './art/dom_helper';
export * from './art/drawing';
export { palette } from './art/palette';
export { type DivRef, releaseOnly, useArtCell, useDivRef } from './art/use_art_cell';
export { ArtButton, type ArtButtonProps } from './buttons/art_button';
export {
  LargeButton,
  ModalCancelButton,
  ModalConfirmButton,
  PlainButton,
  SelectableButton,
} from './buttons/button_kinds';
export { brightnessOf } from './colour/brightness';
export { openColorPicker } from './colour/open_color_picker';
export { Dialog, type DialogProps } from './dialogs/dialog';
export {
  DialogButtonRow,
  DialogCancelButton,
  DialogCloseButton,
  DialogConfirmButton,
} from './dialogs/dialog_buttons';
export { DialogShell } from './dialogs/dialog_shell';
export { dropDownArtTable } from './drop_downs/drop_down_art';
export { LanguageDropdownButton, LayerSelectionDropdown } from './drop_downs/drop_down_buttons';
export { DropDownList, type DropDownListProps, type DropDownOption } from './drop_downs/drop_down_list';
export { registerLanguageMarker } from './drop_downs/language_marker';
export { Popover, type PopoverProps } from './feedback/popover';
export { ProgressRing } from './feedback/progress_ring';
export { Skeleton, type SkeletonProps } from './feedback/skeleton';
export { drawIdlePages, drawPages } from './hooks/frame_clock';
export { useHover, usePressed, useScrollbarHover } from './hooks/pointer';
export { useControl } from './hooks/use_control';
export { useForceUpdate, useResizeRefresh } from './hooks/use_force_update';
export { useFrameRefresh } from './hooks/use_frame_refresh';
export { useWindowKeys, type WindowKeysOptions } from './hooks/use_window_keys';
export { useWindowWidth } from './hooks/use_window_width';
export { IconButton, type IconButtonProps } from './icon_buttons/icon_button';
export { IntegerInput } from './inputs/integer_input';
export { IntegerStepper } from './inputs/integer_stepper';
export { leaveOnEnter } from './inputs/leave_on_enter';
export { TextArea, TextField, type TextFieldProps } from './inputs/text_field';
export { AdvancedKeyCell } from './key_cells/advanced_key_cell';
export { CharacterKeyCell } from './key_cells/character_key_cell';
export { fitTextWithTooltip } from './key_cells/fit_text_with_tooltip';
export { KeyBindingCell } from './key_cells/key_binding_cell';
export { textWidth } from './key_cells/text_width';
export { useKeyCharacterSet, useKeyLabels } from './key_cells/use_key_labels';
export { abbreviateKeyLabel } from './key_cells/word_labels';
export * from './later_widgets';
export { toHexColor, toRgbaColor } from './layout/colours';
export { FittedRow } from './layout/fitted_row';
export { FlexBox, type FlexBoxProps, type FlexKind } from './layout/flex_box';
export { AutoFillGrid, PixelAutoFillGrid, UserDataGrid } from './layout/grids';
export { pageZoom, uiScale, zoomedPlace } from './layout/page_zoom';
export { sameProps } from './layout/same_props';
export { ScrollContainer } from './layout/scroll_container';
export { lazyWidget } from './lazy_widget';
export type { MenuButtonProps } from './menu_art/menu_button';
export {
  _menu_模式_icon_current,
  _menu_模式_icon_current_hover,
  _menu_模式_icon_default,
} from './menu_art/mode_art';
export {
  AnimatedPageWrapper,
  useParentAnimating,
} from './page_frame/parent_animation';
export { TabbedPageLayout } from './page_frame/tabbed_page_layout';
export { showPage } from './show_page';
export { fractionAlong } from './sliders/pointer_place';
export { pressTestArtTable } from './sliders/press_test_art';
export { QuantizedSlider, type QuantizedSliderProps } from './sliders/quantized_slider';
export { travelSliders, ValueSlider, VerticalTravelSlider } from './sliders/travel_sliders';
export { isDragging, useDrag } from './sliders/use_drag';
export { PlainSpecialKeyIconCell, SpecialKeyIconCell } from './special_keys/special_key_icon_cell';
export { specialKeyNames } from './special_keys/special_key_names';
export { macroMouseIconArtTable } from './status_icons/macro_mouse_art';
export { steadyWidget } from './steady_widget';
export { MacroGrid } from './switches/macro_grid';
export { OnOffSwitch } from './switches/on_off_switch';
export { RadioButton } from './switches/radio_button';
export { TileGrid } from './switches/tile_grid';
export { MainTab } from './tabs/main_tab';
export { SecondLevelTab } from './tabs/second_level_tab';
export { UnderlineTab } from './tabs/underline_tab';
export { FontFitWrapper } from './text/font_fit_wrapper';
export { LoadingOverlay } from './text/loading_overlay';
export { PlainText, SectionTitle } from './text/plain_text';
export { TextLabel, type TextLabelProps } from './text/text_label';
export { addLettersOf, fontArrivals } from './theme/fonts';
export { DarkThemePalette, LightThemePalette, type ThemePalette } from './theme/palettes';
export { HoldLabelCell, SnapKeySlotCell, TapLabelCell } from './value_cells/label_cells';
export { SwitchTypeCell } from './value_cells/switch_type_cell';
export {
  LiftCustomValueCell,
  LiftMaxValueCell,
  PressCustomValueCell,
  PressMaxValueCell,
} from './value_cells/travel_value_cell';
export { WebFooter, type WebFooterProps } from './web_footer/web_footer';
