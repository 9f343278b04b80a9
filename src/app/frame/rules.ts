/** What follows from a value of the store. The store tells nobody of a change, so somebody has to look. */
export interface Rule {
  /** The rule runs when one of these has changed since the last look, and at the first one. */
  watch: () => readonly unknown[];
  /** May give an operation that ends what it began; it is called before the next run and at the end. */
  run: () => (() => void) | undefined;
}

/** Looks at the rules' values, then runs those that are due in the given order. */
export function createRuleRunner(rules: readonly Rule[]) {
  const seen: (readonly unknown[] | undefined)[] = rules.map(() => undefined);
  const endings: ReturnType<Rule['run']>[] = [];

  return {
    /** True when a rule has run. */
    look(): boolean {
      const values = rules.map((rule) => rule.watch());
      let hasRun = false;
      rules.forEach((rule, index) => {
        if (areSame(seen[index], values[index]!)) return;
        seen[index] = values[index];
        endings[index]?.();
        endings[index] = rule.run();
        hasRun = true;
      });
      return hasRun;
    },
    end() {
      for (const end of endings) end?.();
      endings.length = 0;
      seen.fill(undefined);
    },
  };
}

function areSame(before: readonly unknown[] | undefined, now: readonly unknown[]) {
  return before?.length === now.length && now.every((value, index) => Object.is(value, before[index]));
}
