import { surroundings } from '../surroundings';

/** Renders a second: 60, or 1 while nobody looks or the device needs the page's time. */
export function refreshRate(force: boolean): 60 | 1 {
  return surroundings.arePagesSlowed && !force ? 1 : 60;
}
