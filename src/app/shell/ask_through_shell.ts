import type { HttpAnswer, HttpRequest } from '../../cloud';
import { fromBase64, toBase64 } from '../../common';
import type { DesktopShell } from './desktop_shell';

/** Only text passes between page and shell, so bytes go in base 64. Of the progress nothing is heard. */
export async function askThroughShell(
  { askCloud }: Pick<DesktopShell, 'askCloud'>,
  { body, headers, onProgress: _, signal: __, ...request }: HttpRequest,
): Promise<HttpAnswer> {
  // A form gets its form and the header that tells it from the browser.
  const encoded = body === undefined ? undefined : new Response(body);
  const type = encoded?.headers.get('Content-Type');
  const answer = await askCloud({
    ...request,
    headers: { ...(type && { 'Content-Type': type }), ...headers },
    ...(encoded && { body: toBase64(new Uint8Array(await encoded.arrayBuffer())) }),
  });
  return { status: answer.status, body: fromBase64(answer.body) };
}
