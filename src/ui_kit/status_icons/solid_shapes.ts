/** Filled outlines from measures, for pictures that are filled and not stroked. All wind clockwise. */

export function roundRect(x: number, y: number, w: number, h: number, r: number) {
  const corner = (dx: number, dy: number) => `a${r} ${r} 0 0 1 ${dx} ${dy}`;
  const top = `M${x + r} ${y}h${w - 2 * r}${corner(r, r)}v${h - 2 * r}${corner(-r, r)}`;
  return `${top}h${2 * r - w}${corner(-r, -r)}v${2 * r - h}${corner(r, -r)}z`;
}

/** The border of a rounded rectangle, `t` thick: an outline with its inside wound the other way round. */
export function roundFrame(x: number, y: number, w: number, h: number, r: number, t: number) {
  const inner = r - t;
  const corner = (dx: number, dy: number) => `a${inner} ${inner} 0 0 0 ${dx} ${dy}`;
  const [width, height] = [w - 2 * r, h - 2 * r];
  const left = `M${x + r} ${y + t}${corner(-inner, inner)}v${height}${corner(inner, inner)}`;
  return `${roundRect(x, y, w, h, r)}${left}h${width}${corner(inner, -inner)}v${-height}${corner(-inner, -inner)}z`;
}

/** A line with round ends. */
export function bar(x1: number, y1: number, x2: number, y2: number, t: number) {
  const length = Math.hypot(x2 - x1, y2 - y1);
  const dx = round(((y1 - y2) / length) * (t / 2));
  const dy = round(((x2 - x1) / length) * (t / 2));
  const cap = (x: number, y: number) => `A${t / 2} ${t / 2} 0 0 1 ${round(x)} ${round(y)}`;
  return `M${round(x1 - dx)} ${round(y1 - dy)}L${round(x2 - dx)} ${round(y2 - dy)}${cap(x2 + dx, y2 + dy)}L${round(x1 + dx)} ${round(y1 + dy)}${cap(x1 - dx, y1 - dy)}z`;
}

/** The arc above (x, y) that spans `half` degrees to each side, with round ends. */
export function arcAbove(x: number, y: number, r: number, half: number, t: number) {
  const angle = (half * Math.PI) / 180;
  const at = (radius: number, side: 1 | -1) =>
    `${round(x + side * radius * Math.sin(angle))} ${round(y - radius * Math.cos(angle))}`;
  const [outer, inner, large] = [r + t / 2, r - t / 2, half > 90 ? 1 : 0];
  const cap = `A${t / 2} ${t / 2} 0 0 1 `;
  return `M${at(outer, -1)}A${outer} ${outer} 0 ${large} 1 ${at(outer, 1)}${cap}${at(inner, 1)}A${inner} ${inner} 0 ${large} 0 ${at(inner, -1)}${cap}${at(outer, -1)}z`;
}

export function dot(x: number, y: number, r: number) {
  return roundRect(x - r, y - r, 2 * r, 2 * r, r);
}

/** A mask that hides where `shape` (black) lies. Put the definition into the state that uses it. */
export function cutOut(number: number, shape: string) {
  const id = `__id__${number}`;
  const area = 'x="-2" y="-2" width="52" height="52"';
  const everything = `<rect ${area} fill="#fff" />`;
  return {
    definition: `<mask id="${id}" maskUnits="userSpaceOnUse" ${area}>${everything}${shape}</mask>`,
    url: `url(#${id})`,
  };
}

function round(value: number) {
  return Math.round(value * 1000) / 1000;
}
