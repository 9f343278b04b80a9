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
  function frameOf(element: Node) {
    const frame = { left: 0, top: 0, right: innerWidth, bottom: innerHeight };
    for (let around = element.parentElement; around; around = around.parentElement) {
      const { overflow, position } = getComputedStyle(around);
      if (overflow !== 'visible' && !(around instanceof SVGElement)) {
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

  /** Looks at an element where its user would see it, and leaves everything as it was scrolled. */
  function whileInView<Result>(element: Element, look: () => Result): Result {
    const boxes: [box: Element, place: { scrollLeft: number; scrollTop: number }][] = [];
    for (let around = element.parentElement; around; around = around.parentElement)
      boxes.push([around, { scrollLeft: around.scrollLeft, scrollTop: around.scrollTop }]);
    element.scrollIntoView({ block: 'center', inline: 'center' });
    // A script can scroll what has no scroll bar, its user cannot.
    for (const [box, place] of boxes)
      if (getComputedStyle(box).overflow === 'hidden') Object.assign(box, place);
    try {
      return look();
    } finally {
      for (const [box, place] of boxes) Object.assign(box, place);
    }
  }

  const faultOfControl = (control: Element) =>
    whileInView(control, () => {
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
    });

  function placeOf(node: Node) {
    const range = document.createRange();
    range.selectNode(node);
    return range.getBoundingClientRect();
  }

  function shownTexts() {
    const texts: Text[] = [];
    const walker = document.createTreeWalker(document.body, NodeFilter.SHOW_TEXT);
    for (let node = walker.nextNode(); node; node = walker.nextNode())
      if (node.textContent!.trim() && isShown(node.parentElement!)) texts.push(node as Text);
    return texts;
  }

  /** What a text is written on, unless that is the page itself, which has no end. */
  function paperOf(text: Text) {
    for (let around = text.parentElement; around !== document.body; around = around!.parentElement)
      if (getComputedStyle(around!).backgroundColor !== 'rgba(0, 0, 0, 0)') return around;
    return undefined;
  }

  /** Cut off by what is around it, or longer than its box. */
  const faultOfText = (text: Text) =>
    whileInView(text.parentElement!, () => {
      const { left, top, right, bottom, height } = placeOf(text);
      const says = `"${text.textContent!.trim().slice(0, 60)}" .${text.parentElement!.getAttribute('class') ?? ''}`;
      const frame = frameOf(text);
      const hidden = Math.max(frame.left - left, right - frame.right);
      if (hidden > 1.5) return `${Math.round(hidden)} px are cut off the text ${says}`;
      // Letters do not fill the height of their line.
      if (Math.max(frame.top - top, bottom - frame.bottom) > height / 4)
        return `Lines are cut off the text ${says}`;
      const paper = paperOf(text)?.getBoundingClientRect();
      const beyond = paper ? Math.max(paper.left - left, right - paper.right) : 0;
      return beyond > 1.5 ? `${Math.round(beyond)} px stick out of their box: ${says}` : undefined;
    });

  /** Texts that are written one over the other, as far as they are in view. */
  function findOverlaps(texts: Text[]) {
    const places = texts.flatMap((text) => {
      const frame = frameOf(text);
      const range = document.createRange();
      range.selectNode(text);
      return [...range.getClientRects()].map((line) => ({
        text,
        left: Math.max(line.left, frame.left),
        right: Math.min(line.right, frame.right),
        top: Math.max(line.top, frame.top),
        bottom: Math.min(line.bottom, frame.bottom),
      }));
    });
    const overlaps = new Set<string>();
    for (const [index, one] of places.entries())
      for (const other of places.slice(index + 1)) {
        // Keys carry their label twice, one for each of their looks.
        if (one.text.textContent === other.text.textContent) continue;
        const width = Math.min(one.right, other.right) - Math.max(one.left, other.left);
        const height = Math.min(one.bottom, other.bottom) - Math.max(one.top, other.top);
        const least = Math.min(one.bottom - one.top, other.bottom - other.top);
        if (width > 2 && height > least / 3)
          overlaps.add(
            `"${one.text.textContent!.slice(0, 40)}" is written over "${other.text.textContent!.slice(0, 40)}"`,
          );
      }
    return [...overlaps];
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

  const texts = shownTexts();
  const faults = [
    ...texts.map(faultOfText),
    ...findOverlaps(texts),
    ...[...document.querySelectorAll(controls)].filter(isShown).map(faultOfControl),
    ...[...document.querySelectorAll<HTMLElement>('body *:not(svg *, svg)')]
      .filter(isShown)
      .map(faultOfScrollBars),
  ];
  return [...new Set(faults.filter((fault) => fault !== undefined))];
}
