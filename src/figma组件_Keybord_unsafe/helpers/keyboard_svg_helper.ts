import { defaultKeyLabels } from '../../keys';
import { appStore, LightSettingsSubpage } from '../../store';
import { openColorPicker } from '../../ui_kit';
import { bindingText } from './binding_text';
import { type CleanUp, createHitArea, type KeyHandler, type KeyHandlers } from './hit_areas';
import { hoverKey, isOutOfReach, toggleKeySelection } from './key_selection';
import { KeyTip } from './key_tip';
import { boxOf, getDefRects, type KeyboardPicture, keyParts, knobBoxes, statedBox } from './picture_parts';

export type { KeyboardPicture } from './picture_parts';

interface HydrateKeyboardOptions {
  ui: KeyboardPicture;
  knobKeyCodes?: readonly string[];
  keysToExclude?: ReadonlySet<string>;
  onHover: KeyHandler;
  onCurrent: KeyHandlers['onSelect'];
}

interface HydrateKeyBoxOptions {
  ui: KeyboardPicture;
  keyCode: string;
  isKnobRect: boolean;
  onHover: KeyHandler;
  onSelect: KeyHandlers['onSelect'];
}

/** Lays one hit area over each key. The picture must be showing: a hidden key has no box. */
function hydrateKeyboard(options: HydrateKeyboardOptions): CleanUp {
  const { ui, knobKeyCodes = [], keysToExclude, onHover, onCurrent } = options;
  const knobs = knobBoxes(ui, knobKeyCodes);
  const areas = keyParts(ui)
    .filter(([key]) => !keysToExclude?.has(key))
    .map(([key, part]) =>
      createHitArea(key, knobs.get(key) ?? boxOf(part), { onHover, onSelect: onCurrent }),
    );
  ui.root?.append(...areas);
  return () => {
    for (const area of areas) area.remove();
  };
}

/** Lays a hit area over a cell that draws one key. */
function hydrateKeyBox({ ui, keyCode, isKnobRect, onHover, onSelect }: HydrateKeyBoxOptions): CleanUp {
  const face = ui.status['default']?.id.g_baseRect_and_keyCodeText?.querySelector('rect');
  const rect = isKnobRect ? getDefRects(ui)[0] : face;
  if (!rect) return () => {};
  const area = createHitArea(keyCode, statedBox(rect), { onHover, onSelect });
  ui.root?.append(area);
  return () => area.remove();
}

function updateKeyboard(ui: KeyboardPicture, update: (key: string) => void) {
  for (const [key] of keyParts(ui)) update(key);
}

function getClipPathId(_ignored: unknown, ui: KeyboardPicture): string {
  return ui.root?.querySelector('defs clipPath')?.id ?? '';
}

/** Excluded keys are left alone as long as the condition holds, or always without one. */
const isExcluded = (key: string, keysToExclude?: ReadonlySet<string>, condition = () => true) =>
  keysToExclude?.has(key) && condition();

/**
 * The brush of the per-key light editor: the store knows what a key becomes that it touches. On the tabs of effects
 * there is nothing to paint.
 */
function addColorBrushEffects(
  ui: KeyboardPicture,
  keysToExclude?: ReadonlySet<string>,
  excludeCondition?: () => boolean,
): CleanUp | undefined {
  const tab = appStore.current灯光设置页SubpageIndex;
  if (tab === LightSettingsSubpage.灯光 || tab === LightSettingsSubpage.灯带) return undefined;

  /** Resets replace the records, so each use looks the key up again. */
  const reach = (key: string) =>
    isExcluded(key, keysToExclude, excludeCondition) ? undefined : appStore.keyboardState.keys[key];
  return hydrateKeyboard({
    ui,
    knobKeyCodes: appStore.knobKeyCodes,
    onHover(key, isOver) {
      const state = reach(key);
      if (state) state.isHover = isOver;
    },
    onCurrent(key, isPressed, beginsStroke) {
      if (isPressed && reach(key)) appStore.state_lightCustomizationPage.touchKey(key, beginsStroke);
    },
  });
}

/** Boards drawn for one layout name their keys as usual. */
const drawnBoardKeyLabel = (key: string) => defaultKeyLabels[key] || key;

/** Selection and tips for a key-mapping picture that was drawn for one layout. */
function addKeySelectionAndMappingEffects(
  ui: KeyboardPicture,
  keysToExclude?: ReadonlySet<string>,
  excludeCondition?: () => boolean,
  excludeEffectType?: 'hover' | 'current',
  knobKeyCodes?: readonly string[],
): CleanUp {
  const isKnob = (key: string) => appStore.knobKeyCodes.includes(key);

  const removeAreas = hydrateKeyboard({
    ui,
    knobKeyCodes,
    onHover(key, isOver) {
      if (excludeEffectType === 'hover' || isExcluded(key, keysToExclude, excludeCondition)) return;
      if (!hoverKey(key, isOver, isKnob(key))) return KeyTip.hide();
      const { text, isFnCombination } = bindingText(key, drawnBoardKeyLabel);
      const anchor = text && shownPart(ui, key);
      if (anchor) KeyTip.show(drawnBoardKeyLabel(key), text, anchor, isFnCombination);
    },
    onCurrent(key, isPressed) {
      if (excludeEffectType === 'current' || isExcluded(key, keysToExclude, excludeCondition)) return;
      if (isPressed && !isOutOfReach(key, isKnob(key))) toggleKeySelection(key);
    },
  });
  return () => {
    removeAreas();
    KeyTip.hide();
  };
}

/** The key as it is on show: of several states that show it, the last one lies on top. */
function shownPart(ui: KeyboardPicture, key: string): SVGElement | undefined {
  return Object.values(ui.status)
    .map(({ id }) => id[key] as SVGElement | undefined)
    .findLast((part) => part && part.style.display !== 'none');
}

/** What the keyboard pictures share: hit areas over their keys, and what the pointer does to them. */
export const keyboardSvgHelper = {
  openColorPicker,
  hydrateKeyboard,
  hydrateKeyBox,
  updateKeyboard,
  getClipPathId,
  getDefRects,
  addColorBrushEffects,
  addKeySelectionAndMappingEffects,
  KeyTip,
};
