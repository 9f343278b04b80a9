import type { ComponentType } from 'react';

const pictures = new Map<string, Promise<ComponentType>>();

/**
 * The component of that name, made when it is first wanted and then kept: a new one at each call would take the
 * picture on show apart. A failed load is forgotten, so that the next call tries again.
 *
 * Pages get a component that is there, never one that React loads while it renders: such a load ends in a
 * render of low priority, which the refresh of the page interrupts again and again.
 */
export function loadPicture(name: string, load: () => Promise<ComponentType>): Promise<ComponentType> {
  let picture = pictures.get(name);
  if (!picture) {
    picture = load();
    pictures.set(name, picture);
    picture.catch(() => forgetPicture(name));
  }
  return picture;
}

/** The next call makes a new component; the present one stays where it is shown. */
export function forgetPicture(name: string) {
  pictures.delete(name);
}
