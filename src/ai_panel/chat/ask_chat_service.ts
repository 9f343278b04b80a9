import { createGrpcWebTransport } from '../../driver_link';
import type { AiRequest, AiResponse } from '../gen/aimsg';
import { AiServiceClient } from '../gen/aimsg.client';

/** The build was made without the address. */
export class UnknownServer extends Error {}

const longestSilence = 60_000;
/** Characters: many pages. A text of a million keeps the page from doing anything else. */
export const longestReply = 50_000;

/**
 * The service is not told when nobody listens any more: it goes on, and keeps one of the few connections that the
 * browser has for it. The next question ends that.
 */
let lastConnection: AbortController | undefined;

/** The answer piece by piece. Breaks off with an error when `signal` says so, or after a minute of silence. */
export async function* askChatService(
  address: string,
  question: AiRequest,
  signal: AbortSignal,
): AsyncGenerator<AiResponse, void> {
  if (!address) throw new UnknownServer();
  lastConnection?.abort();
  const connection = new AbortController();
  lastConnection = connection;
  const client = new AiServiceClient(
    createGrpcWebTransport(address, undefined, { fetchInit: { redirect: 'error' } }),
  );
  const { responses } = client.sendMsg(question, { abort: connection.signal });
  let length = 0;
  // Also while nobody listens: whatever still comes is kept in the memory.
  responses.onMessage(({ message }) => {
    length += message.length;
    if (length >= longestReply) connection.abort();
  });
  const pieces = responses[Symbol.asyncIterator]();
  for (;;) {
    const piece = await nextPiece(pieces, signal, () => connection.abort());
    if (piece.done) return;
    yield piece.value;
  }
}

function nextPiece<Piece>(
  pieces: AsyncIterator<Piece>,
  signal: AbortSignal,
  giveUp: () => void,
): Promise<IteratorResult<Piece>> {
  signal.throwIfAborted();
  return new Promise((resolve, reject) => {
    const stop = () => reject(signal.reason);
    signal.addEventListener('abort', stop);
    const timer = setTimeout(giveUp, longestSilence);
    void pieces
      .next()
      .then(resolve, reject)
      .finally(() => {
        clearTimeout(timer);
        signal.removeEventListener('abort', stop);
      });
  });
}
