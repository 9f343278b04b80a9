import { GrpcWebFetchTransport, type GrpcWebOptions } from '@protobuf-ts/grpcweb-transport';
import { RpcError, type RpcInterceptor } from '@protobuf-ts/runtime-rpc';

/** ms */
export const answerLimit = 10_000;

/**
 * Why the service lets the page in no longer: it is another user's of this computer, or whoever served the page has ended.
 * The browser keeps every other refusal from the page.
 */
export type Refusal = 'reconnect_refused' | 'program_ended';

const refusals: Record<string, Refusal | undefined> = {
  PERMISSION_DENIED: 'reconnect_refused',
  FAILED_PRECONDITION: 'program_ended',
};

export const refusalOf = (failure: unknown) => refusals[(failure as Partial<RpcError>).code ?? ''];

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
  { interceptors = [], ...options }: Partial<GrpcWebOptions> = {},
): GrpcWebFetchTransport {
  return new GrpcWebFetchTransport({
    baseUrl: address,
    format: 'binary',
    interceptors: [limitAnswerTime(onSilence), ...interceptors],
    ...options,
  });
}
