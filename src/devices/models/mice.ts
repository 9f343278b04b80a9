/*
 * Holds the table of mouse models and works out the button bytes that a mouse has from the
 * factory. A model's entry names its protocol class and the letter of a row in the matrices. That
 * row is turned into cells, filled up with empty ones and closed with the four common cells, which
 * gives 16 cells of four bytes in one flat list. The protocol half of the same entry decides which
 * finder knows the mouse.
 */
import { MouseButton, mouseButtonActionCells } from '../../keys';

/**
 * What the buttons of mice do when they leave the factory, by the firmware's 16 positions: the name of a button, the
 * four bytes of its cell, or "-" for none. The last four positions are the same on all mice, and empty ones before
 * them are left out.
 */
const matrices = {
  A: 'Left Right Middle Forward Back Dpi 10.5.0.0',
  B: 'Left Right Middle Forward Back Dpi',
  C: 'Left 10.5.0.0 AI Middle Forward PRINT_SCREEN Right Back WIN_D Left Right Right',
  D: 'Left Right Middle Forward Back DPI_INC DPI_DEC 10.5.0.0 5.0.3.0',
  E: 'Left Right Middle Back Forward Dpi 10.3.0.0',
  F: 'Left Right Middle Back Forward Dpi',
  G: 'Left Right Middle Forward Back Dpi 13.1.0.0',
  H: 'Left 10.5.0.0 Forward Middle 5.0.3.0 DPI_DEC Right Back DPI_INC',
  I: 'Left Right Middle Forward Back 10.5.0.0 Dpi',
  J: 'Left 10.5.0.0 0.0.224.6 Middle Forward 0.0.224.25 Right Back 0.0.224.27 Dpi Right Right',
  K: 'Left Right Middle Forward Back Dpi Dpi',
  L: 'Left Right Middle Forward Back 10.3.0.0 Dpi',
  M: 'Left Dpi AI Middle Forward PRINT_SCREEN Right Back WIN_D Left Right Right',
};
/**
 * Positions 12 to 15, counted from zero, written in the same notation as the rows above.
 */
const lastCells = '1.0.249.1 1.0.249.255 SCROLLUP SCROLLDOWN';

/**
 * These names are also keys of protocolClassLoaders, so an entry of the table leads straight to
 * its loader.
 */
export type MouseProtocolName = 'CommonMsPan1080' | 'CommonMs8KPan1080' | 'CommonMSCH585';

