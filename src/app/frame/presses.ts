import { bringChanges } from '../../sync';
import { drawIdlePages, drawPages } from '../../ui_kit';
import { beginnings, refuseWhileLocked } from './input_lock';

/**
 * All that follows from a press or a stroke on any page, in this order: the window calls its listeners as they were
 * added. `look` looks after the store.
 */
export function followPresses(look: () => void, signal: AbortSignal): void {
  function beforePage(types: readonly string[], act: (event: Event) => void) {
    for (const type of types) window.addEventListener(type, act, { capture: true, signal });
  }
  /**
   * In the same moment, before the browser draws what the event has changed, and once more after the handlers that
   * listen on the window as well. A release is followed by its click, which nothing may come in between.
   */
  function afterPage(types: readonly string[], act: () => void) {
    const follow = ({ type }: Event) => {
      if (type !== 'pointerup') queueMicrotask(act);
      setTimeout(act, 0);
    };
    for (const type of types) window.addEventListener(type, follow, { signal });
  }

  // A press counts from what its control shows: another value, or the other state. On a busy computer several presses
  // come between two frames, and each has to meet what the one before has changed.
  beforePage(['pointerdown', 'keydown'], drawPages);
  // What has changed by itself is dealt with before the user acts on it, or his first choice would go with it.
  beforePage(['pointerdown', 'keydown'], look);
  // For what is refused, this list ends here.
  beforePage(beginnings, refuseWhileLocked);
  // What a page derives from a choice has to be there before the next press.
  beforePage(['pointerdown', 'pointerup', 'keydown', 'keyup'], () => setTimeout(drawIdlePages, 0));

  // What posts edits.
  afterPage(['click', 'pointerup', 'keydown', 'change'], look);
  // A slider that is dragged, or moved by a key that is held, changes its setting many times before. What goes to a
  // device draws nothing, so it leaves with the release, before the click that follows.
  afterPage(['click', 'pointerup', 'mouseup', 'keyup', 'change'], bringChanges);
}
