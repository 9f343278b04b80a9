/*
 * Draws a titled section with the given lines above the control passed as children. Each line's
 * text key is also its React key, so one list must not hold a key twice.
 */
import type { ReactNode } from 'react';
import { getStrings, type TextKey } from '../../JSON';
import { TextLabel } from '../../ui_kit';
import './panels.css';

/** What a button does, told in a few lines above it. */
export function Explanation(props: { title: TextKey; lines: TextKey[]; children: ReactNode }) {
  const strings = getStrings();
  return (
    <section className="explanation">
      <TextLabel type="小标题" text={strings[props.title]} />
      <div dir="auto">
        {props.lines.map((line) => (
          <TextLabel key={line} type="正文内容" text={strings[line]} wrap />
        ))}
      </div>
      {props.children}
    </section>
  );
}
