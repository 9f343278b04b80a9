import { type ComponentType, lazy, type ReactNode, Suspense, useReducer } from 'react';
import { PageErrorBoundary } from './page_error_boundary';

/**
 * A page or a tab of one that is fetched the first time it is shown and then stays in memory. When its module cannot
 * be had, or it breaks, it says so in its place and offers a second try. Of widgets `lazyWidget` does the same, but
 * leaves a missing one out.
 */
export function lazyPage(load: () => Promise<ComponentType>, placeholder?: ReactNode) {
  // A lazy component remembers its failed load, so every new try needs a new one.
  const create = (loadIt = load): ComponentType => lazy(async () => ({ default: await loadIt() }));
  let Page = create();

  function LazyPage() {
    const [, update] = useReducer((tries: number) => tries + 1, 0);
    function tryAgain() {
      Page = create(() => load().catch(loadProgramAnew));
      update();
    }
    return (
      <PageErrorBoundary onRetry={tryAgain}>
        <Suspense fallback={placeholder}>
          <Page />
        </Suspense>
      </PageErrorBoundary>
    );
  }
  /** To be waited for before the page is shown for the first time: then its placeholder is never seen. */
  LazyPage.preload = async () => {
    Page = await load();
  };
  return LazyPage;
}

/**
 * Firefox remembers a module that could not be fetched for as long as the program is open. The user is asked about
 * unsaved work, as always. Without its server the program would be gone altogether.
 */
async function loadProgramAnew(fault: unknown): Promise<never> {
  const { ok } = await fetch(location.href, { cache: 'no-store' });
  if (ok) location.reload();
  throw fault;
}
