/** Somebody has the window before him. What nobody looks at need not be read yet. */
export function isPageLookedAt(): boolean {
  if (typeof document === 'undefined') return true;
  return !document.hidden && (document.hasFocus() || document.documentElement.matches(':hover'));
}
