/*
 * Lets an HTTP client call the methods of the given Control by name and answers in JSON: 200 with
 * the result, 400 with the message of an error, 403 or 404 before an operation is called.
 */
import type { IncomingMessage, ServerResponse } from 'node:http';
import { text } from 'node:stream/consumers';
import { Control } from './control';

export const CONTROL_PATH = '/control/';

/** Answers POST /control/OPERATION with the operation's arguments as a JSON list. */
export async function answerControl(request: IncomingMessage, response: ServerResponse, control: Control) {
  const answer = (status: number, value: unknown) =>
    response.writeHead(status, { 'Content-Type': 'application/json' }).end(JSON.stringify(value ?? null));
  try {
    const name = request.url!.slice(CONTROL_PATH.length);
    if (request.headers.origin !== undefined) return answer(403, 'Websites have no business here');
    // Inherited names such as toString are not own names of the prototype, so they get 404 too.
    if (!Object.getOwnPropertyNames(Control.prototype).includes(name) || name === 'constructor')
      return answer(404, `There is no operation ${name}`);
    const operation = control[name as keyof Control] as (...args: unknown[]) => unknown;
    return answer(200, await operation.apply(control, JSON.parse(await text(request))));
  } catch (error) {
    return answer(400, error instanceof Error ? error.message : String(error));
  }
}
