/*
 * Draws a ring that fills clockwise from the top. A pale full circle lies under a coloured one
 * whose single dash, as long as the circumference, is shifted back to leave the undone part bare.
 * The svg is turned by -90 degrees because a circle's stroke starts at three o'clock.
 */
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';

export interface ProgressRingProps {
  /** 0 to 100 */
  progress?: number;
  size?: number;
  strokeWidth?: number;
  color?: string;
}

export function ProgressRing(props: ProgressRingProps) {
  const { progress = 0, size = 48, strokeWidth = 6, color = '#74EBD5' } = props;
  useFrameRefresh();
  // Values out of range are clamped: 120 draws a full ring and -5 an empty one.
  const done = Math.max(0, Math.min(100, progress));
  // Half the stroke lies outside the radius: size 48 and stroke 6 give 21, so the outer edge at 24
  // just touches the box.
  const radius = (size - strokeWidth) / 2;
  const length = 2 * Math.PI * radius;
  const circle = { cx: size / 2, cy: size / 2, r: radius, fill: 'none', strokeWidth };
  return (
    <FlexBox type="左右___主轴居中" w={size} h={size}>
      <svg
        role="progressbar"
        aria-valuenow={done}
        width={size}
        height={size}
        style={{ pointerEvents: 'none', transform: 'rotate(-90deg)' }}
      >
        <circle {...circle} stroke="#989898" opacity={0.2} style={{ transition: 'stroke 0.3s ease' }} />
        <circle
          {...circle}
          stroke={color}
          // A round cap paints a dot even where nothing is done yet.
          strokeLinecap={done > 0 ? 'round' : 'butt'}
          strokeDasharray={`${length} ${length}`}
          strokeDashoffset={length - (done / 100) * length}
          style={{ transition: 'stroke-dashoffset 0.3s ease, stroke 0.3s ease' }}
        />
      </svg>
    </FlexBox>
  );
}
