/*
 * Numbers each call, writes it to the browser and settles its promise when an answer with the same
 * number comes back. Messages without a number are events and go to the listener of their method.
 * Once the incoming stream closes, waiting calls are rejected, and so is any later one.
 */
import type { Readable, Writable } from 'node:stream';

export type Facts = Record<string, unknown>;
type Listener = (facts: never, session?: string) => void;

interface Message {
  id?: number;
  method?: string;
  params?: Facts;
  sessionId?: string;
  result?: Facts;
  error?: { message: string };
}

interface Waiting {
  method: string;
  resolve(result: Facts): void;
  reject(error: Error): void;
}

/** Steers a browser over two pipes that no other program can reach: JSON texts, each ended by a zero byte. */
export class DebuggingPipe {
  private lastId = 0;
  private unread = '';
  private hasEnded = false;
  private readonly waiting = new Map<number, Waiting>();
  private readonly listeners = new Map<string, Listener>();

  constructor(
    private readonly toBrowser: Writable,
    fromBrowser: Readable,
  ) {
    // Keeps a character whole whose bytes arrive in two pieces.
    fromBrowser.setEncoding('utf8');
    fromBrowser.on('data', (piece: string) => this.read(piece));
    fromBrowser.once('close', () => this.end());
    // An end of the browser is noticed by its process.
    fromBrowser.on('error', () => {});
    toBrowser.on('error', () => {});
  }

  call<Result = Facts>(method: string, params: Facts = {}, sessionId?: string): Promise<Result> {
    return new Promise<Result>((resolve, reject) => {
      if (this.hasEnded) return reject(endOf(method));
      this.lastId += 1;
      this.waiting.set(this.lastId, { method, resolve: resolve as Waiting['resolve'], reject });
      this.toBrowser.write(`${JSON.stringify({ id: this.lastId, method, params, sessionId })}\0`);
    });
  }

  /** One listener for each kind of event. */
  on<Params>(method: string, listener: (params: Params, session?: string) => void): void {
    // A second listener for the same method replaces the first, whichever session it was meant
    // for.
    this.listeners.set(method, listener as Listener);
  }

  private read(piece: string): void {
    const texts = (this.unread + piece).split('\0');
    // What follows the last zero byte is an unfinished text, or empty. From `{"id":1}\0{"id"` the
    // first text is taken and `{"id"` waits for the next piece.
    this.unread = texts.pop()!;
    for (const text of texts) this.take(JSON.parse(text));
  }

  private take({ id, method, params, sessionId, result, error }: Message): void {
    if (id === undefined) {
      this.listeners.get(method!)?.(params as never, sessionId);
      return;
    }
    const call = this.waiting.get(id);
    // Removed before it is settled, so an answer that comes twice finds nothing and is ignored.
    this.waiting.delete(id);
    if (error) call?.reject(new Error(`${call.method}: ${error.message}`));
    else call?.resolve(result!);
  }

  private end(): void {
    this.hasEnded = true;
    for (const { method, reject } of this.waiting.values()) reject(endOf(method));
    this.waiting.clear();
  }
}

const endOf = (method: string) => new Error(`${method}: the browser has ended`);
