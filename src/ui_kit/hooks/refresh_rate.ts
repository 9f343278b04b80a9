import { surroundings } from '../surroundings';

/** Renders a second: 60, or 1 while nobody looks or the device needs the page's time. */
export function refreshRate(force: boolean): 60 | 1 {
  if (force) return 60;
  if (surroundings.arePagesSlowed) return 1;
  if (surroundings.isMouseMoving) return 60;
  return surroundings.mouseIdleDuration > 3 ? 1 : 60;
}
