import { type ComponentType, lazy, type ReactNode, Suspense, useReducer } from 'react';
import { PageErrorBoundary } from './page_error_boundary';
import { PageLoadingFallback } from './page_loading_fallback';

/** What a room's door offers; a page that it does not offer yet shows the given stand-in. */
type Door = Record<string, unknown>;

/**
 * A component that is fetched the first time it is shown and then stays in memory. When its module cannot be
 * had, or it breaks, it says so in its place and offers a second try.
 */
export function lazyPage<Props extends object = object>(
  openDoor: () => Promise<Door>,
  name: string,
  standIn: ComponentType<Props>,
  fallback: ReactNode = <PageLoadingFallback />,
): ComponentType<Props> {
  const load = async () => {
    const door = await openDoor();
    return { default: (door[name] ?? standIn) as ComponentType<Props> };
  };
  // A lazy component remembers its failed load, so every new try needs a new one.
  let Page = lazy(load) as ComponentType<Props>;

  return function LazyPage(props: Props) {
    const [, update] = useReducer((tries: number) => tries + 1, 0);
    function tryAgain() {
      Page = lazy(load) as ComponentType<Props>;
      update();
    }
    return (
      <PageErrorBoundary onRetry={tryAgain}>
        <Suspense fallback={fallback}>
          <Page {...props} />
        </Suspense>
      </PageErrorBoundary>
    );
  };
}
