import type { SessionUser } from '../driver_link';
import { appStore } from '../store';
import { useFrameRefresh } from '../ui_kit';

/** Who is signed in, or nothing. The page is drawn again when that changes. */
export function useCurrentUser(): SessionUser | undefined {
  useFrameRefresh();
  return appStore.currentUser;
}
