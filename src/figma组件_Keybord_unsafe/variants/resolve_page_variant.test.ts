/*
 * Runs the resolver for each keyboard of the catalogue and compares the keys of the picture with
 * those of its board.
 */
import { expect, test } from 'vitest';
import { deviceCatalogue } from '../../catalogue';
import { type KeyboardUiInfo, loadKeyboardUiInfo } from '../../keys';
import { attachPretendedKeyboard } from '../gallery/pretended_keyboard';
import { KeyboardSkeleton } from './keyboard_skeleton';
import { PageVariantKind } from './page_variant_kind';
import { resolvePageVariant } from './resolve_page_variant';

test('every keyboard gets a picture with its own keys, or that of 104 keys', async () => {
  const keyboards = deviceCatalogue.filter(({ type, id }) => type === 'keyboard' && id > 0);
  const withoutBoard = new Set<number>();
  // One after another, since the resolver reads the current device from the store.
  for (const { id } of keyboards) {
    const { keyLayout = '' } = attachPretendedKeyboard(id).deviceType;
    const board = await loadKeyboardUiInfo(keyLayout);
    if (!board) withoutBoard.add(id);
    for (const kind of [PageVariantKind.KeyboardSettings, PageVariantKind.FirmwareUpgrade]) {
      const { props, type } = await resolvePageVariant(kind);
      // A picture drawn from geometry carries the layout in its properties; the 104-key picture
      // has none, which matches a missing board as two empty lists.
      const keys = Object.keys((props as Partial<KeyboardUiInfo>).layout ?? {});
      expect(keys, `${kind} of ${id}`).toEqual(Object.keys(board?.layout ?? {}));
      // The skeleton has no layout either, so the comparison above would let it pass.
      expect(type, `${kind} of ${id}`).not.toBe(KeyboardSkeleton);
    }
  }
  expect(keyboards.length).toBeGreaterThan(300);
  expect(withoutBoard.size).toBeLessThan(10);
});
