import { type ComponentType, type ReactNode, useEffect, useState } from 'react';
import { reportFault } from '../common';

/**
 * A widget that comes with its first use, from one of the door's loaders:
 * `lazyWidget(() => loadStatusIcons().then((icons) => icons.BatteryIcon))`.
 * Until it is there its place shows the placeholder. When it cannot be loaded, or its module comes without it, the
 * substitute takes the place, or nothing, and the page around it works on. The next time it is to be shown, it is
 * fetched once more; Firefox alone remembers what it could not load.
 */
export function lazyWidget<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  placeholder: ReactNode = null,
  Substitute: ComponentType<Props> = () => null,
) {
  let Widget: ComponentType<Props> | undefined;
  let loading: Promise<void> | undefined;
  async function fetchIt() {
    Widget = (await load().catch(reportFault)) ?? undefined;
    loading = undefined;
  }
  return function LazyWidget(props: Props) {
    const [hasEnded, setEnded] = useState(false);
    const isAwaited = !Widget && !hasEnded;
    useEffect(() => {
      if (!isAwaited) return;
      loading ??= fetchIt();
      void loading.then(() => setEnded(true));
    }, [isAwaited]);
    if (Widget) return <Widget {...props} />;
    return hasEnded ? <Substitute {...props} /> : placeholder;
  };
}
