/**
 * What a user of this window could not reach, or would stumble over. Runs in the page, so it uses nothing from
 * outside.
 */
export function findLayoutFaults(): string[] {
  const controls =
    'button, input, select, textarea, a[href], [role="button"], [role="tab"], [role="switch"], [role="radio"]';
  const isShown = (element: Element) =>
    element.checkVisibility({ visibilityProperty: true, opacityProperty: true });
  const nameOf = (element: Element) => {
    const name = element.getAttribute('aria-label') || element.textContent!.trim().slice(0, 40);
    return `${element.getAttribute('role') ?? element.localName} "${name}" .${element.getAttribute('class') ?? ''}`;
  };

  /** The part of the window in which the element can be seen once everything around it is scrolled. */
  function frameOf(element: Element) {
    const frame = { left: 0, top: 0, right: innerWidth, bottom: innerHeight };
    for (let around = element.parentElement; around; around = around.parentElement) {
      const { overflow, position } = getComputedStyle(around);
      if (overflow !== 'visible') {
        const { left, top, width } = around.getBoundingClientRect();
        const zoom = width / around.offsetWidth || 1;
        const [x, y] = [left + around.clientLeft * zoom, top + around.clientTop * zoom];
        frame.left = Math.max(frame.left, x);
        frame.top = Math.max(frame.top, y);
        frame.right = Math.min(frame.right, x + around.clientWidth * zoom);
        frame.bottom = Math.min(frame.bottom, y + around.clientHeight * zoom);
      }
      if (position === 'fixed') break;
    }
    return frame;
  }

  function faultOfControl(control: Element): string | undefined {
    const scrolled = new Map<Element, [left: number, top: number]>();
    for (let around = control.parentElement; around; around = around.parentElement)
      scrolled.set(around, [around.scrollLeft, around.scrollTop]);
    control.scrollIntoView({ block: 'nearest', inline: 'nearest' });
    try {
      const { left, top, right, bottom, width, height } = control.getBoundingClientRect();
      if (width < 1 || height < 1) return undefined;
      const frame = frameOf(control);
      const hidden = Math.max(frame.left - left, frame.top - top, right - frame.right, bottom - frame.bottom);
      if (hidden > 1.5) return `${Math.round(hidden)} px are cut off ${nameOf(control)}`;
      for (const part of [0.25, 0.5, 0.7]) {
        const hit = document.elementFromPoint(left + width * part, top + height / 2);
        const isFree = hit && (control.contains(hit) || hit.contains(control));
        if (!isFree) return `${nameOf(control)} is covered by ${hit ? nameOf(hit) : 'nothing'}`;
      }
      return undefined;
    } finally {
      for (const [around, [x, y]] of scrolled) Object.assign(around, { scrollLeft: x, scrollTop: y });
    }
  }

  /** How far down and right something can be seen in a box that scrolls, in px of the window. */
  function reachOf(box: HTMLElement) {
    const { left, top } = box.getBoundingClientRect();
    const reach = { right: 0, bottom: 0 };
    const range = document.createRange();
    const walker = document.createTreeWalker(box, NodeFilter.SHOW_ELEMENT | NodeFilter.SHOW_TEXT);
    for (let node = walker.nextNode(); node; node = walker.nextNode()) {
      const element = node instanceof Element ? node : node.parentElement!;
      if (!isShown(element)) continue;
      if (node instanceof Element) {
        const { backgroundColor, borderBottomWidth } = getComputedStyle(element);
        const isPainted = backgroundColor !== 'rgba(0, 0, 0, 0)' || borderBottomWidth !== '0px';
        if (!isPainted && !element.matches('svg, img, canvas')) continue;
      } else if (!node.textContent!.trim()) continue;
      range.selectNode(node);
      const place = range.getBoundingClientRect();
      if (place.width === 0 || place.height === 0) continue;
      reach.right = Math.max(reach.right, place.right - left + box.scrollLeft);
      reach.bottom = Math.max(reach.bottom, place.bottom - top + box.scrollTop);
    }
    return reach;
  }

  /** px that a scroll bar must be worth */
  const leastScroll = 12;

  function faultOfScrollBars(box: HTMLElement): string | undefined {
    const { overflowX, overflowY, scrollbarGutter, borderLeftWidth, borderTopWidth } = getComputedStyle(box);
    // Some boxes keep the room of a bar free while they need none.
    const isFree = scrollbarGutter !== 'auto' && box.scrollHeight <= box.clientHeight;
    const hasBar = (size: number, inner: number, border: string, overflow: string) =>
      size - inner - 2 * Number.parseFloat(border) > 0.6 && /auto|scroll/.test(overflow);
    const isUpright = !isFree && hasBar(box.offsetWidth, box.clientWidth, borderLeftWidth, overflowY);
    const isLevel = hasBar(box.offsetHeight, box.clientHeight, borderTopWidth, overflowX);
    if (!isUpright && !isLevel) return undefined;
    const zoom = box.getBoundingClientRect().width / box.offsetWidth;
    const { right, bottom } = reachOf(box);
    if (isUpright && bottom - box.clientHeight * zoom < leastScroll)
      return `a bar scrolls nothing down in ${nameOf(box)}`;
    if (isLevel)
      return `a bar scrolls ${Math.round(right - box.clientWidth * zoom)} px to the right in ${nameOf(box)}`;
    return undefined;
  }

  const faults = [
    ...[...document.querySelectorAll(controls)].filter(isShown).map(faultOfControl),
    ...[...document.querySelectorAll<HTMLElement>('body *:not(svg *, svg)')]
      .filter(isShown)
      .map(faultOfScrollBars),
  ];
  return [...new Set(faults.filter((fault) => fault !== undefined))];
}
