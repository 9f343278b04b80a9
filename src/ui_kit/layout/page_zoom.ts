/** The factor for what has a fixed size, so that it fits the window. */
export function uiScale(minScale: number, maxScale: number): number {
  const fitting = Math.min(innerWidth / 1920, innerHeight / 1080) / devicePixelRatio;
  return Math.max(Math.min(fitting, maxScale), minScale);
}

/** In a window larger than full HD all of a page grows. */
export const pageZoom = () => uiScale(1, 1.25);

type Length = 'top' | 'bottom' | 'left' | 'width' | 'maxHeight';

/** The style of a layer at the end of the document that grows with the page below it. Its place is in px of the window. */
export function zoomedPlace(place: Partial<Record<Length, number>>) {
  const zoom = pageZoom();
  const lengths = Object.entries(place).map(([length, px]) => [length, px / zoom]);
  return { zoom, ...(Object.fromEntries(lengths) as typeof place) };
}
