export interface AiChatMessage {
  content: string;
  isUser: boolean;
}

export interface ChatHistory {
  messages: AiChatMessage[];
  sessionId: string;
}

/** One talk for each model of a brand, and for each user of the page. */
export const aiChatHistoryKey = (
  company: string,
  deviceName: string,
  useProductionServer: boolean,
  userId?: number,
): string =>
  JSON.stringify(
    [company, deviceName, useProductionServer, ...(userId === undefined ? [] : [userId])].join(','),
  );

/** A record that does not fit is removed: it would break the panel at every opening. */
export function readHistory(key: string): ChatHistory | undefined {
  try {
    const record: unknown = JSON.parse(sessionStorage.getItem(key) ?? 'null');
    if (isHistory(record)) return record;
  } catch {
    // Not even JSON.
  }
  removeHistory(key);
  return undefined;
}

/** A full storage must not end the talk. */
export function writeHistory(key: string, { messages, sessionId }: ChatHistory): void {
  try {
    sessionStorage.setItem(key, JSON.stringify({ messages, sessionId }));
  } catch {
    // What is shown stays; it only will not outlive the page.
  }
}

export function removeHistory(key: string): void {
  sessionStorage.removeItem(key);
}

function isHistory(record: unknown): record is ChatHistory {
  const { messages, sessionId } = (record ?? {}) as Partial<ChatHistory>;
  return typeof sessionId === 'string' && Array.isArray(messages) && messages.every(isMessage);
}

const isMessage = (message: Partial<AiChatMessage> | null) =>
  typeof message?.content === 'string' && typeof message.isUser === 'boolean';
