import { createServer, type IncomingMessage, type ServerResponse } from 'node:http';
import type { AddressInfo } from 'node:net';
import { type ChatService, createChatService } from './chat/chat_service';

export interface Answer {
  status: number;
  body: string | Uint8Array;
  /** A cookie for the browser to keep. */
  cookie?: string;
}

/** Answers the calls below one path; nothing for a call that it does not know. */
export type CallFamily = (
  path: string,
  body: Uint8Array,
  cookies: string,
) => Answer | undefined | Promise<Answer | undefined>;

export const inEnvelope = (data: unknown): Answer => json({ code: 0, err_message: '', data });
export const refusal = (code: number, err_message: string): Answer => json({ code, err_message });

export const json = (value: object): Answer => ({ status: 200, body: JSON.stringify(value) });

/** A small cloud for tests and for trying things out. Only this computer reaches it. */
export async function startServer(
  families: readonly CallFamily[],
  port = 0,
  chat: ChatService = createChatService(),
) {
  const handleCall = chat.listener((request, response) => {
    answer(families, request, response).catch(() => response.destroy());
  });
  const server = createServer((request, response) => {
    if (admit(request, response)) handleCall(request, response);
  });
  await new Promise<void>((resolve, reject) => {
    server.once('error', reject);
    server.listen(port, '127.0.0.1', resolve);
  });
  return {
    port: (server.address() as AddressInfo).port,
    stop: () =>
      new Promise<void>((resolve) => {
        server.close(() => resolve());
        server.closeAllConnections();
      }),
  };
}

/** Pages ask from an address of their own, and browsers first ask whether they may, and may send cookies. */
function admit({ method, headers }: IncomingMessage, response: ServerResponse): boolean {
  const allowed = {
    'Allow-Origin': headers.origin,
    'Allow-Headers': headers['access-control-request-headers'],
    'Allow-Credentials': 'true',
    'Expose-Headers': '*',
  };
  for (const [subject, value = '*'] of Object.entries(allowed))
    response.setHeader(`Access-Control-${subject}`, value);
  if (method !== 'OPTIONS') return true;
  response.writeHead(204).end();
  return false;
}

async function answer(families: readonly CallFamily[], request: IncomingMessage, response: ServerResponse) {
  const pieces: Buffer[] = [];
  for await (const piece of request) pieces.push(piece);
  const { cookie = '' } = request.headers;
  const { pathname } = new URL(request.url ?? '/', 'http://localhost');
  for (const family of families) {
    const known = await family(pathname, Buffer.concat(pieces), cookie);
    if (!known) continue;
    if (known.cookie) response.setHeader('Set-Cookie', known.cookie);
    response.writeHead(known.status, { 'Content-Length': Buffer.byteLength(known.body) }).end(known.body);
    return;
  }
  response.writeHead(404).end();
}
