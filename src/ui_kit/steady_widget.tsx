import { type ComponentType, memo, useRef } from 'react';
import { getStrings, getWantedLanguage } from '../JSON';
import { sameProps } from './layout/same_props';
import { fontArrivals } from './theme/fonts';

type Handler = (...values: unknown[]) => unknown;

interface Shown<Props> {
  props: Props;
  surroundings: object;
}

/**
 * For widgets that show what they are given, in the language and the window of the moment, and read nothing else:
 * a page that renders all the time reaches one only when something of that has changed. New handlers are no change;
 * the newest ones are called.
 */
export function steadyWidget<Props extends object>(Widget: ComponentType<Props>) {
  const Shown = memo(
    ({ props }: Shown<Props>) => <Widget {...props} />,
    (before, after) => before.surroundings === after.surroundings && sameProps(before.props, after.props),
  );
  return function SteadyWidget(props: Props) {
    const { current: kept } = useRef({ newest: props, handlers: {} as Record<string, Handler> });
    kept.newest = props;
    const steady = { ...props } as Record<string, unknown>;
    for (const name in steady)
      if (name.startsWith('on') && typeof steady[name] === 'function')
        steady[name] = kept.handlers[name] ??= (...values) =>
          (kept.newest as Record<string, Handler | undefined>)[name]?.(...values);
    return <Shown props={steady as Props} surroundings={surroundings()} />;
  };
}

let known = { language: '', strings: {}, fonts: 0, width: 0 };

/** All that widgets show beside their props: one object until something of it changes. */
function surroundings(): object {
  const now = {
    language: getWantedLanguage(),
    // They come later than the wish for them.
    strings: getStrings(),
    fonts: fontArrivals(),
    width: window.innerWidth,
  };
  if (!sameProps(known, now)) known = now;
  return known;
}
