import { reportFault } from '../../common';
import { loadMenuButton, loadStatusIcons } from '../../ui_kit';

/** What the first keyboard needs is fetched while the user still looks at the search. */
export function prefetchKeyboardScreen(): void {
  const parts = [loadMenuButton(), loadStatusIcons(), import('../../pages/keyboard')];
  // Whoever needs a part tries again and tells when it cannot be had.
  for (const part of parts) part.catch(reportFault);
}
