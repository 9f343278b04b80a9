import { useEffect, useState } from 'react';
import { appStore } from '../../../../store';
import { showTravel, type TravelKind, travelShown, writeTravel } from './travel_values';

/** ms without a further step */
const pause = 400;

/**
 * Moves a travel step by step. The window is locked while an edit is written, which would swallow quick steps:
 * they are written together once the user pauses or, by `write`, turns to something else. `hold` lets them wait.
 */
export function useTravelSteps() {
  const [steps] = useState(createTravelSteps);
  useEffect(() => steps.hold, [steps]);
  return steps;
}

function createTravelSteps() {
  const changed = new Set<TravelKind>();
  let device = appStore.getCurrentDevice();
  let timer: number | undefined;

  const hold = () => window.clearTimeout(timer);
  function write() {
    hold();
    // Another keyboard may have become current by itself, and the steps were not meant for it.
    if (device === appStore.getCurrentDevice()) for (const kind of changed) writeTravel(kind);
    changed.clear();
  }
  function move(kind: TravelKind, by: number) {
    showTravel(kind, travelShown(kind) + by);
    device = appStore.getCurrentDevice();
    changed.add(kind);
    hold();
    timer = window.setTimeout(write, pause);
  }
  return { move, write, hold };
}
