import { reportFault } from './report_fault';

export type Observer<Message> = (message: Message) => unknown;

/** Subsystems that do not know each other meet here. Messages are not kept: who subscribes late misses them. */
export class EventSubject<Message> {
  readonly observers = new Set<Observer<Message>>();

  subscribe(observer: Observer<Message>): void {
    this.observers.add(observer);
  }

  unsubscribe(observer: Observer<Message>): void {
    this.observers.delete(observer);
  }

  /** Calls every observer before it returns. One that fails stops neither the others nor the sender. */
  next(message: Message): void {
    // A copy, since an observer may subscribe anew while it is called and would be met again for ever.
    for (const observer of [...this.observers]) {
      if (!this.observers.has(observer)) continue;
      try {
        Promise.resolve(observer(message)).catch(reportFault);
      } catch (fault) {
        reportFault(fault);
      }
    }
  }
}
