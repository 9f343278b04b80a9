import { useTestKeys } from '../../../page_parts';
import { appStore } from '../../../store';

/** An editor takes the keys that are typed on the real keyboard as its own. */
export interface KeyTaker {
  /** Tab goes on to the editor's next list or slot. */
  goOn: () => void;
  /** Takes the last key out; without it Backspace is a key like any other. */
  takeBack?: () => void;
  take: (key: string) => void;
}

export function useTypedKeys({ goOn, takeBack, take }: KeyTaker, isOn = true): void {
  useTestKeys(isOn && !appStore.showSaveToMyWorkDialog, {
    onKeyDown({ code, repeat }) {
      appStore.isHighlightKeyCells = false;
      // A key that is held for a moment too long would empty the list, or leave the slot again.
      if (repeat) return;
      if (code === 'Tab') goOn();
      else if (code === 'Backspace' && takeBack) takeBack();
      else take(code);
    },
  });
}
