interface FittedText {
  text: string;
  initialSize: string;
  tooltip?: { box: HTMLElement; listeners: AbortController };
}

/** What was done to each text, kept with its element. */
const fittedTexts = new WeakMap<Element, FittedText>();

/**
 * Makes an overflowing text small and shows the whole of it above, while the pointer is over its block.
 * Call what it returns when the text goes: the block may outlive it.
 */
export function fitTextWithTooltip(element: Element, className = ''): () => void {
  const text = element.textContent ?? '';
  const fitted = fittedTexts.get(element) ?? { text, initialSize: '12px' };
  fittedTexts.set(element, fitted);
  const run = (element.firstElementChild ?? element) as HTMLElement | SVGElement;
  if (fitted.text !== text) {
    fitted.text = text;
    run.style.fontSize = fitted.initialSize;
    removeTooltip(fitted);
  }
  if (element.scrollWidth > element.clientWidth) {
    run.style.fontSize = '5px';
    fitted.tooltip ??= addTooltip(element, text, className);
  }
  return () => removeTooltip(fitted);
}

function addTooltip(element: Element, text: string, className: string) {
  const block = element.closest('div') ?? document.body;
  const box = document.createElement('div');
  box.textContent = text;
  box.className = className;
  Object.assign(box.style, {
    position: 'absolute',
    left: '0',
    top: '-60px',
    display: 'none',
    padding: '4px 8px',
    borderRadius: '4px',
    background: 'rgb(0 0 0 / 80%)',
    color: 'var(--color-text-default)',
    fontSize: '12px',
    zIndex: '1000',
  });
  block.append(box);
  const listeners = new AbortController();
  const { signal } = listeners;
  block.addEventListener('mouseenter', () => (box.style.display = 'block'), { signal });
  block.addEventListener('mouseleave', () => (box.style.display = 'none'), { signal });
  return { box, listeners };
}

function removeTooltip(fitted: FittedText) {
  fitted.tooltip?.listeners.abort();
  fitted.tooltip?.box.remove();
  fitted.tooltip = undefined;
}
