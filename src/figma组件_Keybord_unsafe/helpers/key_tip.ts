import { domHelper, pageZoom } from '../../ui_kit';

const tipId = 'key-binding-tip';
const gap = 8;
const arrowSize = 6;

/** The one tip of the page that says what the key under the pointer does. Panels hide it by its id. */
export const KeyTip = {
  tipElement: undefined as HTMLElement | undefined,

  init(): HTMLElement {
    if (this.tipElement) return this.tipElement;
    const tip = document.createElement('div');
    tip.id = tipId;
    tip.role = 'tooltip';
    Object.assign(tip.style, tipLook);
    document.body.append(tip);
    this.tipElement = tip;
    return tip;
  },

  /** Names come from downloaded configurations too, so they are only ever written as text. */
  show(label: string, text: string, anchor: Element, isFnCombination = false) {
    const tip = this.init();
    const keyLine = line([isFnCombination ? fnMark() : '', isFnCombination ? ` + ${label}` : label]);
    const arrow = document.createElement('div');
    Object.assign(arrow.style, arrowLook);
    tip.replaceChildren(keyLine, separator(), line([text]), arrow);
    const zoom = pageZoom();
    Object.assign(tip.style, { display: 'block', zoom });

    const key = domHelper.getRect(anchor);
    const { width, height } = tip.getBoundingClientRect();
    const left = key.x + (key.w - width) / 2;
    const insideWindow = Math.max(0, Math.min(left, window.innerWidth - width));
    tip.style.left = `${(insideWindow + window.scrollX) / zoom}px`;
    tip.style.top = `${(Math.max(0, key.y - height - gap) + window.scrollY) / zoom}px`;
    arrow.style.left = `${(key.x + key.w / 2 - insideWindow) / zoom - arrowSize}px`;
  },

  hide() {
    if (this.tipElement) this.tipElement.style.display = 'none';
  },
};

function line(parts: (Node | string)[]) {
  const element = document.createElement('div');
  element.style.fontSize = '14px';
  element.append(...parts);
  return element;
}

function fnMark() {
  const mark = document.createElement('span');
  mark.style.color = '#FF0000';
  mark.textContent = 'Fn';
  return mark;
}

function separator() {
  const element = document.createElement('div');
  Object.assign(element.style, { height: '1px', margin: '4px 0', background: 'rgb(255 255 255 / 30%)' });
  return element;
}

const tipLook: Partial<CSSStyleDeclaration> = {
  position: 'absolute',
  // Its place until it is measured: below the page it would bring a scroll bar, which moves the keys.
  left: '0',
  top: '0',
  display: 'none',
  boxSizing: 'border-box',
  minWidth: '80px',
  padding: '8px',
  borderRadius: '4px',
  background: '#74EBD5',
  color: '#3E3E3E',
  textAlign: 'center',
  whiteSpace: 'nowrap',
  pointerEvents: 'none',
  zIndex: '1000',
};

const arrowLook: Partial<CSSStyleDeclaration> = {
  position: 'absolute',
  top: '100%',
  border: `${arrowSize}px solid transparent`,
  borderTopColor: '#74EBD5',
  borderBottomWidth: '0',
};
