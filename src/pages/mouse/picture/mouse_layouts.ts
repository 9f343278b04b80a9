/*
 * Describes each known layout as a row that names a drawing, the measures of the dots and the
 * buttons in the order of their numbers. getMouseLayout finds the row for a key, and layoutOf
 * draws its picture and turns the middles of the buttons into dots. The result is kept in
 * mouseLayoutTable, so later calls share one object, which callers must not change. Each button of
 * a row needs a place in the drawing of that row and an entry in names.
 */
import { MouseButton } from '../../../keys';
import { type ButtonPlaces, drawMouse, type MouseDrawing } from './mouse_drawings';

/**
 * back is the ground of a dot, clor its number and border its edge.
 */
export interface DotColors {
  back: string;
  clor: string;
  border: string;
}

/** A numbered button of the picture. */
export interface MouseButtonDot {
  /** text key of the button's name */
  code: string;
  value: MouseButton;
  /** px, the top left corner of the dot */
  x: number;
  y: number;
  order: number;
}

export interface MouseLayout {
  mouse_url: string;
  mouse_w: number;
  mouse_h: number;
  /** px, the whole width of a dot */
  radius: number;
  /** px, of the number in a dot */
  size: number;
  active: DotColors;
  hover: DotColors;
  chose: DotColors;
  modifyBk: DotColors;
  disableBk: DotColors;
  mouselayout: MouseButtonDot[];
}

const white = '#ffffff';
const colours = {
  active: { back: '#989898', clor: white, border: 'transparent' },
  hover: { back: '#71A4F1', clor: white, border: 'transparent' },
  chose: { back: '#71A4F1', clor: white, border: 'transparent' },
  modifyBk: { back: '#54D4BC', clor: '#3E3E3E', border: 'transparent' },
  disableBk: { back: '#FE4545', clor: white, border: 'transparent' },
};

const { Left, Right, Middle, Forward, Back, SCROLLUP, SCROLLDOWN } = MouseButton;
const { Dpi, DPI_INC, DPI_DEC, AI, PRINT_SCREEN, WIN_D } = MouseButton;

/**
 * Text keys for the dots. The picture shows the key itself where the strings have no text for it.
 */
const names: Partial<Record<MouseButton, string>> = {
  [Left]: '鼠标左键',
  [Right]: '鼠标右键',
  [Middle]: '鼠标滚轮点击',
  [Forward]: '鼠标前进',
  [Back]: '鼠标后退',
  [SCROLLUP]: '滚轮向上',
  [SCROLLDOWN]: '滚轮向下',
  [Dpi]: '鼠标Dpi',
  [DPI_INC]: 'DPI加',
  [DPI_DEC]: 'DPI减',
  [AI]: 'AI Assistant',
  [PRINT_SCREEN]: 'Print Screen',
  [WIN_D]: 'WIN_D',
};

/**
 * Middles in px that fit the usual shell; other drawings spread them and replace what differs. The
 * scroll places lie 38 px above and below the wheel, so that even dots of 28 px do not overlap
 * there.
 */
const usualPlaces = {
  [Left]: [89, 95],
  [Right]: [220, 95],
  [Middle]: [155, 104],
  [SCROLLUP]: [155, 66],
  [SCROLLDOWN]: [155, 142],
  [Forward]: [44, 203],
  [Back]: [44, 263],
} satisfies ButtonPlaces;

const usual = { width: 310, height: 466, shell: [155, 14, 240, 432] } as const;
/**
 * A drawing may have places that a row does not list: the row with seven buttons uses
 * withDpiButton, whose Dpi button is then drawn but gets no dot. A row that lists a button without
 * a place here fails in layoutOf.
 */
const drawings = {
  withDpiButton: { ...usual, places: { ...usualPlaces, [Dpi]: [155, 190] } },
  withSpecialButtons: {
    ...usual,
    places: {
      ...usualPlaces,
      [Dpi]: [155, 190],
      [AI]: [100, 250],
      [PRINT_SCREEN]: [155, 250],
      [WIN_D]: [210, 250],
    },
  },
  withButtonsOnBothSides: { ...usual, places: { ...usualPlaces, [Back]: [44, 233], [Forward]: [266, 233] } },
  withTwoDpiButtons: { ...usual, places: { ...usualPlaces, [DPI_INC]: [155, 184], [DPI_DEC]: [155, 218] } },
  slim: {
    ...usual,
    shell: [155, 20, 222, 424],
    places: {
      ...usualPlaces,
      [Left]: [95, 100],
      [Right]: [215, 100],
      [Forward]: [52, 196],
      [Back]: [52, 252],
      [Dpi]: [155, 320],
    },
  },
  small: {
    width: 288,
    height: 300,
    shell: [144, 10, 158, 276],
    places: {
      [Left]: [100, 68],
      [Right]: [188, 68],
      [Middle]: [144, 72],
      [SCROLLUP]: [144, 44],
      [SCROLLDOWN]: [144, 100],
      [Forward]: [71, 132],
      [Back]: [71, 170],
      [Dpi]: [144, 136],
    },
  },
  wide: {
    width: 300,
    height: 288,
    shell: [150, 8, 170, 268],
    places: {
      [Left]: [103, 64],
      [Right]: [197, 64],
      [Middle]: [150, 68],
      [SCROLLUP]: [150, 40],
      [SCROLLDOWN]: [150, 96],
      [Forward]: [72, 128],
      [Back]: [72, 166],
    },
  },
} satisfies Record<string, MouseDrawing>;

