import { sleep } from '../../common';
import { type TextKey, textOf } from '../../JSON';
import type { CommandTarget } from '../commands/execute_ai_commands';
import type { AiRequest } from '../gen/aimsg';
import { chatAddress } from '../settings';
import { askChatService, longestReply, UnknownServer } from './ask_chat_service';
import {
  type AiChatMessage,
  aiChatHistoryKey,
  type ChatHistory,
  readHistory,
  removeHistory,
  writeHistory,
} from './chat_history';
import { type ReadReply, readReply, withoutAnyFences } from './read_reply';
import { runReplyCommands } from './run_reply_commands';

/** The reply that is arriving. */
export interface LiveReply {
  text: string;
  /** Its block of commands has begun. */
  hasCommands: boolean;
  isCommandPending: boolean;
}

export interface ConversationState extends ChatHistory {
  reply?: LiveReply;
  /** What the user is typing. */
  draft: string;
}

export interface ChatPartner {
  company: string;
  deviceName: string;
  deviceType: string;
  useProductionServer: boolean;
  /** Of whoever is signed in. */
  userId: number | undefined;
}

/** ms; the text grows smoothly, and leaves time for everything else */
const pauseBetweenLooks = 40;

const conversations = new Map<string, Conversation>();

/** The one talk of that user about that model: its keyboard may leave for a moment, and the views of the talk with it. */
export function conversationAbout(partner: ChatPartner): Conversation {
  // Whoever has left does not go on changing the lights.
  for (const other of conversations.values()) if (other.partner.userId !== partner.userId) other.stop();
  const key = keyOf(partner);
  let conversation = conversations.get(key);
  if (!conversation) conversations.set(key, (conversation = new Conversation(partner, key)));
  return conversation;
}

export const keyOf = ({ company, deviceName, useProductionServer, userId }: ChatPartner) =>
  aiChatHistoryKey(company, deviceName, useProductionServer, userId);

/** The talk about one model. It outlives the page's views of it, and goes on while nobody looks. */
export class Conversation {
  state: ConversationState;
  private readonly listeners = new Set<() => void>();
  private call: AbortController | undefined;

  constructor(
    readonly partner: ChatPartner,
    private readonly key: string,
  ) {
    this.state = { ...(readHistory(key) ?? { messages: [], sessionId: '' }), draft: '' };
  }

  readonly subscribe = (listener: () => void) => {
    this.listeners.add(listener);
    return () => void this.listeners.delete(listener);
  };

  write(draft: string): void {
    this.show({ draft });
  }

  /** Sends the draft. Ends when the reply does, however that ends. */
  async ask(target: Omit<CommandTarget, 'signal'>): Promise<void> {
    const { draft: message, reply } = this.state;
    if (reply || !message.trim()) return;
    // The service answers one question at a time.
    for (const conversation of conversations.values()) conversation.stop();
    const { company, deviceName, deviceType, useProductionServer } = this.partner;
    const call = new AbortController();
    this.call = call;
    this.add({ content: message, isUser: true });
    this.show({ draft: '', reply: { text: '', hasCommands: false, isCommandPending: false } });
    const question = {
      company,
      deviceName: `[${deviceName}|${deviceType}]`,
      message,
      sessionId: this.state.sessionId,
    };
    await this.listen(chatAddress(useProductionServer), question, { ...target, signal: call.signal });
  }

  /** Keeps what has arrived. The service is not told. */
  stop(): void {
    this.call?.abort();
  }

  startAnew(): void {
    if (this.state.reply) return;
    removeHistory(this.key);
    this.show({ messages: [], sessionId: '', draft: '' });
  }

  private async listen(address: string, question: AiRequest, target: CommandTarget): Promise<void> {
    let received = '';
    /** What is told in place of the commands. */
    let results: string | undefined;

    const show = (reply: ReadReply, isCommandPending: boolean) => {
      const hasCommands = reply.isBlockOpen || reply.command !== undefined;
      const text = setApart(reply.before, results, reply.after);
      this.show({ reply: { text, hasCommands, isCommandPending } });
    };
    const read = async (isComplete: boolean) => {
      const reply = readReply(received, isComplete);
      const { command } = reply;
      if (command === undefined || results !== undefined) return show(reply, reply.isBlockOpen);
      show(reply, true);
      const lines = await runReplyCommands(command, target);
      target.signal.throwIfAborted();
      results = lines;
      show(reply, false);
    };
    const receive = async () => {
      for await (const { message, sessionId } of askChatService(address, question, target.signal)) {
        received = (received + message).slice(0, longestReply);
        if (sessionId) this.state.sessionId = sessionId;
        if (received.length === longestReply) throw new EndlessReply();
      }
      return true;
    };

    try {
      const whole = receive();
      let isComplete = false;
      // A thousand pieces may come at once, and each drawing takes its time.
      for (let shown = 0; !isComplete; ) {
        isComplete = await Promise.race([whole, sleep(pauseBetweenLooks).then(() => false)]);
        if (received.length === shown && !isComplete) continue;
        shown = received.length;
        await read(isComplete);
      }
      if (!received.trim()) throw new Error('the answer is empty');
      this.endReply((text) => text);
    } catch (fault) {
      const failure = target.signal.aborted ? '' : textOf(reasonOf(fault));
      show(readReply(received, false), false);
      this.endReply((text) => [failure, withoutAnyFences(text)].filter(Boolean).join('\n'));
    }
  }

  /** Whatever ended it, what has arrived becomes one bubble. */
  private endReply(complete: (text: string) => string): void {
    const content = complete(this.state.reply?.text ?? '');
    this.show({ reply: undefined });
    if (content) this.add({ content, isUser: false });
  }

  private add(message: AiChatMessage): void {
    this.show({ messages: [...this.state.messages, message] });
    writeHistory(this.key, this.state);
  }

  private show(change: Partial<ConversationState>): void {
    this.state = { ...this.state, ...change };
    for (const listener of this.listeners) listener();
  }
}

class EndlessReply extends Error {}

function reasonOf(fault: unknown): TextKey {
  if (fault instanceof UnknownServer) return '当前版本没有配置服务器';
  return fault instanceof EndlessReply ? '回答过长只显示了开头' : '发送消息时出错';
}

/** The results stand in a paragraph of their own. */
const setApart = (before: string, results: string | undefined, after: string) =>
  (results ? [before.trimEnd(), results, after.trimStart()].join('\n\n') : before + after).trim();
