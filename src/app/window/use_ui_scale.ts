/*
 * Keeps a scale factor between the two limits up to date while the window or its pixel ratio
 * changes.
 */
import { useLayoutEffect, useState } from 'react';
import { uiScale } from '../../ui_kit';

/** The factor for panels of fixed size, so that they fit the window. */
export function useUiScale({ minScale = 0.75, maxScale = 1.25 } = {}): number {
  const [scale, setScale] = useState(() => uiScale(minScale, maxScale));
  // Measures before the browser paints, so a size that changed since the first render, or new
  // limits, cause no visible jump.
  useLayoutEffect(() => {
    const measure = () => setScale(uiScale(minScale, maxScale));
    const pixelRatio = matchMedia(`(resolution: ${devicePixelRatio}dppx)`);
    measure();
    window.addEventListener('resize', measure);
    pixelRatio.addEventListener('change', measure);
    return () => {
      window.removeEventListener('resize', measure);
      pixelRatio.removeEventListener('change', measure);
    };
  }, [minScale, maxScale]);
  return scale;
}
