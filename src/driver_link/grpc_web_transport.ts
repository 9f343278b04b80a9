import { GrpcWebFetchTransport } from '@protobuf-ts/grpcweb-transport';
import { RpcError, type RpcInterceptor } from '@protobuf-ts/runtime-rpc';

const answerLimit = 10_000;

/**
 * A service that took a call and never answers would hold up whoever waits for it, and with him every
 * device. The page ends such a call itself; streams may stay open for ever.
 */
const limitAnswerTime: RpcInterceptor = {
  interceptUnary(next, method, input, options) {
    const abort = new AbortController();
    const timer = setTimeout(() => {
      abort.abort(new RpcError(`no answer to ${method.name} within 10 seconds`, 'DEADLINE_EXCEEDED'));
    }, answerLimit);
    const call = next(method, input, { ...options, abort: abort.signal });
    const answered = () => clearTimeout(timer);
    call.status.then(answered, answered);
    return call;
  },
};

export function createGrpcWebTransport(address: string): GrpcWebFetchTransport {
  return new GrpcWebFetchTransport({
    baseUrl: address,
    format: 'binary',
    interceptors: [limitAnswerTime],
  });
}
