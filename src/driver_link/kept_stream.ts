import type { RpcError, ServerStreamingCall } from '@protobuf-ts/runtime-rpc';
import { answerLimit, type Refusal, refusalOf } from './grpc_web_transport';

/**
 * "reconnecting" comes a second before each new try, "success" with the first message after one, or at the end. "taken" ends
 * the stream: another program has the devices, and two that open theirs again and again would take turns.
 * A refusal ends it as well.
 */
export type LinkStatus = 'reconnecting' | 'success' | 'reconnect_failed' | 'taken' | Refusal;
export type StatusReceiver = (status: LinkStatus) => void;

export type OpenStream<Message extends object> = (abort: AbortSignal) => ServerStreamingCall<object, Message>;

const mostRetries = 5;
const retryPause = 1000;

/** A stream of the driver service that is opened again when it breaks. */
export class KeptStream<Message extends object> {
  private isOpen = false;
  private hasBeenOpen = false;
  /** Failures since the last message. */
  private failures = 0;
  private retry: ReturnType<typeof setTimeout> | undefined;
  private abort = new AbortController();
  private status: StatusReceiver | undefined;

  /** `beginsAtOnce`: the service sends a first message as soon as the stream is open. */
  constructor(
    private readonly open: OpenStream<Message>,
    private readonly receive: (message: Message) => void,
    private readonly beginsAtOnce = false,
    /** The stream is open again: what came in between is lost. */
    private readonly noteMissedTime = () => {},
  ) {}

  /** One stream serves every caller: while it is open, nothing happens. */
  watch(status?: StatusReceiver): void {
    if (this.isOpen) return;
    clearTimeout(this.retry);
    this.isOpen = true;
    this.status = status;
    void this.follow(this.abort.signal, status);
  }

  /** It was open, and what comes now is lost. */
  get isBroken(): boolean {
    return this.hasBeenOpen && !this.isOpen;
  }

  /** For a service that is silent: it may never break the stream off itself. */
  doubt(): void {
    if (!this.isOpen) return;
    this.abort.abort();
    this.abort = new AbortController();
    this.reopen(this.status);
  }

  /** Ends the stream for good, until somebody watches again. Its trouble ends as well: nobody would take it back. */
  close(): void {
    this.abort.abort();
    this.abort = new AbortController();
    clearTimeout(this.retry);
    this.isOpen = false;
    const wasInTrouble = this.failures > 0;
    this.failures = 0;
    if (wasInTrouble) this.status?.('success');
  }

  private async follow(signal: AbortSignal, status?: StatusReceiver): Promise<void> {
    let isAgain = this.hasBeenOpen;
    this.hasBeenOpen = true;
    if (isAgain && !this.beginsAtOnce) this.noteMissedTime();
    const silence = this.beginsAtOnce ? setTimeout(() => this.doubt(), answerLimit) : undefined;
    try {
      // The library keeps every message for an iterator to come, so a callback alone would fill the memory.
      for await (const message of this.open(signal).responses) {
        if (signal.aborted) return;
        clearTimeout(silence);
        if (this.failures > 0) status?.('success');
        this.failures = 0;
        if (isAgain && this.beginsAtOnce) this.noteMissedTime();
        isAgain = false;
        this.receive(message);
      }
      if (!signal.aborted) this.isOpen = false;
    } catch (error) {
      if (signal.aborted) return;
      const refusal = refusalOf(error);
      if ((error as Partial<RpcError>).code === 'ABORTED') {
        this.isOpen = false;
        status?.('taken');
      } else if (refusal) {
        this.isOpen = false;
        this.failures += 1;
        status?.(refusal);
      } else this.reopen(status);
    } finally {
      clearTimeout(silence);
    }
  }

  private reopen(status?: StatusReceiver): void {
    this.isOpen = false;
    if (this.failures >= mostRetries) {
      status?.('reconnect_failed');
      return;
    }
    this.failures += 1;
    status?.('reconnecting');
    this.retry = setTimeout(() => this.watch(status), retryPause);
  }
}
