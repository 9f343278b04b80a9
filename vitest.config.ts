import { availableParallelism } from 'node:os';
import { configDefaults, defineConfig } from 'vitest/config';
import { BaseSequencer, type TestSpecification } from 'vitest/node';

/**
 * The largest files come first, but these are short and take longest: begun at the end, they would keep one core
 * busy while the others have nothing left to do.
 */
class LongestFirst extends BaseSequencer {
  override async sort(files: TestSpecification[]): Promise<TestSpecification[]> {
    const isLong = ({ moduleId }: TestSpecification) => /\/(broken_roads|wrong_pictures)\//.test(moduleId);
    const sorted = await super.sort(files);
    return [...sorted.filter(isLong), ...sorted.filter((file) => !isLong(file))];
  }
}

/** They are played for whoever asks for some of them, since each batch finds other faults, and takes minutes. */
const randomSequences = 'src/sync/random_sequences.test.ts';
const areSequencesChosen = 'SEEDS' in process.env || 'STEPS' in process.env;

export default defineConfig({
  test: {
    include: ['src/**/*.test.{ts,tsx}', 'tests/unit/**/*.test.ts'],
    exclude: [...configDefaults.exclude, ...(areSequencesChosen ? [] : [randomSequences])],
    setupFiles: ['tests/support/page_globals.ts'],
    sequence: { sequencer: LongestFirst },
    // Of two cores one would have nothing to do.
    maxWorkers: availableParallelism(),
    // Only what hangs takes that long, also on a slow or busy machine.
    testTimeout: 900_000,
    hookTimeout: 900_000,
  },
});
