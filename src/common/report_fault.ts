/** For faults that the program survives: users are not bothered, developers see them. */
export function reportFault(fault: unknown): void {
  if (import.meta.env?.DEV) console.error(fault);
}
