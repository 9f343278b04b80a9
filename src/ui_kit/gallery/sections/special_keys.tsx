/*
 * Displays the special key icons in three rows with different page settings; in each row the
 * second cell is current and the third disabled.
 */
import { PlainSpecialKeyIconCell, SpecialKeyIconCell } from '../../special_keys/special_key_icon_cell';
import { keySymbols } from '../../special_keys/symbols';
import { Row, type Section } from '../section';

/**
 * The order of this table matters, because the later rows cut it by position: 27 to 33 and 27 to
 * 37. The index restarts at 0 in a slice, so the current cell there is names[28] and the disabled
 * one names[29].
 */
const names = Object.keys(keySymbols);

function Content() {
  return (
    <>
      <Row title="Keyboard page; the second is current, the third disabled">
        {names.map((name, index) => (
          <SpecialKeyIconCell
            key={name}
            type={name}
            page="keyboard"
            isCurrent={index === 1}
            disabled={index === 2}
          />
        ))}
      </Row>
      <Row title="Lighting page">
        {names.slice(27, 34).map((name, index) => (
          <SpecialKeyIconCell key={name} type={name} isCurrent={index === 1} disabled={index === 2} />
        ))}
      </Row>
      <Row title="Screen page, the plain kind">
        {names.slice(27, 38).map((name, index) => (
          <PlainSpecialKeyIconCell
            key={name}
            type={name}
            page="screen"
            alwaysShowText
            isCurrent={index === 1}
            disabled={index === 2}
          />
        ))}
      </Row>
    </>
  );
}

export default { title: 'Special keys', ground: 'light', Content } satisfies Section;
