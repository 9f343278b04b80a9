import type { TextKey } from './text_keys';

/**
 * One language's texts. The known keys are checked by the compiler where code names them with a dot;
 * a key that comes from data (an effect name, a server's message) is looked up in brackets and may be missing.
 */
export type StringsTable = { readonly [key in TextKey]: string } & {
  readonly [key: string]: string | undefined;
};
