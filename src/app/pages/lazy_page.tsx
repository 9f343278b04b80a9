import { type ComponentType, lazy, Suspense, useReducer } from 'react';
import { PageErrorBoundary } from './page_error_boundary';
import { PageLoadingFallback } from './page_loading_fallback';

/**
 * A page that is fetched the first time it is shown and then stays in memory. When its module cannot be had, or it
 * breaks, it says so in its place and offers a second try.
 */
export function lazyPage(load: () => Promise<ComponentType>): ComponentType {
  // A lazy component remembers its failed load, so every new try needs a new one.
  const create = () => lazy(async () => ({ default: await load() }));
  let Page = create();

  return function LazyPage() {
    const [, update] = useReducer((tries: number) => tries + 1, 0);
    function tryAgain() {
      Page = create();
      update();
    }
    return (
      <PageErrorBoundary onRetry={tryAgain}>
        <Suspense fallback={<PageLoadingFallback />}>
          <Page />
        </Suspense>
      </PageErrorBoundary>
    );
  };
}
