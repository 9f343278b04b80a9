/**
 * The pointer and the window count in px of the page. So do the boxes of elements, but not in Safari: there CSS `zoom`
 * has px of its own. It learns the way of the others, so that nobody who measures has to know of it.
 */
export function measureInPagePx(): void {
  if (!('currentCSSZoom' in Element.prototype))
    Object.defineProperty(Element.prototype, 'currentCSSZoom', {
      get(this: Element) {
        const zoom = Number(getComputedStyle(this).zoom) || 1;
        return this.parentElement ? zoom * this.parentElement.currentCSSZoom : zoom;
      },
    });
  if (!countsInOwnPx()) return;

  const zoomOf = (measured: Element | Range) => {
    if (measured instanceof Element) return measured.currentCSSZoom;
    const { startContainer: start } = measured;
    return (start instanceof Element ? start : start.parentElement)?.currentCSSZoom ?? 1;
  };
  for (const { prototype } of [Element, Range]) {
    const measure = prototype.getBoundingClientRect;
    prototype.getBoundingClientRect = function (this: Element & Range) {
      const { x, y, width, height } = measure.call(this);
      const zoom = zoomOf(this);
      return new DOMRect(x * zoom, y * zoom, width * zoom, height * zoom);
    };
  }
}

function countsInOwnPx(): boolean {
  const probe = document.createElement('div');
  Object.assign(probe.style, { position: 'fixed', width: '10px', zoom: '2' });
  document.body.append(probe);
  const { width } = probe.getBoundingClientRect();
  probe.remove();
  return width === 10;
}
