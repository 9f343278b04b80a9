/*
 * Keeps the travel scale in step with the live key depth. Each frame reads the travel, its maximum
 * and the dead zone; when one of them differs, the fill bar, the dead zone outline and the colours
 * of ticks and labels are all set anew.
 */
import { appStore, defaultMaxTravel } from '../../../../store';
import { artCellFactory, FlexBox, palette, setAttribute, useArtCell, useDivRef } from '../../../../ui_kit';
import { drawWhenChanged } from './draw_when_changed';
import {
  nameOfLabel,
  nameOfTick,
  tickCount,
  ticksPerLabel,
  track,
  travelScaleArtTable,
} from './travel_scale_art';

const build = artCellFactory(travelScaleArtTable).按压测试图_带刻度;

/** The depth of the key that moves, on a scale in millimetres. */
export function TravelScaleChart() {
  const ref = useDivRef();
  useArtCell({
    ref,
    onInit: (container) => {
      const { id } = build(container).show((state) => state.default)!;
      return drawWhenChanged(
        () => {
          const deepest = appStore.选中按键行程最大值 || defaultMaxTravel;
          // Clamped so that the bar never outgrows its track.
          const travel = Math.max(0, Math.min(appStore.模拟测试数值, deepest));
          return [travel, deepest, appStore.get死区()];
        },
        (travel, deepest, deadZone) => {
          setAttribute(id.fill, 'height', (track.height * travel) / deepest);
          setAttribute(id.deadzone, 'd', deadZonePath(deadZone / deepest));
          for (let tick = 0; tick < tickCount; tick += 1) {
            // At 1.2 mm, ticks 0 to 11 are highlighted and tick 12 is not yet; at rest even tick 0
            // stays grey.
            const colour = tick < travel * 10 ? palette.highlight : palette.grey;
            setAttribute(id[nameOfTick('left', tick)], 'fill', colour);
            setAttribute(id[nameOfTick('right', tick)], 'fill', colour);
            if (tick % ticksPerLabel === 0) setAttribute(id[nameOfLabel(tick)], 'fill', colour);
          }
        },
      );
    },
    onCleanup: (stop) => stop(),
  });
  return <FlexBox divRef={ref} style={{ pointerEvents: 'none' }} />;
}

/** A bar at the end of the track, as long as its part of the travel, over the track's round end. */
function deadZonePath(part: number): string {
  // Without this, an empty dead zone would still draw a piece 9 px high, because the path always
  // runs past the base line.
  if (part === 0) return '';
  const baseLine = track.height - 6;
  const { x, width } = track;
  const corner = 6;
  const length = track.height * part;
  return [
    `M${x} ${baseLine - length}h${width}v${length + 9 - corner}`,
    `a${corner} ${corner} 0 0 1 ${-corner} ${corner}h${2 * corner - width}`,
    `a${corner} ${corner} 0 0 1 ${-corner} ${-corner}z`,
  ].join('');
}
