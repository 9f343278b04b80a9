import { randomUUID } from 'node:crypto';
import type { IncomingMessage, RequestListener, ServerResponse } from 'node:http';
import type { Socket } from 'node:net';
import { setTimeout as wait } from 'node:timers/promises';
import {
  Code,
  ConnectError,
  createContextKey,
  createContextValues,
  type HandlerContext,
} from '@connectrpc/connect';
import { connectNodeAdapter } from '@connectrpc/connect-node';
import { type AiRequest, AiService } from '../gen/aimsg_pb';
import { answerWish } from './wishes';

/** A text is the next piece of the answer. One that ends badly is refused, loses its connection, or never ends. */
export type AnswerStep = string | { pause: number } | { end: 'refused' | 'lost' | 'never' };

export interface ChatService {
  /** The answers to the next questions, in this order. Without one the service thinks of its own. */
  nextAnswers: AnswerStep[][];
  /** What was asked, oldest first. */
  questions: AiRequest[];
  /** Questions that are being answered. */
  open: Set<AiRequest>;
  /** Answers the calls of the chat and leaves all others to the fallback. */
  listener(fallback: RequestListener): RequestListener;
}

const connection = createContextKey<Socket | undefined>(undefined);

export function createChatService(): ChatService {
  const service: ChatService = {
    nextAnswers: [],
    questions: [],
    open: new Set(),
    listener: (fallback) =>
      connectNodeAdapter({
        routes: (router) => router.service(AiService, { sendMsg }),
        fallback: (request, response) => fallback(request as IncomingMessage, response as ServerResponse),
        connect: false,
        grpc: false,
        acceptCompression: [],
        contextValues: (request) => createContextValues().set(connection, request.socket as Socket),
      }),
  };

  async function* sendMsg(question: AiRequest, { signal, values }: HandlerContext) {
    service.questions.push(question);
    service.open.add(question);
    signal.addEventListener('abort', () => service.open.delete(question));
    const sessionId = question.sessionId || randomUUID();
    for (const step of service.nextAnswers.shift() ?? asSpoken(answerWish(question.message))) {
      if (typeof step === 'string') yield { message: step, sessionId };
      else if ('pause' in step) await wait(step.pause, undefined, { signal });
      else if (step.end === 'refused') throw new ConnectError('no answer today', Code.Unavailable);
      else {
        if (step.end === 'lost') {
          // The pieces before have to leave first, or the browser asks again by itself.
          await wait(1000);
          values.get(connection)?.destroy();
        }
        await new Promise((_, end) => signal.addEventListener('abort', () => end(signal.reason)));
      }
    }
  }
  return service;
}

const timeOfWord = 40;

/** Word by word, as such services answer. */
function asSpoken(text: string): AnswerStep[] {
  const words = text.match(/\p{Script=Han}{1,2}|\s*[^\s\p{Script=Han}]+\s*/gu) ?? [];
  return words.flatMap((word) => [{ pause: timeOfWord }, word]);
}
