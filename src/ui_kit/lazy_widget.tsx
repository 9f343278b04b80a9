import { type ComponentType, lazy, type ReactNode, Suspense } from 'react';

/**
 * A widget that comes with its first use, from one of the door's loaders:
 * `lazyWidget(() => loadStatusIcons().then((icons) => icons.BatteryIcon))`.
 * Until it is there its place shows the placeholder. When it cannot be loaded the place stays empty, and the
 * page around it works on.
 */
export function lazyWidget<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  placeholder: ReactNode = null,
) {
  const Nothing: ComponentType<Props> = () => null;
  const Loaded = lazy(async () => ({ default: await load().catch(() => Nothing) }));
  return function LazyWidget(props: Props) {
    return (
      <Suspense fallback={placeholder}>
        <Loaded {...props} />
      </Suspense>
    );
  };
}
