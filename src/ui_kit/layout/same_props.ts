import type { CSSProperties } from 'react';

/** For memoised boxes: pages write their styles in place, so equal styles count as the same one. */
export function sameProps(before: { style?: CSSProperties }, after: { style?: CSSProperties }) {
  const { style: styleBefore, ...restBefore } = before;
  const { style: styleAfter, ...restAfter } = after;
  return sameValues(restBefore, restAfter) && sameValues(styleBefore ?? {}, styleAfter ?? {});
}

function sameValues(before: object, after: object) {
  const names = Object.keys(before) as never[];
  return (
    names.length === Object.keys(after).length &&
    names.every((name) => Object.hasOwn(after, name) && Object.is(before[name], after[name]))
  );
}
