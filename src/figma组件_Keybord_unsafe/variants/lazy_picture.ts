import { type ComponentType, lazy } from 'react';

const pictures = new Map<string, unknown>();

/**
 * The component of that name, made once: a new one at each call would take the picture on show apart. It is
 * fetched when a page first shows it. React remembers a failed load for good, so a failed one makes room for a
 * new component.
 */
export function lazyPicture<Props extends object = object>(
  name: string,
  load: () => Promise<ComponentType<Props>>,
): ComponentType<Props> {
  const present = pictures.get(name) as ComponentType<Props> | undefined;
  if (present) return present;
  const picture = lazy(async () => {
    try {
      return { default: await load() };
    } catch (error) {
      forgetPicture(name);
      throw error;
    }
  }) as unknown as ComponentType<Props>;
  pictures.set(name, picture);
  return picture;
}

/** The next one who asks gets a new component; the present one stays where it is shown. */
export function forgetPicture(name: string) {
  pictures.delete(name);
}