/** The protocol class and the factory matrix of each mouse, by its catalogue name. */
export const mouseModels: Readonly<Record<string, readonly [MouseProtocolName, keyof typeof matrices]>> = {
  mouse_pan1076_vondrixm1: ['CommonMsPan1080', 'A'],
  mouse_pan1080_vondrixm2: ['CommonMsPan1080', 'A'],
  mouse_pan1080_olvanem1: ['CommonMsPan1080', 'C'],
  zorvanem1: ['CommonMsPan1080', 'H'],
  xelvarnm1: ['CommonMs8KPan1080', 'A'],
  mouse_pan1080_mulvranem1: ['CommonMs8KPan1080', 'A'],
  mouse_pan1080_lumom11: ['CommonMsPan1080', 'M'],
  mouse_pan1080_olvanem2: ['CommonMsPan1080', 'A'],
  mouse_pan1080_cindrovm1: ['CommonMsPan1080', 'J'],
  mouse_pan1080_jandrixm2: ['CommonMsPan1080', 'A'],
  mouse_pan1080_lumom6: ['CommonMsPan1080', 'A'],
  mouse_pan1080_lumom9: ['CommonMs8KPan1080', 'B'],
  mouse_pan1080_lumom5: ['CommonMsPan1080', 'K'],
  mouse_pan1080_cindrovm2: ['CommonMsPan1080', 'L'],
  mouse_pan1080_lumom7: ['CommonMsPan1080', 'A'],
  mouse_pan1080_lumom4: ['CommonMs8KPan1080', 'B'],
  nerquixm1: ['CommonMsPan1080', 'A'],
  mouse_pan1076_yandrelm1: ['CommonMsPan1080', 'A'],
  mouse_pan1076_lumom3: ['CommonMsPan1080', 'E'],
  falquam1: ['CommonMs8KPan1080', 'A'],
  mouse_pan1080_lorvexam2: ['CommonMsPan1080', 'B'],
  mouse_pan1080_lenquistm2: ['CommonMsPan1080', 'E'],
  mouse_pan1080_tolquenm2: ['CommonMsPan1080', 'A'],
  mouse_pan1080_prandelm1: ['CommonMsPan1080', 'B'],
  mouse_pan1080_belquam1: ['CommonMsPan1080', 'B'],
  mouse_pan1076_lumom8: ['CommonMsPan1080', 'F'],
  mouse_pan1080_zorvanem2: ['CommonMs8KPan1080', 'B'],
  mouse_pan1080_mavruskm2: ['CommonMsPan1080', 'F'],
  mouse_pan1080_veskorm1: ['CommonMsPan1080', 'G'],
  mouse_pan1080_tarvickm2: ['CommonMsPan1080', 'B'],
  mouse_pan1080_lumom2: ['CommonMsPan1080', 'B'],
  mouse_pan1080_bexwinm1: ['CommonMsPan1080', 'C'],
  mouse_pan1076_lumom12: ['CommonMsPan1080', 'B'],
  mouse_pan1080_lumom1: ['CommonMsPan1080', 'M'],
  mouse_pan1080_mulvranem2: ['CommonMsPan1080', 'B'],
  mouse_pan1080_jandrixm1: ['CommonMsPan1080', 'B'],
  mouse_pan1076_yandrelm2: ['CommonMsPan1080', 'B'],
  mouse_pan1076_lumom10: ['CommonMsPan1080', 'B'],
  mouse_pan1080_tolquenm1: ['CommonMsPan1080', 'B'],
  mouse_pan1080_ostrevm1: ['CommonMsPan1080', 'B'],
  mouse_pan1080_jelvornm2: ['CommonMs8KPan1080', 'I'],
  mouse_pan1080_ulvranem1: ['CommonMsPan1080', 'B'],
  mouse_pan1080_tarvickm1: ['CommonMsPan1080', 'B'],
  mouse_pan1076_abruskm1: ['CommonMsPan1080', 'B'],
  mouse_pan1080_lorvexam1: ['CommonMsPan1080', 'B'],
  mouse_pan1076_lenquistm1: ['CommonMsPan1080', 'B'],
  mouse_pan1080_mavruskm1: ['CommonMsPan1080', 'M'],
  mouse_pan1076_jelvornm1: ['CommonMsPan1080', 'B'],
  mouse_pan1080_jandrixm5: ['CommonMsPan1080', 'B'],
  mouse_vq6608_lumom15: ['CommonMSCH585', 'A'],
  mouse_vq6601_wesquilm1: ['CommonMSCH585', 'A'],
  mouse_vq6601_jandrixm4: ['CommonMSCH585', 'A'],
  mouse_vq6608_xelvarnm4: ['CommonMSCH585', 'A'],
  mouse_vq6601_xelvarnm2: ['CommonMSCH585', 'A'],
  mouse_vq6601_zorvanem4: ['CommonMSCH585', 'A'],
  mouse_vq6608_grelquinm3: ['CommonMSCH585', 'A'],
  mouse_vq6608_lenquistm3: ['CommonMSCH585', 'A'],
  mouse_vq6601_isquornm1: ['CommonMSCH585', 'A'],
  mouse_vq6601_pelvornm1: ['CommonMSCH585', 'A'],
  mouse_vq6608_lumom18: ['CommonMSCH585', 'A'],
  mouse_vq6601_lumom16: ['CommonMSCH585', 'A'],
  mouse_vq6601_lumom17: ['CommonMSCH585', 'A'],
  mouse_vq6608_vondrixm3: ['CommonMSCH585', 'A'],
  mouse_vq6608_vondrixm4: ['CommonMSCH585', 'A'],
  mouse_vq6601_xelvarnm3: ['CommonMSCH585', 'A'],
  mouse_vq6601_lumom19: ['CommonMSCH585', 'A'],
  mouse_vq6608_quilvexm1: ['CommonMSCH585', 'A'],
  mouse_vq6608_grelquinm2: ['CommonMSCH585', 'A'],
  vq6601_grelquinm1: ['CommonMSCH585', 'A'],
  mouse_vq6608_ambruvelm1: ['CommonMSCH585', 'A'],
  mouse_vq6601_bexwinm2: ['CommonMSCH585', 'A'],
  mouse_vq6601_zorvanem3: ['CommonMSCH585', 'A'],
  mouse_vq6601_zelmornm2: ['CommonMSCH585', 'A'],
  mouse_vq6608_istarvam2: ['CommonMSCH585', 'A'],
  mouse_vq6608_jandrixm3: ['CommonMSCH585', 'D'],
  mouse_vq6608_lumom13: ['CommonMSCH585', 'A'],
  mouse_vq6601_lumom14: ['CommonMSCH585', 'A'],
  mouse_vq6601_zelmornm1: ['CommonMSCH585', 'A'],
  mouse_vq6608_lumom20: ['CommonMSCH585', 'A'],
  mouse_vq6608_istarvam1: ['CommonMSCH585', 'A'],
  mouse_vq6601_olvanem3: ['CommonMSCH585', 'A'],
  mouse_vq6601_grelquinm4: ['CommonMSCH585', 'A'],
  mouse_vq6608_evruskm1: ['CommonMSCH585', 'A'],
  mouse_vq6601_falquam2: ['CommonMSCH585', 'D'],
  commonMsPan1080: ['CommonMsPan1080', 'A'],
  commonMsPan10808k: ['CommonMs8KPan1080', 'A'],
  commonMsCh585: ['CommonMSCH585', 'A'],
};

