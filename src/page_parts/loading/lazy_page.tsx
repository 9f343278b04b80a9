import { type ComponentType, lazy, type ReactNode, Suspense, useReducer } from 'react';
import { PageErrorBoundary } from './page_error_boundary';

/**
 * A page or a tab of one that is fetched the first time it is shown and then stays in memory. When its module cannot
 * be had, or it breaks, it says so in its place and offers a second try. Of widgets `lazyWidget` does the same, but
 * leaves a missing one out.
 */
export function lazyPage(load: () => Promise<ComponentType>, placeholder?: ReactNode) {
  // A lazy component remembers its failed load, so every new try needs a new one.
  const create = (): ComponentType => lazy(async () => ({ default: await load() }));
  let Page = create();

  function LazyPage() {
    const [, update] = useReducer((tries: number) => tries + 1, 0);
    function tryAgain() {
      Page = create();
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
