import { useEffect, useState } from 'react';
import { useLanguage } from './use_language';

/** Long texts that few people read once: they stand beside the tables and are fetched when they are shown. */
const loaders = import.meta.glob<string>('./terms_of_use_*.ts', { import: 'termsOfUse' });

/** The terms of use in this language, or the Chinese ones where it has none. Never rejects. */
export async function loadTermsOfUse(code: string): Promise<string | undefined> {
  const terms = await loaders[`./terms_of_use_${code}.ts`]?.().catch(() => undefined);
  if (terms) return terms;
  return code === 'cn' ? undefined : loadTermsOfUse('cn');
}

/** The text of `用户协议内容` for the dialog that shows it; nothing until it has arrived. */
export function useTermsOfUse(): string | undefined {
  const { currentLanguage } = useLanguage();
  const [terms, setTerms] = useState<string>();

  useEffect(() => {
    let isWanted = true;
    void loadTermsOfUse(currentLanguage).then((loaded) => {
      if (isWanted) setTerms(loaded);
    });
    return () => {
      isWanted = false;
    };
  }, [currentLanguage]);

  return terms;
}
