/**
 * For faults that the program survives: its page says nothing of them, but whoever reports one can send the console's
 * lines.
 */
export function reportFault(fault: unknown): void {
  console.error(fault);
}
