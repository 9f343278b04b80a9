import { appStore } from '../../../../store';

/** Diameter of the button for each size, in px. */
const buttons = [8, 11, 14];

/** Stands above its tool. Pen and eraser have one size in common. */
export function PenSizePopover() {
  const { drawingBoard: board } = appStore;
  return (
    <div className="screen-pen-sizes">
      {buttons.map((diameter, size) => (
        <button
          key={diameter}
          type="button"
          aria-label={String(2 * size + 1)}
          aria-pressed={board.pen.size === size}
          onClick={() => board.setPen({ ...board.pen, size })}
        >
          <span style={{ width: diameter, height: diameter }} />
        </button>
      ))}
    </div>
  );
}
