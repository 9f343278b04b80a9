import { useEffect, useLayoutEffect, useMemo, useRef } from 'react';
import type { KeyboardUiInfo } from '../../keys';
import { appStore } from '../../store';
import { useForceUpdate, useFrameRefresh } from '../../ui_kit';
import { bindingText, keyLabel } from '../helpers/binding_text';
import { hoverKey, isOutOfReach, toggleKeySelection } from '../helpers/key_selection';
import { KeyTip } from '../helpers/key_tip';
import type { KeyPointer } from './key_mappings_rt_key_cell';
import { type PictureUse, readKeyViews } from './key_view';
import { MappedBoard } from './mapped_board';

export interface KeyMappingsRtKeyboardProps extends KeyboardUiInfo {
  type: PictureUse;
}

/** The current keyboard: shows what each key does on the open page, and lets keys be selected. */
export function KeyMappingsRtKeyboard({ layout, width, height, type }: KeyMappingsRtKeyboardProps) {
  useFrameRefresh();
  useFreshKeyboardState(layout);
  const pointer = useKeySelection();
  return (
    <MappedBoard
      info={{ layout, width, height }}
      name={appStore.getCurrentDevice().deviceType.displayName}
      nameOf={keyLabel}
      viewOf={readKeyViews(type)}
      knobKeyCodes={appStore.knobKeyCodes}
      pointer={pointer}
    />
  );
}

function useKeySelection(): KeyPointer {
  const update = useForceUpdate();
  const renderedAt = useRef(0);
  useEffect(() => {
    renderedAt.current = performance.now();
  });
  return useMemo(() => {
    /** An idle page would show a click up to a second later. One that refreshes all the time needs no push. */
    function showNow() {
      const now = performance.now();
      if (now - renderedAt.current > 50) return update();
      // The last render may have been the one of this second.
      setTimeout(() => renderedAt.current < now && update(), 50);
    }
    return {
      onHover(key, isOver, isKnob, element) {
        if (hoverKey(key, isOver, isKnob)) showTip(key, element);
        else KeyTip.hide();
        showNow();
      },
      onPress(key, isKnob) {
        if (isOutOfReach(key, isKnob)) return;
        toggleKeySelection(key);
        showNow();
      },
    };
  }, [update]);
}

function showTip(key: string, anchor: Element) {
  const { text, isFnCombination } = bindingText(key);
  const isChanged =
    appStore.shouldShowDisabledStatus(key) ||
    appStore.getIs改键(key) ||
    appStore.getIs高级键改键(key) ||
    appStore.checkIsSystemKey(key);
  if (text && isChanged) KeyTip.show(keyLabel(key), text, anchor, isFnCombination);
}

/** Each keyboard on show starts with its own keys, none of them selected. Quick hands press one as soon as it is there. */
function useFreshKeyboardState(layout: KeyboardUiInfo['layout']) {
  // biome-ignore lint/correctness/useExhaustiveDependencies: another keyboard has a picture of its own
  useLayoutEffect(() => {
    appStore.keyboardState = appStore.initKeyboardState(Object.keys(layout));
    return () => KeyTip.hide();
  }, []);
}
