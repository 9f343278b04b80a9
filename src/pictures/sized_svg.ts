/** What browsers assume where a drawing tells neither its size nor its proportions. */
const usualSize = { width: 300, height: 150 };

/** Icons leave their size to the page that shows them, and on a canvas nothing of them would be seen: they get one. */
export async function sizedSvg(file: Blob): Promise<Blob> {
  const { documentElement: drawing } = new DOMParser().parseFromString(
    await file.text(),
    file.type as 'image/svg+xml',
  );
  if (!(drawing instanceof SVGSVGElement)) return file;
  const hasSize = [drawing.width, drawing.height].every(
    ({ baseVal }) => baseVal.unitType !== SVGLength.SVG_LENGTHTYPE_PERCENTAGE,
  );
  if (hasSize) return file;
  const box = drawing.viewBox.baseVal;
  const { width, height } = box?.width > 0 && box.height > 0 ? box : usualSize;
  drawing.setAttribute('width', String(width));
  drawing.setAttribute('height', String(height));
  return new Blob([new XMLSerializer().serializeToString(drawing)], { type: file.type });
}