/**
 * A row may have at most 12 cells of its own, since four places are kept for the common ones. C, J
 * and M use all 12. A longer row would not raise an error here but would make the result longer
 * than 64 bytes.
 */
const cellCount = 16;

/**
 * Reads one word of a row. The order of the tests matters: the dash and the dotted form must be
 * dealt with before what remains is taken for a button name.
 */
function cellOf(name: string): readonly number[] {
  // A dash within a row keeps the buttons after it at their positions.
  if (name === '-') return [0, 0, 0, 0];
  if (name.includes('.')) return name.split('.').map(Number);
  // The cast keeps the compiler from checking the words of the rows, so a new name must exist in
  // MouseButton and have a cell in mouseButtonActionCells.
  return mouseButtonActionCells[MouseButton[name as keyof typeof MouseButton]]!;
}

/** The 64 bytes of a mouse as it leaves the factory. A name that is no model's gives the usual ones. */
export function factoryButtonsOf(name: string): readonly number[] {
  // Only the letter is needed here, so the fallback leaves the protocol undefined and chooses row
  // A.
  const [, matrix] = mouseModels[name] ?? [undefined, 'A' as const];
  // Both strings go through the same steps: split at single spaces, then one cell for each word. A
  // double space would give an empty word, which is no button name. The cast tells the compiler
  // that exactly two lists come back.
  const [own, last] = [matrices[matrix], lastCells].map((cells) => cells.split(' ').map(cellOf)) as [
    (readonly number[])[],
    (readonly number[])[],
  ];
  // Row B has 6 cells, so 16 - 6 - 4 leaves 6 empty ones; row C has 12 and leaves none.
  const empty = Array.from({ length: cellCount - own.length - last.length }, () => cellOf('-'));
  // The filling must stand between the two parts, or the common cells would miss positions 12 to
  // 15. For row A, bytes 0 to 27 are its own, 28 to 47 are zero and 48 to 63 are common.
  return [...own, ...empty, ...last].flat();
}
