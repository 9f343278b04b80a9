import { memo } from 'react';
import { appStore } from '../../store';

interface PictureFrameCellProps {
  index: number;
  /** data URL */
  picture: string;
  isCurrent: boolean;
}

export const PictureFrameCell = memo(function PictureFrameCell(props: PictureFrameCellProps) {
  const { index, picture, isCurrent } = props;
  return (
    <button
      type="button"
      className="frame-picture"
      aria-current={isCurrent}
      onClick={() => {
        void appStore.drawingBoard.selectFrame(index);
      }}
    >
      <img src={picture} alt={String(index + 1)} draggable={false} />
    </button>
  );
});
