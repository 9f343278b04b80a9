/*
 * Gathers the art of the status icons into one table: battery, wireless, sync, devices and the two
 * votes. Small helpers draw the same symbol in several colours, one for each state.
 * status_icons.tsx turns the table into cell builders and selects those for OnOffIcon by the key
 * prefix `icon_`, so the key of a new entry decides whether it is offered there.
 */
import { type ArtSymbol, drawSymbol, svgArt } from '../art/drawing';
import { palette } from '../art/palette';
import { batteryArt } from './battery_art';
import { bluetoothRune, deviceArtTable, wirelessFan } from './device_art';

// The thumbs and the arrows are those of Tabler Icons (MIT licence).
const like: ArtSymbol = {
  line: 'M7 11v8a1 1 0 0 1 -1 1h-2a1 1 0 0 1 -1 -1v-7a1 1 0 0 1 1 -1h3a4 4 0 0 0 4 -4v-1a2 2 0 0 1 4 0v5h3a2 2 0 0 1 2 2l-1 5a2 3 0 0 1 -2 2h-7a3 3 0 0 1 -3 -3',
};
/**
 * `like` mirrored at y 12: vertical steps change sign and the arcs turn the other way. Change both
 * together.
 */
const dislike: ArtSymbol = {
  line: 'M7 13v-8a1 1 0 0 0 -1 -1h-2a1 1 0 0 0 -1 1v7a1 1 0 0 0 1 1h3a4 4 0 0 1 4 4v1a2 2 0 0 0 4 0v-5h3a2 2 0 0 0 2 -2l-1 -5a2 3 0 0 0 -2 -2h-7a3 3 0 0 0 -3 3',
};
/**
 * The same path as 刷新 in the key symbols, kept as a separate copy.
 */
const sync: ArtSymbol = {
  line: 'M20 11a8.1 8.1 0 0 0 -15.5 -2m-.5 -4v4h4M4 13a8.1 8.1 0 0 0 15.5 2m.5 4v-4h-4',
};

/**
 * The lit state fills the symbol with its own line path, so the thumb turns solid as well as
 * coloured. `colour` has no effect on the unlit state.
 */
function voteArt(symbol: ArtSymbol, colour: string) {
  return svgArt(30, 30, {
    off: drawSymbol(symbol, { size: 30, colour: palette.grey }),
    on: drawSymbol({ ...symbol, fill: symbol.line }, { size: 30, colour }),
  });
}

const syncAt = (colour: string) => drawSymbol(sync, { size: 16, colour });

export const statusIconArtTable = {
  batteryIcon: batteryArt,
  wirelessIcon: svgArt(32, 32, {
    bt: `<path d="${bluetoothRune(16, 16, 22, 2)}" fill="${palette.white}" />`,
    wifi: `<path d="${wirelessFan(16, 23.5, 16, 2.5)}" fill="${palette.nearWhite}" />`,
  }),
  icon_同步: svgArt(16, 16, {
    default: syncAt(palette.grey),
    press: syncAt(palette.grey),
    hover: syncAt(palette.highlight),
  }),
  ...deviceArtTable,
  icon_赞: voteArt(like, palette.highlight),
  icon_踩: voteArt(dislike, palette.blue),
};
