import type { ReceivedReport, SimulatedDeviceOptions } from '../tests/support/driver_service';

/** The pauses that a device needs, in ms: nobody may be faster. */
export const needsOf = ({ connect }: SimulatedDeviceOptions) =>
  connect === 'bt' ? { beforeReport: 70, beforeAnswer: 110 } : { beforeReport: 10, beforeAnswer: 10 };

const afterSetting = 100;
const beforeSwitchTypes = 500;

export const isQuestion = ({ bytes }: ReceivedReport) => bytes[0]! >= 128;

const [keyMatrix, macro, magnetism] = [10, 11, 101];

/** Settings of several reports have a single pause, after the last one. */
function endsSetting(report: ReceivedReport): boolean {
  const [command, , page, , fourth, fifth] = report.bytes;
  if (command === magnetism || command === macro) return fourth === 1;
  if (command === keyMatrix && page === 255) return fifth === 1;
  return !isQuestion(report);
}

const isSwitchTypeOfAll = ({ bytes }: ReceivedReport) =>
  bytes[0] === magnetism && bytes[1] === 252 && bytes[2] === 1;

/** The pauses up to the last report. Before the first one the device has rested long enough. */
export function pausesOf(reports: ReceivedReport[], needs = needsOf({})): number {
  return reports.reduce((total, report, at) => {
    const before = reports[at - 1];
    const isAfterLayer = isSwitchTypeOfAll(report) && before && !isSwitchTypeOfAll(before);
    return (
      total +
      (before ? needs.beforeReport : 0) +
      (isQuestion(report) ? needs.beforeAnswer : 0) +
      (before && endsSetting(before) ? afterSetting : 0) +
      (isAfterLayer ? beforeSwitchTypes : 0)
    );
  }, 0);
}
