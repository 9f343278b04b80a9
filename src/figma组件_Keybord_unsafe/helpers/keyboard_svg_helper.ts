import { type ArtCell, openColorPicker } from '../../ui_kit';

/** A keyboard's art cell: each state has one part for each key id. */
export type KeyboardPicture = ArtCell<object, string>;

type CleanUp = () => void;
type KeyHandler = (key: string, isOn: boolean) => void;

/** What the keyboard pictures share: hit areas over their keys, and what pointers do to them. */
export interface KeyboardSvgHelper {
  openColorPicker: typeof openColorPicker;
  /** Lays one hit area over each key; `onCurrent` gets true for the left button, pressed or dragged onto the key. */
  hydrateKeyboard(options: {
    ui: KeyboardPicture;
    knobKeyCodes?: readonly string[];
    keysToExclude?: ReadonlySet<string>;
    onHover: KeyHandler;
    onCurrent: KeyHandler;
  }): CleanUp;
  /** The same for a cell that draws one key. */
  hydrateKeyBox(options: {
    ui: KeyboardPicture;
    keyCode: string;
    isKnobRect: boolean;
    onHover: KeyHandler;
    onSelect: KeyHandler;
  }): CleanUp;
  updateKeyboard(ui: KeyboardPicture, update: (key: string) => void): void;
  getClipPathId(ignored: unknown, ui: KeyboardPicture): string;
  getDefRects(ui: KeyboardPicture): SVGRectElement[];
  /** The brush of the per-key light editor; nothing on the other tabs of the lighting page. */
  addColorBrushEffects(
    ui: KeyboardPicture,
    keysToExclude?: ReadonlySet<string>,
    excludeCondition?: () => boolean,
  ): CleanUp | undefined;
  /** Selection and tips for a picture that was drawn for one layout. */
  addKeySelectionAndMappingEffects(
    ui: KeyboardPicture,
    keysToExclude?: ReadonlySet<string>,
    excludeCondition?: () => boolean,
    excludeEffectType?: 'hover' | 'current',
    knobKeyCodes?: readonly string[],
  ): CleanUp;
}

const notBuilt = () => {
  throw new Error('not built yet');
};

export const keyboardSvgHelper: KeyboardSvgHelper = {
  openColorPicker,
  hydrateKeyboard: notBuilt,
  hydrateKeyBox: notBuilt,
  updateKeyboard: notBuilt,
  getClipPathId: notBuilt,
  getDefRects: notBuilt,
  addColorBrushEffects: notBuilt,
  addKeySelectionAndMappingEffects: notBuilt,
};
