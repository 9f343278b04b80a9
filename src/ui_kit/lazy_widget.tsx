import { type ComponentType, type ReactNode, useEffect } from 'react';
import { reportFault } from '../common';
import { useForceUpdate } from './hooks/use_force_update';

/**
 * A widget that comes with its first use, from one of the door's loaders:
 * `lazyWidget(() => loadStatusIcons().then((icons) => icons.BatteryIcon))`.
 * Until it is there its place shows the placeholder. When it cannot be loaded, or its module comes without it, the
 * substitute takes the place, or nothing, and the page around it works on.
 */
export function lazyWidget<Props extends object>(
  load: () => Promise<ComponentType<Props>>,
  placeholder: ReactNode = null,
  Substitute: ComponentType<Props> = () => null,
) {
  let Widget: ComponentType<Props> | undefined;
  let loading: Promise<void> | undefined;
  async function fetchOnce() {
    Widget = (await load().catch(reportFault)) ?? Substitute;
  }
  return function LazyWidget(props: Props) {
    const update = useForceUpdate();
    const isAwaited = !Widget;
    if (isAwaited) loading ??= fetchOnce();
    useEffect(() => {
      if (isAwaited) void loading?.then(update);
    }, [isAwaited, update]);
    return Widget ? <Widget {...props} /> : placeholder;
  };
}
