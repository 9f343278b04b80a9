import { CheckSumType } from './gen/driver_pb';

/** Every feature report carries this many bytes, whatever was asked to be sent. */
export const REPORT_SIZE = 64;

/** Fills a command up to a whole report and writes the checksum of the named kind into it. */
export function toReport(command: Uint8Array, kind: CheckSumType): Uint8Array {
  const report = new Uint8Array(REPORT_SIZE);
  report.set(command.subarray(0, REPORT_SIZE));
  if (kind === CheckSumType.Bit7) report[7] = checksum(report, 7);
  if (kind === CheckSumType.Bit8) report[8] = checksum(report, 8);
  return report;
}

/** The checksum over the first `length` bytes. */
export function checksum(report: Uint8Array, length: number): number {
  let sum = 0;
  for (let at = 0; at < length; at += 1) sum += report[at]!;
  return 255 - (sum % 256);
}
