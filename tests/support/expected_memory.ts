import { expect } from '@playwright/test';
import { differences } from '../../src/sync/testing/differences';

/** Values by their places in what a device holds: "magnetic 0 travel KeyQ". */
export type Changes = Record<string, unknown>;

/** All that a device held at the start, with what was changed since. */
export class ExpectedMemory {
  private constructor(
    private readonly read: () => Promise<object>,
    private readonly memory: { keyNames?: string[] },
  ) {}
  static async of(read: () => Promise<object>): Promise<ExpectedMemory> {
    return new ExpectedMemory(read, await read());
  }

  change(changes: Changes): void {
    const { keyNames = [] } = this.memory;
    for (const [place, value] of Object.entries(changes)) {
      const parts = place.split(' ');
      const last = parts.pop()!;
      let owner = this.memory as Changes;
      for (const part of parts) owner = owner[part] as Changes;
      const position = keyNames.indexOf(last);
      owner[position < 0 ? last : position] = value;
    }
  }

  /** Waits until the device holds just this. */
  async isHeld(): Promise<void> {
    const faults = async () => differences(this.memory, await this.read(), this.memory.keyNames);
    await expect.poll(faults).toEqual({});
  }
}
