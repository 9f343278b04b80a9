/*
 * Builds the pictures of the value cells as SVG, put together from strings when the module loads.
 * Small helpers draw the cap, the arrow with its bar and the value; the art functions combine them
 * into one picture for each state. The table at the end is what the cell components hand to
 * artCellFactory, and they find parts such as text, title, number and name by the names given
 * here.
 */
import { drawSymbol, strokeOf, svgArt } from '../art/drawing';
import { palette } from '../art/palette';
import { centredText } from '../text/centred_text';

/** The outline of a key cap: its base, and the face that the finger touches. */
function keyCap(x: number, y: number, size: number) {
  // A cap of 52 gets an inset of 6 and a face of 40, one of 72 gets 8 and 56.
  const inset = Math.round(size / 9);
  const face = size - 2 * inset;
  const edge = `stroke="${palette.grey}" stroke-width="2"`;
  // The stroke is 2 wide and lies half outside its rectangle: moved in by 1, it ends exactly at
  // the given size.
  const base = `<rect x="${x + 1}" y="${y + 1}" width="${size - 2}" height="${size - 2}" rx="10" fill="${palette.night}" ${edge} />`;
  return `${base}<rect x="${x + inset}" y="${y + inset - 2}" width="${face}" height="${face}" rx="6" fill="${palette.white}" fill-opacity="0.08" />`;
}

const arrows = {
  down: 'M12 4v16M6 14l6 6l6 -6',
  up: 'M12 20v-16M6 10l6 -6l6 6',
};

/** A cap whose arrow shows the key's way, and the bar where the way is counted from or ends. */
function travelCap(colour: string, arrow: keyof typeof arrows, end: 'top' | 'bottom') {
  // The arrow fills 24 units from y 15 below the upper bar, or from y 13 to 37 above the lower
  // one, so neither touches its bar.
  const barY = end === 'top' ? 10 : 42;
  const bar = `<path d="M28 ${barY}H52" ${strokeOf(colour, 3)} />`;
  const symbol = { line: arrows[arrow] };
  return (
    keyCap(14, 0, 52) + bar + drawSymbol(symbol, { colour, x: 28, y: end === 'top' ? 15 : 13, size: 24 })
  );
}

function value(colour: string, underlined = false) {
  const text = centredText({ part: 'text', x: 40, y: 66, size: 16, colour });
  // With a string as pattern, replace changes the first match alone, here the opening tag.
  return underlined ? text.replace('<text', '<text text-decoration="underline"') : text;
}

function customValueArt(arrow: keyof typeof arrows) {
  const cap = travelCap(palette.highlight, arrow, 'top');
  return svgArt(80, 80, {
    default: cap + value(palette.dark, true),
    hover: cap + value(palette.highlightHover, true),
    press: cap + value(palette.dark, true),
  });
}

function maxValueArt(arrow: keyof typeof arrows) {
  return svgArt(80, 80, { default: travelCap(palette.blue, arrow, 'bottom') + value(palette.dark) });
}

function labelArt(text = '') {
  const size = text ? 24 : 14;
  const title = centredText({
    part: 'title',
    x: 40,
    y: 38,
    size,
    weight: 500,
    colour: palette.highlight,
    text,
  });
  // The two labels without a fixed text get a further line, because LabelCell spreads its words
  // over the title's children. The digits of the SnapKey slots are complete as drawn.
  const secondLine = text ? '' : '<tspan x="40"></tspan>';
  return svgArt(80, 80, { default: keyCap(4, 4, 72) + title.replace('</text>', `${secondLine}</text>`) });
}

function switchTypeArt() {
  const plain = '<rect width="80" height="80" rx="12" fill="#000" />';
  // Half the stroke of 3 lies outside, so 1.5 to 78.5 grows to the plain tile's 0 to 80, and the
  // corner of 10.5 to its 12.
  const chosen = `<rect x="1.5" y="1.5" width="77" height="77" rx="10.5" fill="#000" stroke="${palette.highlightHover}" stroke-width="3" />`;
  const draw = (nameColour: string, square = plain) => {
    // The black is replaced at each refresh: SwitchTypeCell fills this group with the colour of
    // its type, while the frame's stroke is set here.
    const face = `<g id="#fill">${square}</g>`;
    const number = centredText({
      part: 'number',
      x: 40,
      y: 40,
      size: 32,
      weight: 500,
      colour: palette.white,
    });
    return face + number + centredText({ part: 'name', x: 40, y: 95, size: 16, colour: nameColour });
  };
  return svgArt(81, 110, {
    default: draw(palette.dark),
    press: draw(palette.dark, chosen),
    hover: draw(palette.highlightHover),
  });
}

/**
 * The components pick their art by these keys, and the states of an entry decide what they can
 * show.
 */
export const valueCellArtTable = {
  cell_磁轴_下压_自定义值: customValueArt('down'),
  cell_磁轴_抬起_自定义值: customValueArt('up'),
  cell_磁轴_下压_最大值: maxValueArt('down'),
  cell_磁轴_抬起_最大值: maxValueArt('up'),
  cell_磁轴轴体: switchTypeArt(),
  cell_高级键_按住: labelArt(),
  cell_高级键_单击: labelArt(),
  cell_高级键_SnapKey_按键1: labelArt('1'),
  cell_高级键_SnapKey_按键2: labelArt('2'),
};
