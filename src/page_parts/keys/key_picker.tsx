import { getStrings } from '../../JSON';
import { CharacterKeyCell, steadyWidget, TextLabel, useKeyCharacterSet } from '../../ui_kit';
import '../panels/panels.css';

export interface KeyPickerProps {
  /** key ids */
  picked: readonly string[];
  /** Called for picked keys too: whoever keeps the list decides what a second click does. */
  onPick: (key: string) => void;
  /** Once this many are picked, the others are locked. */
  limit?: number;
  disabled?: boolean;
  /** One grid in place of two with their titles. */
  isUntitled?: boolean;
  /** The keys lie above the dimmed page. */
  isHighlighted?: boolean;
}

/** Small enough to show all letters and digits at once, in the smallest window too. */
const cellSide = 'clamp(2.75rem, 3.4vw, 3.5rem)';

/** All keys that something can be bound to, as they are called in the language of the keyboard. */
export function KeyPicker(props: KeyPickerProps) {
  const { picked, isUntitled, ...rest } = props;
  const { basic, extended, all } = useKeyCharacterSet().multilingualKeyCodeCellText;
  const strings = getStrings();
  // As a text, since whoever keeps the list may change it in place.
  const shared = { ...rest, picked: picked.join(' ') };
  if (isUntitled) return <KeyCells {...shared} labels={all} wrap />;
  return (
    <>
      <section>
        <TextLabel type="小标题" text={strings.基本字符} />
        <KeyCells {...shared} labels={basic} />
      </section>
      <section>
        <TextLabel type="小标题" text={strings.拓展字符} />
        <KeyCells {...shared} labels={extended} wrap />
      </section>
    </>
  );
}

interface KeyCellsProps extends Omit<KeyPickerProps, 'picked' | 'isUntitled'> {
  /** ids with blanks between them */
  picked: string;
  labels: Readonly<Record<string, string>>;
  wrap?: boolean;
}

const KeyCells = steadyWidget(function KeyCells(props: KeyCellsProps) {
  const { labels, wrap = false, onPick, limit = 3, disabled, isHighlighted } = props;
  const picked = props.picked.split(' ').filter(Boolean);
  return (
    <div className="panel-cells">
      {Object.entries(labels).map(([key, label]) => {
        const isPicked = picked.includes(key);
        return (
          <CharacterKeyCell
            key={key}
            keyCode={key}
            text={label}
            wrap={wrap}
            width={cellSide}
            height={cellSide}
            press={isPicked}
            isHighlight={isHighlighted}
            disabled={disabled || (!isPicked && picked.length >= limit)}
            onClick={() => onPick(key)}
          />
        );
      })}
    </div>
  );
});
