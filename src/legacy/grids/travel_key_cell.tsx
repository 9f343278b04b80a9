/*
 * Draws the figures that SelectableGrid lays over a key: the number of the switch type at the top
 * left and travel values, with two decimals, in the other corners. A key without a travel setting
 * still gets its badge.
 */
import type { CSSProperties } from 'react';
import type { KeyTravelSetting } from '../../devices';

interface AxisBadge {
  /**
   * Counted from 1; 0 where the type is unknown.
   */
  axisIndex: number;
  axisColor: string;
}

/** What is known of a key's magnetic switch, in the corners of its cell. */
export function LegacyTravelKeyCell({ mode, ...badge }: AxisBadge & { mode?: KeyTravelSetting }) {
  // The bottom right corner has two uses, the release value or, with RT on, the RT press value, so
  // their conditions must exclude each other.
  const travel = mode?.行程设置.type === '行程设置' ? mode.行程设置 : undefined;
  return (
    <>
      <LegacyAxisBadge {...badge} />
      {travel && <Figure place={{ left: 1, bottom: 0 }} colour="#FE4545" value={travel.行程按下} />}
      {travel && !mode?.RT && (
        <Figure place={{ right: 1, bottom: 0 }} colour="#00B2FF" value={travel.行程抬起} />
      )}
      {mode?.RT && <Figure place={{ right: 1, bottom: 0 }} colour="#FAFF00" value={mode.rt按下} />}
      {mode?.RT && <Figure place={{ right: 1, top: 0 }} colour="#FAFF00" value={mode.rt抬起} />}
    </>
  );
}

/** The number of the switch type in a corner of its colour. */
const LegacyAxisBadge = ({ axisIndex, axisColor }: AxisBadge) => (
  <div style={{ ...badge, background: axisColor }}>{axisIndex}</div>
);

const Figure = ({ place, colour, value }: { place: CSSProperties; colour: string; value: number }) => (
  <span style={{ position: 'absolute', ...place, color: colour, fontSize: 7 }}>{value.toFixed(2)}</span>
);

/**
 * The offset of -2 matches the 2 px border that SelectableGrid gives its cells.
 */
const badge: CSSProperties = {
  position: 'absolute',
  left: -2,
  top: -2,
  width: 15,
  height: 15,
  borderRadius: '5px 0',
  color: '#292929',
  fontSize: 9,
  lineHeight: '15px',
};
