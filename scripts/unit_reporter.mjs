/*
 * Turns a finished Vitest run into console output and a small JSON report. The failures are
 * printed as they are met, while the figures gather in one object that is written last, for the
 * command that started the run to read and add up.
 */
import { relative } from 'node:path';
import { inspect, stripVTControlCharacters } from 'node:util';
import { writeReport } from './test_report.mjs';

/** Prints the failures of the unit tests, and nothing else. */
export default class UnitReporter {
  onInit({ config }) {
    // The name picks the report file, so it has to be one of the kinds that `test.mjs` reads; a
    // report under another name would count there as nothing run.
    this.kind = config.name || 'unit';
  }

  onTestRunEnd(modules, errors) {
    const report = { passed: 0, failed: 0, unsteady: [] };
    const tell = (name, faults) =>
      // A test that ran twice mostly failed in the same way.
      console.log(stripVTControlCharacters([`✗ ${name}`, ...new Set(faults.map(describe))].join('\n')), '\n');
    for (const module of modules) {
      const file = relative('.', module.moduleId);
      const ownErrors = module.errors();
      if (ownErrors.length > 0) {
        // A file that breaks outside its tests, while loading for instance, counts as one failure
        // however many errors it has.
        report.failed += 1;
        tell(file, ownErrors);
      }
      for (const test of module.children.allTests()) {
        const { state, errors: faults = [] } = test.result();
        const name = `${file} › ${test.fullName}`;
        if (state === 'passed') report.passed += 1;
        if (state === 'failed') {
          report.failed += 1;
          // A flaky test passed on its second run, so it is counted as passed and listed as
          // unsteady too.
          tell(name, faults);
        } else if (test.diagnostic()?.flaky) report.unsteady.push({ name, reason: reasonOf(faults) });
      }
    }
    if (errors.length > 0) tell('outside of any test', errors);
    writeReport(this.kind, report);
  }
}

const reasonOf = ([fault]) => stripVTControlCharacters(fault?.message ?? '').split('\n')[0];

function describe({ name, message, stack, diff, ...more }) {
  const place = stack
    ?.split('\n')
    .filter((line) => /^\s+at .*[/\\]/.test(line) && !line.includes('node_modules'));
  // An error without a message is shown by its remaining fields; a missing diff or stack drops
  // out.
  return [message ?? inspect({ name, ...more }), diff, ...(place ?? [])].filter(Boolean).join('\n');
}
