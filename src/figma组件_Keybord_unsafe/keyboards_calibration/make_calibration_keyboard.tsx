/*
 * Turns built art into a live picture of the calibration. When the art cell is set up, the art is
 * opened into a function that refills its bars, and each refresh calls that function to show the
 * progress reported by then. The state behind it is in appStore, which also takes the code of the
 * key being pressed while the calibration dialog is shown.
 */
import { type ComponentType, memo, useEffect } from 'react';
import { appStore } from '../../store';
import {
  type ArtBuilder,
  FlexBox,
  setAttribute,
  useArtCell,
  useDivRef,
  useFrameRefresh,
  useResizeRefresh,
} from '../../ui_kit';
import type { KeyboardPicture } from '../helpers/picture_parts';
import { type CalibrationFill, calibrationFill, calibrationValues } from './calibration_progress';

/** Makes the calibration picture of one keyboard from its art. */
export function makeCalibrationKeyboard(buildPicture: ArtBuilder): ComponentType {
  return memo(function DrawnCalibrationKeyboard() {
    useFrameRefresh(true);
    const ref = useDivRef();
    useResizeRefresh(ref);
    usePressedKey(appStore.state_行程校准.显示行程校准弹窗);
    useArtCell({
      ref,
      onInit: (container) => open(buildPicture(container)),
      onRefresh: (fillKeys) => fillKeys(),
      onCleanup: () => {},
    });
    return <FlexBox divRef={ref} />;
  });
}

/** While keys are pressed for the calibration, they must do nothing else in the page. */
function usePressedKey(isCalibrating: boolean) {
  useEffect(() => {
    if (!isCalibrating) return;
    const state = appStore.state_行程校准;
    function take(event: KeyboardEvent) {
      event.preventDefault();
      event.stopPropagation();
      state.当前按下按键_开校准 = event.code;
    }
    // Listening on the document in the capture phase lets take stop the event before it reaches
    // handlers further down in the page.
    document.addEventListener('keydown', take, { capture: true });
    return () => {
      document.removeEventListener('keydown', take, { capture: true });
      state.当前按下按键_开校准 = null;
    };
  }, [isCalibrating]);
}

function open(picture: KeyboardPicture) {
  const parts = Object.entries<SVGElement>(picture.show(() => 'calibration')?.id ?? {});
  const bars = parts.flatMap(([key, part]) => {
    const bar = part.querySelector<SVGRectElement>('rect[id]');
    const isOnBoard = Object.hasOwn(appStore.keyboardState.keys, key);
    if (!isOnBoard) part.style.display = 'none';
    // The full height is read before any fill, since fill overwrites that attribute. Of a bar 36
    // high, a part of 0.5 leaves 18.
    return bar && isOnBoard ? [{ key, bar, height: bar.height.baseVal.value }] : [];
  });
  const fill = (bar: SVGRectElement, height: number, { part, opacity }: CalibrationFill) => {
    setAttribute(bar, 'height', height * part);
    setAttribute(bar, 'opacity', opacity);
  };
  // Without a value, keys already calibrated start full and the others empty.
  for (const { key, bar, height } of bars) fill(bar, height, calibrationFill(key));

  return () => {
    // Once the run has ended, the bars keep their last fill.
    if (appStore.state_行程校准.磁轴按键校准事件 === 'none_调用结束') return;
    const values = calibrationValues();
    for (const { key, bar, height } of bars) fill(bar, height, calibrationFill(key, values.get(key)));
  };
}
