import type { GrpcWebOptions } from '@protobuf-ts/grpcweb-transport';

/**
 * Where the driver service has ended, any user of this computer may listen in its place, and would get whatever the page
 * sends. So nothing is sent before `isOwn` has said whose service it is: at first, and after each call that has failed.
 */
export function onlyToOwnService(
  isOwn: () => Promise<boolean>,
): Pick<GrpcWebOptions, 'fetch' | 'interceptors'> {
  let answer: Promise<boolean> | undefined;
  function doubtAfterFailure<Call extends { status: Promise<unknown> }>(call: Call): Call {
    call.status.catch(() => {
      answer = undefined;
    });
    return call;
  }
  return {
    async fetch(input, init) {
      answer ??= isOwn();
      if (!(await answer)) throw new Error('There is no driver service of this user.');
      return fetch(input, init);
    },
    interceptors: [
      {
        interceptUnary: (next, ...call) => doubtAfterFailure(next(...call)),
        interceptServerStreaming: (next, ...call) => doubtAfterFailure(next(...call)),
      },
    ],
  };
}
