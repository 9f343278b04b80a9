import { useEffect, useRef, useState } from 'react';
import { useTestKeys } from '../../../../page_parts';
import { CharacterKeyCell, useKeyLabels } from '../../../../ui_kit';

const mostHeld = 3;
const longestHistory = 100;

/** The keys that are held, and all that came before. */
export function KeyTest({ isOn }: { isOn: boolean }) {
  const { multilingualKeyCodeToDisplayText_wrap: labels } = useKeyLabels();
  const heldKeys = useRef(new Set<string>());
  const [shown, setShown] = useState<string[]>([]);
  const [history, setHistory] = useState<string[]>([]);
  const log = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: each new key stands at the end
  useEffect(() => {
    log.current!.scrollTop = log.current!.scrollHeight;
  }, [history]);
  const showHeld = () => setShown([...heldKeys.current]);

  useTestKeys(isOn, {
    onKeyDown: ({ code }) => {
      const held = heldKeys.current;
      if (!code || held.has(code)) return;
      held.add(code);
      if (held.size > mostHeld) held.delete([...held][0]!);
      showHeld();
      setHistory((keys) => [...keys, code].slice(-longestHistory));
    },
    onKeyUp: ({ code }) => {
      if (heldKeys.current.delete(code)) showHeld();
    },
  });

  useEffect(() => {
    if (!isOn) return;
    const letGo = () => {
      heldKeys.current.clear();
      setShown([]);
    };
    // Keys such as the Windows key take the focus away, and their release is never heard of.
    window.addEventListener('blur', letGo);
    return () => {
      window.removeEventListener('blur', letGo);
      letGo();
      setHistory([]);
    };
  }, [isOn]);

  return (
    <>
      <div className="key-test-keys" data-held>
        {shown.map((key) => (
          <CharacterKeyCell
            key={key}
            text={labels[key] ?? key}
            wrap
            press
            onClick={() => setShown((keys) => keys.filter((other) => other !== key))}
          />
        ))}
      </div>
      <div ref={log} className="key-test-keys">
        {history.map((key, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a key may come again and again
          <CharacterKeyCell key={place} text={labels[key] ?? key} wrap />
        ))}
      </div>
    </>
  );
}