interface LayoutRow {
  drawing: keyof typeof drawings;
  radius: number;
  size: number;
  /** in the order of their numbers */
  buttons: MouseButton[];
}

/**
 * The row with five buttons takes the first five of these, so both scroll directions must stay at
 * the end.
 */
const sevenButtons = [Left, Right, Forward, Back, Middle, SCROLLUP, SCROLLDOWN];
const tenButtons = [Left, Middle, Right, AI, PRINT_SCREEN, WIN_D, Forward, Back, SCROLLUP, SCROLLDOWN];
const large = { radius: 28, size: 18 };
const middling = { radius: 26, size: 16 };
const small = { radius: 24, size: 16 };
const smallest = { radius: 22, size: 16 };

const rows: Record<string, LayoutRow> = {
  TessaVikMouselayout5: { drawing: 'withDpiButton', ...large, buttons: sevenButtons.slice(0, 5) },
  TessaVikMouselayout5_right: {
    drawing: 'withButtonsOnBothSides',
    ...large,
    buttons: [Left, Right, Back, Forward, Middle],
  },
  TessaVikMouselayout7: { drawing: 'withDpiButton', ...middling, buttons: sevenButtons },
  TessaVikMouselayout8: { drawing: 'withDpiButton', ...middling, buttons: [...sevenButtons, Dpi] },
  TessaVikMouselayout9: {
    drawing: 'withTwoDpiButtons',
    ...middling,
    buttons: [...sevenButtons, DPI_INC, DPI_DEC],
  },
  TessaVikMouselayout10: { drawing: 'withSpecialButtons', ...small, buttons: tenButtons },
  TessaVikMouselayout11: { drawing: 'withSpecialButtons', ...small, buttons: [...tenButtons, Dpi] },
  Yelmark8: { drawing: 'slim', radius: 25, size: 18, buttons: [...sevenButtons, Dpi] },
  Ostrevo8: { drawing: 'small', ...smallest, buttons: [...sevenButtons, Dpi] },
  Drelvix7: {
    drawing: 'wide',
    ...smallest,
    buttons: [Left, Middle, Right, SCROLLUP, SCROLLDOWN, Forward, Back],
  },
};

/**
 * Filled by getMouseLayout on first use, so a picture is not drawn before its layout is asked for.
 */
const mouseLayoutTable: Partial<Record<string, MouseLayout>> = {};

/** The picture of a mouse with its buttons. A key that nobody knows gives the one with five buttons. */
export function getMouseLayout(key = ''): MouseLayout {
  // Only own keys count, so a key such as 'constructor' does not find something inherited. Unknown
  // keys are stored under the fallback's name and share its one entry.
  const known = Object.hasOwn(rows, key) ? key : 'TessaVikMouselayout5';
  mouseLayoutTable[known] ??= layoutOf(rows[known]!);
  return mouseLayoutTable[known];
}

function layoutOf({ drawing, radius, size, buttons }: LayoutRow): MouseLayout {
  // The wider type is needed for the lookup below: the literal type of a drawing knows just the
  // buttons it has, not any MouseButton.
  const picture: MouseDrawing = drawings[drawing];
  return {
    mouse_url: drawMouse(picture),
    mouse_w: picture.width,
    mouse_h: picture.height,
    radius,
    size,
    ...colours,
    mouselayout: buttons.map((value, place) => {
      // Places are middles, but a dot is placed by its top left corner. As radius is the whole
      // width, half of it is taken off: Left at [89, 95] with 28 gives x 75 and y 81.
      const [x, y] = picture.places[value]!;
      return { code: names[value]!, value, x: x - radius / 2, y: y - radius / 2, order: place + 1 };
    }),
  };
}
