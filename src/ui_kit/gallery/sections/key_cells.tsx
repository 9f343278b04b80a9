/*
 * Displays three kinds of key cell: by key code, by combination and by character. Two choices are
 * kept, an index for the combinations and a key code for the characters. The characters come from
 * the key character set as a basic and an extended map, and one helper turns both into grids that
 * share a single choice.
 */
import { useState } from 'react';
import { AdvancedKeyCell } from '../../key_cells/advanced_key_cell';
import { CharacterKeyCell } from '../../key_cells/character_key_cell';
import { KeyBindingCell } from '../../key_cells/key_binding_cell';
import { useKeyCharacterSet } from '../../key_cells/use_key_labels';
import { AutoFillGrid } from '../../layout/grids';
import { sampleTexts } from '../samples';
import { Row, type Section } from '../section';

/**
 * Keys and text are paired by hand and neither is derived from the other, so a changed combination
 * needs its text changed too. The text doubles as the React key and must stay unique. The last
 * text carries its own line breaks.
 */
const combinations = [
  { keys: ['KeyA'], text: 'A' },
  { keys: ['ShiftLeft'], text: 'L-Shift' },
  { keys: ['KeyA', 'KeyB'], text: 'A+B' },
  { keys: ['ShiftLeft', 'ControlLeft', 'KeyA'], text: 'L-Shift+L-Ctrl+A' },
  { keys: ['ShiftLeft', 'ControlLeft', 'Backspace'], text: 'L-Shift\n+ L-Ctrl\n+ BackSpace' },
];

function Content() {
  // One code for both grids, so a click in either moves the mark. 'KeyQ' is marked at first if a
  // set contains it.
  const [chosen, choose] = useState('KeyQ');
  // An index into combinations: 1 marks 'L-Shift' at the start. The empty cell and the disabled
  // one stand outside this choice.
  const [slot, setSlot] = useState(1);
  const { basic, extended } = useKeyCharacterSet().multilingualKeyCodeCellText;
  const { device, short } = sampleTexts();
  // Makes one cell for each entry, with the key code as identity and the text as label. The mark
  // compares codes, so two keys with the same label are not marked together.
  const cells = (characters: Readonly<Record<string, string>>, wrap: boolean) =>
    Object.entries(characters).map(([key, text]) => (
      <CharacterKeyCell
        key={key}
        text={text}
        wrap={wrap}
        press={key === chosen}
        onClick={() => choose(key)}
      />
    ));
  return (
    <>
      <Row title="AdvancedKeyCell">
        {['KeyA', 'ShiftLeft', 'Home', 'Backspace', 'ArrowUp'].map((key) => (
          <AdvancedKeyCell key={key} keyCode={key} />
        ))}
        <AdvancedKeyCell />
        <AdvancedKeyCell text={short} />
      </Row>
      <Row title="KeyBindingCell; the last is disabled">
        <KeyBindingCell />
        {combinations.map(({ keys, text }, index) => (
          <KeyBindingCell
            key={text}
            comboKeys={keys}
            text={text}
            isSelected={slot === index}
            onClick={() => setSlot(index)}
          />
        ))}
        <KeyBindingCell comboKeys={['KeyA']} text="A" isSelected disabled />
      </Row>
      <Row title="CharacterKeyCell: disabled, a macro's name, chips">
        <CharacterKeyCell text="A" disabled />
        <CharacterKeyCell text={device} width="20ch" notSqure textOverflow="ellipsis" />
        <CharacterKeyCell text="1000Hz" notSqure textLength={6} />
        <CharacterKeyCell text="默认配置" notSqure textLength={4} />
      </Row>
      <AutoFillGrid>{cells(basic, false)}</AutoFillGrid>
      <AutoFillGrid>{cells(extended, true)}</AutoFillGrid>
    </>
  );
}

export default { title: 'Key cells', ground: 'light', Content } satisfies Section;
