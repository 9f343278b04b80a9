import { useEffect, useRef, useState } from 'react';
import { Dialog } from '../../../../ui_kit';
import { useWheel } from '../use_wheel';

export interface PicturePreview {
  src: string;
  /** px */
  w: number;
  h: number;
}

/** A picture or animation over the whole window. The wheel changes its size, and a click closes it. */
export function PicturePreviewPopup({ preview, onClick }: { preview: PicturePreview; onClick: () => void }) {
  const { src, w, h } = preview;
  const ground = useRef<HTMLDivElement>(null);
  const [zoom, setZoom] = useState(1);
  useWheel(ground, ({ deltaY }) => setZoom(Math.min(3, Math.max(0.8, zoom - Math.sign(deltaY) * 0.1))));
  useEffect(() => () => URL.revokeObjectURL(src), [src]);
  return (
    <Dialog className="screen-preview" onLeave={onClick} onClick={onClick}>
      <div ref={ground}>
        <img src={src} alt="" width={w} height={h} style={{ scale: zoom }} />
      </div>
    </Dialog>
  );
}
