import type { HostWindow } from './host';

// biome-ignore lint/suspicious/noExplicitAny: each operation has values of its own
export type Operations = Record<string, (...values: any[]) => unknown>;

/** The shell's half of the bridge: answers what the page calls, and tells it what happens. */
export class PageChannel {
  constructor(
    private readonly window: () => HostWindow,
    private readonly operations: Operations,
  ) {}

  /** A page that is just being loaded hears nothing. */
  async tell(channel: string, value: unknown = true): Promise<void> {
    await this.send({ channel, value });
  }

  async answer(message: string): Promise<void> {
    const { call, operation, values } = JSON.parse(message);
    // A value that the page leaves out comes as null.
    const given = values.map((value: unknown) => value ?? undefined);
    try {
      if (!Object.hasOwn(this.operations, operation)) throw new Error(`The shell has no ${operation}`);
      await this.send({ call, value: await this.operations[operation]!(...given) });
    } catch (error) {
      await this.send({ call, error: (error as Error).message });
    }
  }

  private async send(message: object): Promise<void> {
    await this.window()
      .run(`hearDesktopShell(${JSON.stringify(message)})`)
      .catch(() => {});
  }
}
