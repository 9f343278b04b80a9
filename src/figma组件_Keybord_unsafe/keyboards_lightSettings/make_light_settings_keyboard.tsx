import { type ComponentType, memo } from 'react';
import { appStore, KeyboardHomePage, LightSettingsSubpage } from '../../store';
import {
  type ArtBuilder,
  FlexBox,
  setAttribute,
  setStyle,
  toHexColor,
  useArtCell,
  useDivRef,
  useFrameRefresh,
} from '../../ui_kit';
import { keyboardSvgHelper } from '../helpers/keyboard_svg_helper';
import type { KeyboardPicture } from '../helpers/picture_parts';
import type { LightingState } from './lighting_art';

/** Makes the lighting picture of one keyboard from its art. */
export function makeLightSettingsKeyboard(buildPicture: ArtBuilder): ComponentType {
  return memo(function LightSettingsKeyboard() {
    useFrameRefresh();
    const ref = useDivRef();
    useArtCell({
      ref,
      onInit: (container) => open(buildPicture(container)),
      onRefresh: ({ refresh }) => refresh(),
      onCleanup: ({ close }) => close(),
    });
    return <FlexBox divRef={ref} />;
  });
}

function open(picture: KeyboardPicture) {
  const showsColours =
    appStore.currentHomePageIndex === KeyboardHomePage.灯光设置页 &&
    appStore.current灯光设置页SubpageIndex === LightSettingsSubpage.灯光编辑;
  const editor = appStore.state_lightCustomizationPage;
  const pictureBefore = editor.keyboardSvg;
  editor.keyboardSvg = (picture.root as SVGElement) ?? null;
  // Measures the keys, so it comes before the first one is hidden.
  const removeBrush = keyboardSvgHelper.addColorBrushEffects(picture);
  picture.root?.classList.add('lightSettingsKeyboardSvg');

  const keys = Object.keys(picture.status['default']?.id ?? {}).map((key) => new LitKey(picture, key));
  return {
    refresh() {
      for (const key of keys) key.refresh(showsColours);
    },
    close() {
      removeBrush?.();
      editor.keyboardSvg = pictureBefore;
    },
  };
}

/** A key of the picture: of its versions, one for each state, only the right one shows. */
class LitKey {
  private readonly versions: [state: string, part: SVGElement, face: SVGRectElement | null][];
  private shown?: LightingState;

  constructor(
    picture: KeyboardPicture,
    private readonly key: string,
  ) {
    this.versions = Object.entries(picture.status).flatMap(([state, { id }]) => {
      const part: SVGElement | undefined = id[key];
      return part ? [[state, part, part.querySelector('rect')]] : [];
    });
  }

  refresh(showsColours: boolean) {
    const look = appStore.keyboardState.keys[this.key];
    if (!look) return;
    const { isSelected, isHover, keyColor } = look;
    const wanted = isSelected ? (isHover ? 'current_hover' : 'current') : isHover ? 'hover' : 'default';
    if (wanted !== this.shown) {
      for (const [state, part] of this.versions) setStyle(part, 'display', state === wanted ? '' : 'none');
      this.shown = wanted;
    }
    if (!showsColours || keyColor === undefined) return;
    const face = this.versions.find(([state]) => state === wanted)?.[2];
    if (face) setAttribute(face, 'fill', toHexColor(keyColor));
  }
}
