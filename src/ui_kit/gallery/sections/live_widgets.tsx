/*
 * Fills one grid with character cells, special key icons and switches, where the switches top up
 * the total to a fixed number.
 */
import { CharacterKeyCell } from '../../key_cells/character_key_cell';
import { useKeyCharacterSet } from '../../key_cells/use_key_labels';
import { AutoFillGrid } from '../../layout/grids';
import { SpecialKeyIconCell } from '../../special_keys/special_key_icon_cell';
import { specialKeyNames } from '../../special_keys/special_key_names';
import { OnOffSwitch } from '../../switches/on_off_switch';
import type { Section } from '../section';

const count = 150;

/** As many widgets as the fullest page shows, each following the store: what `npm run bench` measures. */
function Content() {
  const { basic, extended } = useKeyCharacterSet().multilingualKeyCodeCellText;
  // Merged by key, so a code found in both sets gives one cell, labelled from extended.
  const keys = Object.entries({ ...basic, ...extended });
  // With 100 keys and 30 special names, 20 switches would remain. A negative length yields an
  // empty array, so the total then exceeds count.
  const switches = Array.from({ length: count - keys.length - specialKeyNames.length }, (_, index) => index);
  return (
    <AutoFillGrid>
      {keys.map(([key, text]) => (
        <CharacterKeyCell key={key} text={text} />
      ))}
      {specialKeyNames.map((type) => (
        <SpecialKeyIconCell key={type} type={type} />
      ))}
      {switches.map((index) => (
        <OnOffSwitch key={index} name={`Switch ${index}`} value={index % 2 === 0} onChange={() => {}} />
      ))}
    </AutoFillGrid>
  );
}

export default { title: `${count} live widgets`, ground: 'light', Content } satisfies Section;
