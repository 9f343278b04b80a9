type Values = { style?: object } & Record<string, unknown>;

/**
 * For memoised boxes and widgets: pages write their styles in place, so equal styles count as the same one. It runs
 * for hundreds of them in every frame, and so makes no lists.
 */
export function sameProps(before: object, after: object): boolean {
  const [old, next] = [before as Values, after as Values];
  let more = 0;
  for (const name in old) {
    if (!(name in next)) return false;
    const isSame =
      Object.is(old[name], next[name]) || (name === 'style' && sameStyles(old.style, next.style));
    if (!isSame) return false;
    more -= 1;
  }
  for (const _ in next) more += 1;
  return more === 0;
}

const sameStyles = (before: object = {}, after: object = {}) => sameProps(before, after);
