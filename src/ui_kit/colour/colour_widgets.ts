/** The module that the pages with colours load on first use. */
export { ColorSwatchButton } from './color_swatch_button';
export { LightColorModeSelector } from './light_color_mode_selector';
