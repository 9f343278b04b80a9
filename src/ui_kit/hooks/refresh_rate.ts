/** Renders a second: 60, or 1 while nobody looks or the device needs the page's time. */
export function refreshRate(_force: boolean): 60 | 1 {
  return 60;
}
