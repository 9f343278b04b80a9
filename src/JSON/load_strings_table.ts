import { isLanguageCode, type LanguageCode, languageCodes } from './languages';
import type { StringsTable } from './strings_table';

type TableModule = Record<string, StringsTable | undefined>;

/** One loader for each table file that exists at build time: a new language is a new file and nothing else. */
const tableModules = import.meta.glob<TableModule>('./strings_json_*.ts');

const loaders = new Map(
  languageCodes.flatMap((code) => {
    const load = tableModules[`./strings_json_${code}.ts`];
    return load ? [[code, load] as const] : [];
  }),
);

/** The languages that have a table of their own; the others show the Chinese texts. */
export const codesWithTable: readonly LanguageCode[] = [...loaders.keys()];

const emptyTable = {} as StringsTable;
const stringsTableCache = new Map<LanguageCode, StringsTable>();
let chineseOnItsWay: Promise<StringsTable> | undefined;

/** The table of a language; the Chinese one, or an empty one, where it cannot be had. Never rejects. */
export async function loadStringsTable(code: string): Promise<StringsTable> {
  const cached = isLanguageCode(code) ? stringsTableCache.get(code) : undefined;
  if (cached) return cached;
  try {
    return await loadOwnTable(code);
  } catch {
    // While the Chinese table is still loading, an empty answer would leave the interface without any text.
    if (code !== 'cn') await chineseOnItsWay?.catch(() => {});
    return stringsTableCache.get('cn') ?? emptyTable;
  }
}

async function loadOwnTable(code: string): Promise<StringsTable> {
  const load = isLanguageCode(code) ? loaders.get(code) : undefined;
  if (!load || !isLanguageCode(code)) throw new Error(`语言包 '${code}' 导入失败`);
  const loading = load().then((module) => {
    const table = module[`strings_json_${code}`];
    if (!table) throw new Error(`语言包 '${code}' 导入失败`);
    stringsTableCache.set(code, stringsTableCache.get(code) ?? table);
    return stringsTableCache.get(code) as StringsTable;
  });
  if (code === 'cn') chineseOnItsWay = loading;
  return loading;
}

/** Loads a language's table ahead of its use; the interface keeps its language. */
export async function preloadStringsTable(code: string): Promise<void> {
  await loadStringsTable(code);
}

export function getCachedLanguages(): LanguageCode[] {
  return [...stringsTableCache.keys()];
}
