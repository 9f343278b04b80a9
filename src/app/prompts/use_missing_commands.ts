import { useEffect, useState } from 'react';

/** ms */
const pauseBetweenLooks = 2000;

/**
 * The commands that the user has to run before something can work, asked for again until he has. Nothing is known of
 * them before the first answer.
 */
export function useMissingCommands(ask: () => Promise<string[] | undefined>): string[] | undefined {
  const [commands, setCommands] = useState<string[]>();
  useEffect(() => {
    let timer: ReturnType<typeof setTimeout> | undefined;
    let isShown = true;
    async function look() {
      const missing = await ask();
      if (!isShown) return;
      setCommands(missing);
      if (missing?.length !== 0) timer = setTimeout(look, pauseBetweenLooks);
    }
    void look();
    return () => {
      isShown = false;
      clearTimeout(timer);
    };
  }, [ask]);
  return commands;
}
