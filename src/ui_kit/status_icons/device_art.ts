/*
 * Composes the device pictures: a solid device shape, a round hole at one corner and the sign of
 * the connection in that hole. Shapes come as path data from solid_shapes and are joined into one
 * `d` string, so they rely on the winding described there: frames stay hollow, and keys inside
 * them are filled. The Bluetooth and wireless signs are also exported for the larger icons of
 * status_icon_art.
 */
import { svgArt } from '../art/drawing';
import { palette } from '../art/palette';
import { arcAbove, bar, cutOut, dot, roundFrame, roundRect } from './solid_shapes';

/**
 * Five keys, 3 wide and 6 apart, so the row runs from x 9 to 36 inside the frame.
 */
const keyRow = (y: number) => [9, 15, 21, 27, 33].map((x) => roundRect(x, y, 3, 3, 1)).join('');

const devices = {
  键盘: `${roundFrame(3, 10, 39, 27, 5, 2)}${keyRow(16)}${keyRow(22)}${roundRect(9, 28, 3, 3, 1)}${roundRect(15, 28, 15, 3, 1)}`,
  鼠标: `${roundFrame(12, 5, 23, 37, 11.5, 2)}${roundFrame(21, 11, 5, 9, 2.5, 1.5)}`,
  耳机: `${arcAbove(21, 27, 15, 90, 2)}${roundFrame(4, 27, 9, 15, 3.5, 2)}${roundFrame(29, 27, 9, 15, 3.5, 2)}`,
};

/** The Bluetooth rune, `h` high. */
export function bluetoothRune(x: number, y: number, h: number, t: number) {
  const [half, quarter] = [h / 2, h / 4];
  // The corners in the order of one unbroken pen stroke, relative to the middle. For `h` 14 the
  // stroke starts at (-3.5, -3.5) and passes (3.5, 3.5), (0, 7), (0, -7) and (3.5, -3.5) to (-3.5,
  // 3.5).
  const points: [x: number, y: number][] = [
    [-quarter, -quarter],
    [quarter, quarter],
    [0, half],
    [0, -half],
    [quarter, -quarter],
    [-quarter, quarter],
  ];
  const barTo = ([toX, toY]: [x: number, y: number], index: number) => {
    // The index counts from the list without its first point, so in the full list it names the
    // point before the target.
    const [fromX, fromY] = points[index]!;
    return bar(x + fromX, y + fromY, x + toX, y + toY, t);
  };
  return points.slice(1).map(barTo).join('');
}

/** A dot under three arcs; (x, y) is the dot. */
export function wirelessFan(x: number, y: number, r: number, t: number) {
  // Radii of a third, two thirds and the whole of `r`, each 45 degrees to both sides.
  const arcs = [1 / 3, 2 / 3, 1].map((part) => arcAbove(x, y, r * part, 45, t));
  return `${dot(x, y, t * 0.8)}${arcs.join('')}`;
}

/** The sign of the connection around (x, y). */
const badges = {
  usb: (x: number, y: number) =>
    `${roundFrame(x - 7, y - 4, 14, 8, 4, 1.75)}${bar(x - 2.5, y, x + 2.5, y, 1.25)}`,
  bt: (x: number, y: number) => bluetoothRune(x, y, 14, 1.5),
  // The fan grows upwards from its dot, so the dot is set 4.5 lower to bring the whole sign near
  // the middle of the hole.
  wifi: (x: number, y: number) => wirelessFan(x, y + 4.5, 10, 1.75),
};

type Device = keyof typeof devices;
type Badge = keyof typeof badges;

function deviceArt(device: Device, badge: Badge) {
  // The headset has its right cup at the lower right, where the hole would take most of it. At
  // (40, 9) the hole barely touches the headband.
  const [x, y] = device === '耳机' ? [40, 9] : [39, 37];
  const room = cutOut(1, `<circle cx="${x}" cy="${y}" r="10" />`);
  const draw = (colour: string) => {
    const look = `fill="${colour}" stroke="${colour}" stroke-width="0.5"`;
    // The sign is drawn outside the masked group, or its own hole would hide it. The mask
    // definition goes into both states.
    return `${room.definition}<g mask="${room.url}"><path d="${devices[device]}" ${look} /></g><path d="${badges[badge](x, y)}" ${look} />`;
  };
  return svgArt(48, 48, { off: draw(palette.grey), on: draw(palette.highlight) });
}

/** Every kind of device with every kind of connection. */
export const deviceArtTable = {
  icon_键盘usb: deviceArt('键盘', 'usb'),
  icon_键盘bt: deviceArt('键盘', 'bt'),
  icon_键盘wifi: deviceArt('键盘', 'wifi'),
  icon_鼠标usb: deviceArt('鼠标', 'usb'),
  icon_鼠标bt: deviceArt('鼠标', 'bt'),
  icon_鼠标wifi: deviceArt('鼠标', 'wifi'),
  icon_耳机usb: deviceArt('耳机', 'usb'),
  icon_耳机bt: deviceArt('耳机', 'bt'),
  icon_耳机wifi: deviceArt('耳机', 'wifi'),
};
