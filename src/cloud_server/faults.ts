import { setTimeout as sleep } from 'node:timers/promises';
import { type Answer, type CallFamily, inEnvelope } from './server';

/** What a call gets instead of its answer, or how many ms that comes too late, or after what; null ms are for ever. */
export type Fault = Answer | { delay: number | null } | { after: Promise<unknown> };

/**
 * Has calls answered late, wrongly or not at all. Each is named by the end of its path, here or by a call to
 * `/fault`, as in `{"path": "/login", "delay": 5000}` and `{"path": "/login", "status": 500, "body": "broken"}`;
 * the path alone mends it.
 */
export class Faults {
  private readonly faults = new Map<string, Fault>();

  set(path: string, fault: Fault | undefined): void {
    if (fault) this.faults.set(path, fault);
    else this.faults.delete(path);
  }

  readonly calls: CallFamily = async (path, body) => {
    if (path === '/fault') {
      const { path: faulty, ...fault } = JSON.parse(new TextDecoder().decode(body));
      this.set(faulty, Object.keys(fault).length > 0 ? fault : undefined);
      return inEnvelope(undefined);
    }
    const fault = [...this.faults].find(([end]) => path.endsWith(end))?.[1];
    if (!fault || 'status' in fault) return fault;
    if ('after' in fault) await fault.after;
    else if (fault.delay === null) return new Promise(() => {});
    else await sleep(fault.delay);
    return undefined;
  };
}
