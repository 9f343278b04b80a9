import { type ComponentProps, memo, useLayoutEffect, useRef } from 'react';
import { sameProps } from '../layout/same_props';

type InputProps = ComponentProps<'input'>;
type Handler = (...values: unknown[]) => unknown;

const Field = memo(function Field(props: InputProps) {
  return <input {...props} />;
}, sameProps);

/**
 * An input for pages that render all the time. The renderer writes type and name of a plain one anew at each
 * render; this one stays untouched until something else than its handlers changes.
 */
export function SteadyInput(props: InputProps) {
  const newest = useRef(props);
  const handlers = useRef<Record<string, Handler>>({});
  useLayoutEffect(() => {
    newest.current = props;
  });
  const steady = Object.entries(props).map(([name, value]) => {
    if (typeof value !== 'function') return [name, value];
    handlers.current[name] ??= (...values) => (newest.current as Record<string, Handler>)[name]?.(...values);
    return [name, handlers.current[name]];
  });
  return <Field {...Object.fromEntries(steady)} />;
}
