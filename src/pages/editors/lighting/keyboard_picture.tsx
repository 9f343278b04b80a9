import { useLayoutEffect, useRef } from 'react';
import { PageVariantKind, usePageVariant } from '../../../figma组件_Keybord_unsafe';
import { appStore } from '../../../store';

/** The keyboard, in the height that the controls below leave it: a wide one and a number pad alike. */
export function KeyboardPicture() {
  const picture = usePageVariant(PageVariantKind.LightEffects, appStore.getCurrentDeviceId());
  const box = useRef<HTMLDivElement>(null);

  // The picture fills the width that it gets, so the width has to follow from its shape.
  useLayoutEffect(() => {
    const { style, firstElementChild } = box.current!;
    const observer = new ResizeObserver(([entry]) => {
      const { width, height } = entry!.contentRect;
      if (height > 0) style.setProperty('--shape', (width / height).toFixed(2));
    });
    if (firstElementChild) observer.observe(firstElementChild);
    return () => observer.disconnect();
  }, []);

  return (
    <div ref={box} className="lighting-picture">
      {picture}
    </div>
  );
}
