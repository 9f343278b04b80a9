import { memo, useMemo } from 'react';
import type { KeyboardUiInfo, KeyboardUiKey } from '../../keys';
import { fontArrivals, sameProps } from '../../ui_kit';
import { capText } from '../helpers/cap_label';
import { KeyboardPlate, knobsOf } from '../helpers/keyboard_plate';
import { useKeyCursor } from '../helpers/use_key_cursor';
import { type KeyCellProps, KeyMappingsRtKeyCell, type KeyPointer } from './key_mappings_rt_key_cell';

/** What a key shows at this moment. */
export type KeyView = Pick<
  KeyCellProps,
  | 'look'
  | 'ring'
  | 'isInert'
  | 'switchNumber'
  | 'switchColor'
  | 'travelPress'
  | 'travelLift'
  | 'rtPress'
  | 'rtLift'
  | 'travelPrecision'
>;

export interface MappedBoardProps {
  info: KeyboardUiInfo;
  /** read out, as are the names of its keys */
  name?: string;
  nameOf: (key: string) => string;
  viewOf: (key: string, type: KeyboardUiKey['type']) => KeyView;
  /** Parts of a knob that are none of these stay a piece of the drawn knob. */
  knobKeyCodes: readonly string[];
  /** Never another one while the picture lives; without it the picture is only looked at. */
  pointer?: KeyPointer;
}

/** A keyboard with what each of its keys does. It shows what it is given, and nothing else. */
export function MappedBoard({ info, name, nameOf, viewOf, knobKeyCodes, pointer }: MappedBoardProps) {
  const { layout } = info;
  const cursor = useKeyCursor();
  const knobCentres = useMemo(() => centresOfKnobs(layout), [layout]);
  const fonts = fontArrivals();

  const keys = Object.entries(layout)
    .filter(([key, { type }]) => type !== 'knob' || knobKeyCodes.some((code) => code.startsWith(key)))
    .map(([key, entry]): KeyCellProps => {
      // The art of a key leaves 1 px around its face.
      const edge = entry.type === 'knob' ? 0 : 1;
      return {
        keyCode: key,
        name: nameOf(key),
        keyCodeDisplayText: capText(key, entry),
        x: px(entry.x) - edge,
        y: px(entry.y) - edge,
        w: px(entry.width),
        h: px(entry.height),
        type: entry.type,
        knobCentre: knobCentres.get(key),
        fonts,
        pointer,
        ...viewOf(key, entry.type),
      };
    });

  return (
    <KeyboardPlate info={info} aria-label={name} {...(pointer && cursor)}>
      <Keys keys={keys} />
    </KeyboardPlate>
  );
}

/** The board looks at its keys with every frame, and mostly all are as they were. */
const Keys = memo(
  function Keys({ keys }: { keys: KeyCellProps[] }) {
    return keys.map((key) => <KeyMappingsRtKeyCell key={key.keyCode} {...key} />);
  },
  ({ keys: before }, { keys: after }) =>
    before.length === after.length && before.every((key, place) => sameProps(key, after[place]!)),
);

const px = (value: unknown) => Number(value) || 0;

function centresOfKnobs(layout: KeyboardUiInfo['layout']) {
  return new Map(
    knobsOf(layout).flatMap(({ x, size, keys }) =>
      keys.map((key): [string, number] => [key, x + size / 2 - layout[key]!.x]),
    ),
  );
}
