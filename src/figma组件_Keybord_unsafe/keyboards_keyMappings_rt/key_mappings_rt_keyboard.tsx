import { useCallback, useEffect, useMemo, useRef } from 'react';
import type { KeyboardUiInfo, KeyboardUiKey } from '../../keys';
import { appStore } from '../../store';
import { fontArrivals, useForceUpdate, useFrameRefresh } from '../../ui_kit';
import { KeyTip } from '../helpers/key_tip';
import { KeyboardPlate, knobsOf } from '../helpers/keyboard_plate';
import { useKeyCursor } from '../helpers/use_key_cursor';
import { KeyMappingsRtKeyCell } from './key_mappings_rt_key_cell';
import { type PictureUse, readKeyViews } from './key_view';

export interface KeyMappingsRtKeyboardProps extends KeyboardUiInfo {
  type: PictureUse;
}

/** The keyboard as its geometry describes it: shows what each key does, and lets keys be selected. */
export function KeyMappingsRtKeyboard({ layout, width, height, type }: KeyMappingsRtKeyboardProps) {
  useFrameRefresh();
  useFreshKeyboardState();
  const showNow = useShowNow();
  const cursor = useKeyCursor();
  const knobCentres = useMemo(() => centresOfKnobs(layout), [layout]);
  const viewOf = readKeyViews(type);
  const { knobKeyCodes } = appStore;
  const fonts = fontArrivals();

  return (
    <KeyboardPlate
      info={{ layout, width, height }}
      aria-label={appStore.getCurrentDevice().deviceType.displayName}
      {...cursor}
    >
      {Object.entries(layout).map(([key, entry]) => {
        const isKnob = entry.type === 'knob';
        // A part that the model knows no function of stays a piece of the drawn knob.
        if (isKnob && !knobKeyCodes.some((code) => code.startsWith(key))) return null;
        return (
          <KeyMappingsRtKeyCell
            key={key}
            keyCode={key}
            keyCodeDisplayText={capText(key, entry)}
            // The art of a key leaves 1 px around its face.
            x={px(entry.x) - (isKnob ? 0 : 1)}
            y={px(entry.y) - (isKnob ? 0 : 1)}
            w={px(entry.width)}
            h={px(entry.height)}
            type={entry.type}
            knobCentre={knobCentres.get(key)}
            fonts={fonts}
            onPointer={showNow}
            {...viewOf(key, entry.type)}
          />
        );
      })}
    </KeyboardPlate>
  );
}

/** An idle page would show a click up to a second later. One that refreshes all the time needs no push. */
function useShowNow() {
  const update = useForceUpdate();
  const renderedAt = useRef(0);
  useEffect(() => {
    renderedAt.current = performance.now();
  });
  return useCallback(() => {
    if (performance.now() - renderedAt.current > 50) update();
  }, [update]);
}

/** Each keyboard on show starts with its own keys, none of them selected. */
function useFreshKeyboardState() {
  useEffect(() => {
    let isOnShow = true;
    void appStore.createKeyboardStateAsync().then((state) => {
      if (isOnShow) appStore.keyboardState = state;
    });
    return () => {
      isOnShow = false;
      KeyTip.hide();
    };
  }, []);
}

/** Keys of the number pad show all their lines. */
function capText(key: string, { displayText }: KeyboardUiKey): string {
  const isOnPad = key.startsWith('Numpad') || key === 'NumLock';
  return (isOnPad ? displayText?.join('\n') : displayText?.[0]) || key;
}

const px = (value: unknown) => Number(value) || 0;

function centresOfKnobs(layout: KeyboardUiInfo['layout']) {
  return new Map(
    knobsOf(layout).flatMap(({ x, size, keys }) =>
      keys.map((key): [string, number] => [key, x + size / 2 - layout[key].x]),
    ),
  );
}
