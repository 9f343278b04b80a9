import { appStore } from '../../store';
import { isFreeWithin } from './busy';

interface LateKey {
  name: string;
  x: number;
  y: number;
  place: string;
}

/** In the order in which they were pressed, each once. */
const lateKeys: LateKey[] = [];

/** ms. Whoever waits longer has seen that the window is locked. */
const longestWait = 1000;

/**
 * A key of the picture that is pressed during a short lock is selected when the window is free again: it does nothing
 * else, and quick hands are there before an edit is written.
 */
export function selectLater({ clientX: x, clientY: y }: MouseEvent): void {
  const name = keyAt(x, y)?.dataset['key'];
  if (name === undefined || lateKeys.some((key) => key.name === name)) return;
  lateKeys.push({ name, x, y, place: placeOfUser() });
  if (lateKeys.length === 1) void selectWhenFree();
}

async function selectWhenFree(): Promise<void> {
  const isInTime = await isFreeWithin(longestWait);
  for (const key of lateKeys.splice(0)) if (isInTime) select(key);
}

/** The pages may have changed by themselves: then the press was meant for something that is gone. */
function select({ name, x, y, place }: LateKey): void {
  const key = keyAt(x, y);
  if (key?.dataset['key'] !== name || placeOfUser() !== place) return;
  const press = { bubbles: true, cancelable: true, clientX: x, clientY: y, buttons: 1, view: window };
  key.dispatchEvent(new MouseEvent('mousedown', press));
}

/** On another page, or of another device, a key means something else. */
const placeOfUser = () =>
  [
    appStore.getCurrentDeviceIdAddr(),
    appStore.currentHomePageIndex,
    appStore.current键盘设置页SubpageIndex,
    appStore.current磁轴设置SubpageIndex,
    appStore.板载,
    appStore.板载_fn层,
  ].join();

/** The key below the pointer, where nothing lies above it but the cover of the locked window. */
function keyAt(x: number, y: number): SVGElement | undefined {
  const cover = document.querySelector('body > :not(#app) [role=progressbar]')?.closest('body > *');
  const top = document.elementsFromPoint(x, y).find((element) => !cover?.contains(element));
  return top?.closest<SVGElement>('.key-page-picture [data-key]') ?? undefined;
}
