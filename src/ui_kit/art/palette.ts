/**
 * The colours of the interface. Those that the theme names are taken from it (theme/theme.css), so that a
 * sprite and a plain box of one colour can never drift apart.
 */
export const palette = {
  /** #74EBD5: what is chosen, switched on or done */
  highlight: 'var(--color-highlight-2)',
  /** #58BAA8 */
  highlightHover: 'var(--color-highlight-2-hover)',
  /** #71A4F1: the second accent, for release travel, confirmations and hovered entries */
  blue: 'var(--color-highlight-3)',
  /** #5582C7 */
  blueHover: 'var(--color-highlight-3-hover)',
  /** #9FACE6: the far end of the highlight gradient */
  lilac: '#9FACE6',
  /** #FF5555: recording, warnings */
  red: '#FF5555',
  white: 'var(--color-text-default)',
  /** #F9F9F9 */
  nearWhite: 'var(--color-background-white)',
  /** #D5D5D5: switched off, disabled, thin frames */
  lightGrey: 'var(--color-background-disabled)',
  /** #989898: at rest */
  grey: 'var(--color-background-not-selected)',
  /** #606060 */
  darkGrey: 'var(--color-background-dark)',
  /** #525252: dead zones */
  deadZone: '#525252',
  /** #3E3E3E: texts on light ground */
  dark: 'var(--color-text-dark)',
  /** #292C37: the ground of dark dialogs */
  night: '#292C37',
  none: 'none',
} as const;
