import type { parts } from './app_store';

type MembersOf<Parts> = Parts extends readonly [infer First, ...infer Others]
  ? (First extends (...store: never) => infer Members ? Members : never) & MembersOf<Others>
  : unknown;

/**
 * The page's one mutable object. Screens read it at every redraw and change it in place; it tells nobody about a
 * change and never talks to a device.
 */
export interface AppStore extends MembersOf<typeof parts> {}
