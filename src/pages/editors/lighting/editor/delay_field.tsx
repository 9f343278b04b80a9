/*
 * Edits the editor's frameDelay in a text field. Typed digits stay in local state until the field
 * is left, while the arrow keys store their step at once.
 */
import { useState } from 'react';
import { limitedDelay } from '../../../../page_parts';
import { appStore } from '../../../../store';
import { leaveOnEnter, TextField } from '../../../../ui_kit';

const arrows: Readonly<Record<string, number>> = { ArrowUp: 1, ArrowDown: -1 };

/** How long new frames last. */
export function DelayField({ name }: { name: string }) {
  const editor = appStore.state_lightCustomizationPage;
  const [typed, setTyped] = useState<string>();
  // Undefined means that nothing is being typed, and the stored value shows through. An empty text
  // is still typed text, so the field can be cleared.
  const text = typed ?? String(editor.frameDelay);
  const commit = (delay: number) => {
    editor.frameDelay = delay;
    setTyped(undefined);
  };
  return (
    <div className="light-delay">
      <TextField
        aria-label={name}
        inputMode="numeric"
        placeholder="0-255"
        value={text}
        onChange={(next) => setTyped(limitedDelay(next.replace(/\D/g, '')))}
        onBlur={() => commit(Number(text))}
        onCancel={() => setTyped(undefined)}
        onKeyDown={(event) => {
          const step = arrows[event.key];
          leaveOnEnter(event);
          if (!step) return;
          event.preventDefault();
          // Keeps the value within 0 and 255: ArrowUp at 255 stays there, and in an empty field,
          // which counts as 0, it gives 1.
          commit(Math.max(0, Math.min(255, Number(text) + step)));
        }}
      />
      <span>cs</span>
    </div>
  );
}
