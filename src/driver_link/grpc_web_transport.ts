import { GrpcWebFetchTransport } from '@protobuf-ts/grpcweb-transport';
import { RpcError, type RpcInterceptor } from '@protobuf-ts/runtime-rpc';

/** ms */
export const answerLimit = 10_000;

/** The service is another user's of this computer. The browser keeps every other refusal from the page. */
export const tellsOfOtherUser = (failure: unknown) =>
  (failure as Partial<RpcError>).code === 'PERMISSION_DENIED';

/**
 * A service that took a call and never answers would hold up whoever waits for it, and with him every
 * device. The page ends such a call itself; streams may stay open for ever.
 */
function limitAnswerTime(onSilence: () => void): RpcInterceptor {
  let answers = 0;
  return {
    interceptUnary(next, method, input, options) {
      const abort = new AbortController();
      const answersBefore = answers;
      const timer = setTimeout(() => {
        abort.abort(new RpcError(`no answer to ${method.name} within 10 seconds`, 'DEADLINE_EXCEEDED'));
        if (answers === answersBefore) onSilence();
      }, answerLimit);
      const call = next(method, input, { ...options, abort: abort.signal });
      const end = () => clearTimeout(timer);
      call.status.then(() => {
        answers += 1;
        end();
      }, end);
      return call;
    },
  };
}

/** `onSilence` is called when a call has no answer, nor has any other one meanwhile. */
export function createGrpcWebTransport(
  address: string,
  onSilence = () => {},
  fetchInit: RequestInit = {},
): GrpcWebFetchTransport {
  return new GrpcWebFetchTransport({
    baseUrl: address,
    format: 'binary',
    fetchInit,
    interceptors: [limitAnswerTime(onSilence)],
  });
}
