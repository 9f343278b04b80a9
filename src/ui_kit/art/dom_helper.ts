import type { CSSProperties } from 'react';

const svgNamespace = 'http://www.w3.org/2000/svg';

/**
 * What widgets do to the elements of their art. Everything compares before it writes: a refresh runs up
 * to 60 times a second, and one that changes nothing must cost the page nothing.
 */
export const domHelper = {
  svg_create_element<Tag extends keyof SVGElementTagNameMap>(
    tag: Tag,
    attributes: Record<string, string | number>,
  ): SVGElementTagNameMap[Tag] {
    const element = document.createElementNS(svgNamespace, tag);
    for (const [name, value] of Object.entries(attributes)) element.setAttribute(name, String(value));
    return element;
  },

  /** Shifts the text at every call and measures, so once, while it still shows. */
  svg_text_middle(text: Element) {
    for (const span of spansOf(text)) {
      const x = Number.parseFloat(span.getAttribute('x') ?? '0') + span.getBBox().width / 2;
      span.setAttribute('x', x.toFixed(6));
    }
    setAttribute(text, 'text-anchor', 'middle');
  },

  svg_text_left(text: Element) {
    for (const span of spansOf(text)) if (!span.hasAttribute('x')) span.setAttribute('x', '0');
    setAttribute(text, 'text-anchor', 'start');
  },

  svg_text_right(text: Element) {
    for (const span of spansOf(text)) {
      const x = Number.parseFloat(span.getAttribute('x') ?? '0') + span.getBBox().width;
      span.setAttribute('x', x.toFixed(6));
    }
    setAttribute(text, 'text-anchor', 'end');
  },

  svg_fillRect(element: Element, colour: string) {
    const rect = element.querySelector('rect');
    if (rect) setAttribute(rect, 'fill', colour);
  },

  svg_setTransformX(element: Element, x: number) {
    domHelper.svg_setTransformXY(element, x, 0);
  },
  svg_setTransformY(element: Element, y: number) {
    domHelper.svg_setTransformXY(element, 0, y);
  },
  svg_setTransformXY(element: Element, x: number, y: number) {
    setAttribute(element, 'transform', `translate(${x}, ${y})`);
  },

  setText(element: Node, text: string) {
    const holder = element instanceof SVGTextElement ? element.querySelector('tspan') : element;
    const takesText =
      holder instanceof SVGTSpanElement || holder instanceof HTMLDivElement || holder instanceof Text;
    if (takesText && holder.textContent !== text) holder.textContent = text;
  },

  setText_arr(text: Element, lines: (string | undefined)[]) {
    spansOf(text).forEach((span, index) => {
      domHelper.setText(span, lines[index] ?? '');
    });
  },

  setFill(element: Element, colour: string) {
    setAttribute(element, 'fill', colour);
  },

  div_flex_center(element: HTMLElement) {
    Object.assign(element.style, { display: 'flex', alignItems: 'center', justifyContent: 'center' });
  },

  pointer_click(element: HTMLElement | SVGElement, handler: (event: MouseEvent) => void) {
    element.style.cursor = 'pointer';
    element.onclick = handler;
  },

  show(element: Element | null | undefined) {
    if (element instanceof SVGElement) setStyle(element, 'display', '');
    else if (element instanceof HTMLElement) setStyle(element, 'display', 'flex');
  },

  getRect(element: Element, reference?: Element | null) {
    const box = element.getBoundingClientRect();
    const origin = reference?.getBoundingClientRect() ?? { x: 0, y: 0 };
    return { x: box.x - origin.x, y: box.y - origin.y, w: box.width, h: box.height };
  },
};

/** Writes an attribute only when it changes. */
export function setAttribute(element: Element, name: string, value: string | number | boolean) {
  const text = String(value);
  if (element.getAttribute(name) !== text) element.setAttribute(name, text);
}

/**
 * Writes a style value only when it changes. The browser spells some values otherwise than they were given
 * ("#fff" reads as "rgb(255, 255, 255)"): for those, what was last written is remembered.
 */
export function setStyle(element: HTMLElement | SVGElement, name: StyleName, value: string) {
  const current = element.style[name];
  if (current === value) return;
  const last = respelled.get(element)?.get(name);
  if (last && last.given === value && last.read === current) return;
  element.style[name] = value;
  const read = element.style[name];
  if (read === value) return;
  if (!respelled.has(element)) respelled.set(element, new Map());
  respelled.get(element)!.set(name, { given: value, read });
}

const unitless = new Set([
  'opacity',
  'zIndex',
  'zoom',
  'flex',
  'flexGrow',
  'flexShrink',
  'order',
  'fontWeight',
  'lineHeight',
]);

/** Writes the style values of a component onto an element of its art; plain numbers are px, as in components. */
export function setStyles(element: HTMLElement | SVGElement, style: CSSProperties) {
  for (const [name, value] of Object.entries(style)) {
    if (value === undefined || value === null) continue;
    const isLength = typeof value === 'number' && value !== 0 && !unitless.has(name);
    setStyle(element, name as StyleName, isLength ? `${value}px` : String(value));
  }
}

export type StyleName = {
  [Name in keyof CSSStyleDeclaration]: Name extends string
    ? CSSStyleDeclaration[Name] extends string
      ? Name
      : never
    : never;
}[keyof CSSStyleDeclaration];

const respelled = new WeakMap<Element, Map<StyleName, { given: string; read: string }>>();

function spansOf(text: Element) {
  return text.querySelectorAll('tspan');
}
