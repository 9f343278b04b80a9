import type { TextKey } from './text_keys';

/** The one text that is no part of a table: `terms_of_use.ts` fetches it. */
export const apartFromTables = '用户协议内容';

/** Not every language has these: whoever shows one must do without it. */
type OptionalKey = '切换开关文本2' | '带' | '冰淇淋轴';

/**
 * One language's texts. The known keys are checked by the compiler where code names them with a dot;
 * a key that comes from data (an effect name, a server's message) is looked up in brackets and may be missing.
 */
export type StringsTable = {
  readonly [key in Exclude<TextKey, OptionalKey | typeof apartFromTables>]: string;
} & {
  readonly [key in OptionalKey]?: string;
} & { readonly [key: string]: string | undefined };
