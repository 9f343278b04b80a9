/*
 * Draws one picture frame as a button that selects it in the drawing board.
 */
import { memo } from 'react';
import { appStore } from '../../store';

interface PictureFrameCellProps {
  index: number;
  /** data URL */
  picture: string;
  isCurrent: boolean;
}

/**
 * With `memo`, a redraw of the parent skips the cells whose index, picture and current mark are
 * unchanged, so their images are not rendered again.
 */
export const PictureFrameCell = memo(function PictureFrameCell(props: PictureFrameCellProps) {
  const { index, picture, isCurrent } = props;
  // Enlarged, a small picture would show as a blur.
  const isSmall = appStore.drawingBoard.drawBoardSize.kbW < 100;
  return (
    <button
      type="button"
      className="frame-picture"
      aria-current={isCurrent}
      onClick={() => {
        void appStore.drawingBoard.selectFrame(index);
      }}
    >
      <img
        src={picture}
        alt={String(index + 1)}
        draggable={false}
        style={isSmall ? { imageRendering: 'pixelated' } : undefined}
      />
    </button>
  );
});
