/*
 * Gathers what a Playwright run has brought and reports it at the end. onBegin keeps the suite,
 * and onEnd walks through its tests, prints the errors of those that failed and hands the counts
 * to writeReport. Errors outside of tests are printed as they come.
 */
import { relative } from 'node:path';
import { stripVTControlCharacters } from 'node:util';
import { writeReport } from './test_report.mjs';

/** Prints the failures of the browser tests, and nothing else. */
export default class BrowserReporter {
  printsToStdio() {
    return true;
  }

  onBegin(_, suite) {
    this.suite = suite;
  }

  /** What keeps the tests from running at all. */
  onError(error) {
    tell('outside of any test', [error]);
  }

  onEnd() {
    const report = { passed: 0, failed: 0, unsteady: [], leftOut: [] };
    for (const test of this.suite?.allTests() ?? []) {
      // The path begins with the root, the project and the file. These three are dropped, and the
      // name starts with the file's path from the working directory instead.
      const [, , , ...titles] = test.titlePath();
      const name = [relative('.', test.location.file), ...titles].join(' › ');
      const errors = test.results.flatMap((result) => result.errors);
      const outcome = test.outcome();
      if (outcome === 'expected' || outcome === 'flaky') report.passed += 1;
      // A flaky test has also counted as passed above. Its reason is the first line of the
      // earliest error among its attempts.
      if (outcome === 'flaky') report.unsteady.push({ name, reason: textOf(errors[0]).split('\n')[0] });
      if (outcome === 'skipped') {
        const reason = test.annotations.find(({ type }) => type === 'skip')?.description;
        report.leftOut.push(`${name}: ${reason}`);
      }
      if (outcome === 'unexpected') {
        report.failed += 1;
        // After retries only the last attempt's errors are printed.
        tell(name, test.results.at(-1).errors);
      }
    }
    writeReport('browser', report);
  }
}

const textOf = (error) => stripVTControlCharacters(error?.message ?? error?.value ?? '');

function tell(name, errors) {
  const describe = (error) => {
    const place = error.location && `at ${relative('.', error.location.file)}:${error.location.line}`;
    return [textOf(error), stripVTControlCharacters(error.snippet ?? ''), place].filter(Boolean).join('\n');
  };
  console.log([`✗ ${name}`, ...errors.map(describe)].join('\n'), '\n');
}
