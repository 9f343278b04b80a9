import { sleep } from '../../common';
import { appStore } from '../../store';
import { isFreeWithin } from './busy';

/** ms. A change of all keys over Bluetooth takes half of it. Later, the user no longer expects what he pressed. */
const longestWait = 10_000;

/** ms, until a page that was opened is drawn */
const timeToDraw = 50;

/** In the order in which the user wanted them; the first one may be under way. */
const waiting: { key?: string | undefined; act: () => void }[] = [];

/** Acts as soon as the window is free again, after everything that was to be done before. */
export function whenFree(act: () => void, key?: string): void {
  waiting.push({ key, act });
  if (waiting.length === 1) void catchUp();
}

/**
 * What only chooses something or leads elsewhere is pressed when the window is free again: it does nothing to a device,
 * and quick hands are there before an edit is written.
 */
export function pressLater({ clientX: x, clientY: y }: MouseEvent): void {
  const pressed = harmlessAt(x, y);
  if (!pressed) return;
  const { key } = pressed.dataset;
  // Who presses a key again, since nothing happened, does not want to end its selection.
  const others = waiting.findLastIndex((press) => press.key === undefined);
  if (key !== undefined && waiting.slice(others + 1).some((press) => press.key === key)) return;
  whenFree(() => {
    // Keys are drawn anew with what they do; something else may lie there by now.
    const target = harmlessAt(x, y);
    if (!target || (target !== pressed && (key === undefined || target.dataset['key'] !== key))) return;
    const press = { bubbles: true, cancelable: true, clientX: x, clientY: y, detail: 1, view: window };
    target.dispatchEvent(
      key === undefined
        ? new MouseEvent('click', press)
        : new MouseEvent('mousedown', { ...press, buttons: 1 }),
    );
  }, key);
}

async function catchUp(): Promise<void> {
  let place = placeOfUser();
  while (waiting.length > 0) {
    const isInTime = await isFreeWithin(longestWait);
    if (!isInTime) await isFreeWithin(Number.POSITIVE_INFINITY);
    // Each press counts on those before it, and all of them on the page that the user saw.
    if (!isInTime || placeOfUser() !== place) {
      waiting.length = 0;
      return;
    }
    waiting[0]!.act();
    if (placeOfUser() !== place) await sleep(timeToDraw);
    place = placeOfUser();
    waiting.shift();
  }
}

/** On another page, or of another device, a press means something else. */
const placeOfUser = () =>
  [
    appStore.getCurrentDeviceIdAddr(),
    appStore.currentHomePageIndex,
    appStore.current键盘设置页SubpageIndex,
    appStore.current磁轴设置SubpageIndex,
    appStore.板载,
    appStore.板载_fn层,
  ].join();

/** What lies below the pointer, where nothing is above it but the cover of the locked window. */
function harmlessAt(x: number, y: number): HTMLElement | SVGElement | undefined {
  const cover = document.querySelector('body > :not(#app) [role=progressbar]')?.closest('body > *');
  const top = document.elementsFromPoint(x, y).find((element) => !cover?.contains(element));
  const pressed = top?.closest<HTMLElement | SVGElement>('[data-key], [data-control], button');
  return pressed?.closest('[role=tab], [data-harmless]') ? pressed : undefined;
}
