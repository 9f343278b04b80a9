/**
 * The page's one mutable object. Screens read it at every redraw and change it in place; it tells nobody about a
 * change and never talks to a device. Each part of the store adds its members to this type.
 */
// biome-ignore lint/suspicious/noEmptyInterface: a type alias could not be added to
export interface AppStore {}
