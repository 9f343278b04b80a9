import { isLanguageCode, type LanguageCode, languageCodes } from './languages';
import type { StringsTable } from './strings_table';

type TableModule = Record<string, StringsTable | undefined>;

/** One loader for each table file that exists at build time. */
const tableModules = import.meta.glob<TableModule>('./strings_json_*.ts');

const loaders = new Map(
  languageCodes.flatMap((code) => {
    const load = tableModules[`./strings_json_${code}.ts`];
    return load ? [[code, load] as const] : [];
  }),
);

/** The languages that have a table of their own; the others show the Chinese texts. */
export const codesWithTable: readonly LanguageCode[] = [...loaders.keys()];

/** What there is when not even the Chinese table can be had. */
export const noTexts = {} as StringsTable;
const stringsTableCache = new Map<LanguageCode, StringsTable>();

/** The table of a language; the Chinese one, or an empty one, where it cannot be had. Never rejects. */
export async function loadStringsTable(code: string): Promise<StringsTable> {
  const cached = isLanguageCode(code) ? stringsTableCache.get(code) : undefined;
  if (cached) return cached;
  try {
    return await loadOwnTable(code);
  } catch {
    return code === 'cn' ? noTexts : loadStringsTable('cn');
  }
}

async function loadOwnTable(code: string): Promise<StringsTable> {
  const load = isLanguageCode(code) ? loaders.get(code) : undefined;
  const table = (await load?.())?.[`strings_json_${code}`];
  if (!table || !isLanguageCode(code)) throw new Error(`语言包 '${code}' 导入失败`);
  // Names from works and servers are looked up too: none of them may find what every object has.
  Object.setPrototypeOf(table, null);
  stringsTableCache.set(code, table);
  return table;
}

/** Loads a language's table ahead of its use; the interface keeps its language. */
export async function preloadStringsTable(code: string): Promise<void> {
  await loadStringsTable(code);
}

export function getCachedLanguages(): LanguageCode[] {
  return [...stringsTableCache.keys()];
}
