/*
 * Draws the talk with the assistant and turns typing, Enter and the buttons into calls on a
 * conversation. Messages, draft and the arriving reply live in that conversation, so they outlast
 * this component. Whether a reply is present decides the rest: it disables the field and the
 * button for a new talk, and swaps sending for stopping.
 */
import { type KeyboardEvent, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { reportFault } from '../../common';
import { useLanguage } from '../../JSON';
import { appStore } from '../../store';
import { addLettersOf, ScrollContainer, TextArea } from '../../ui_kit';
import { AiMessageBubble } from './ai_message_bubble';
import { type ChatPartner, conversationAbout } from './conversation';
import { detectMessageLanguage } from './detect_message_language';
import { useBottomInView } from './use_bottom_in_view';
import './chat.css';

export interface AiChatProps extends ChatPartner {
  /** False while the panel slides: that ends the reply. */
  stopAI: boolean;
  /**
   * Handed to `talk.ask` with each question, and from there to what runs the commands of the
   * reply.
   */
  isBusy: () => boolean;
}

/** The talk with the assistant about one model; another model needs another one. */
export function AiChat({ stopAI, isBusy, ...partner }: AiChatProps) {
  const { strings, loadLanguage } = useLanguage();
  // Chosen once, at mounting: partner props that change later reach only the placeholder. Mounting
  // again for the same user and model finds the same conversation, draft included.
  const [talk] = useState(() => conversationAbout(partner));
  // Comparing by identity is enough here, because the conversation puts a new object in `state`
  // for each change it shows.
  const { messages, reply, draft } = useSyncExternalStore(talk.subscribe, () => talk.state);
  const box = useRef<HTMLDivElement>(null);
  const field = useRef<HTMLTextAreaElement>(null);
  // While a reply grows, its text is what changes; afterwards it is the list of messages. `??`
  // keeps the empty text of a reply that has just begun, where `||` would pass on to the messages.
  const { list, onScroll, follow } = useBottomInView(reply?.text ?? messages);
  const isAnswering = reply !== undefined;

  // Runs at mounting too; stopping a talk that has no call, or a finished one, changes nothing.
  useEffect(() => {
    if (!stopAI) talk.stop();
  }, [stopAI, talk]);

  // A disabled field loses the focus, and with it the panel its keys. The field gets it back, unless the reader has
  // marked a text or is somewhere else.
  useEffect(() => {
    const { activeElement } = document;
    // The box holds the focus while the field is disabled, so the check below can tell whether the
    // reader has stayed in the chat.
    if (isAnswering) box.current?.focus({ preventScroll: true });
    else if (box.current?.contains(activeElement) && getSelection()?.isCollapsed)
      field.current?.focus({ preventScroll: true });
  }, [isAnswering]);

  /** The answer needs the letters of the question's language, and the user will perhaps want its texts. */
  async function prepareLanguage() {
    // `draft` belongs to the render that made this function, so the question is still here after
    // `talk.ask` has emptied the state.
    const language = await detectMessageLanguage(draft);
    await Promise.all([addLettersOf(language), loadLanguage(language)]);
  }
  // Runs beside the talk: the question does not wait for it, and a failure is reported without
  // ending the reply.
  const loadTexts = () => void prepareLanguage().catch(reportFault);

  // A blank draft gets this far by Enter or by click; `talk.ask` turns it down, as it does while a
  // reply is arriving.
  function send() {
    loadTexts();
    follow();
    // The device key is read at sending and stays the same for the whole reply.
    void talk.ask({ deviceKey: appStore.getCurrentDeviceIdAddr(), isBusy });
  }
  function sendByKey(event: KeyboardEvent) {
    // An input method ends its word with the same key.
    if (event.key !== 'Enter' || event.shiftKey || event.nativeEvent.isComposing) return;
    // Otherwise Enter would also put a line break into the field; with Shift it has returned above
    // and does just that.
    event.preventDefault();
    send();
  }
  // The abort only asks for the end: the conversation's loop notices it, clears `reply` and keeps
  // what has arrived as a message.
  function stop() {
    loadTexts();
    talk.stop();
  }
  function startAnew() {
    // Without messages the draft stays; otherwise it goes together with the messages and the
    // session.
    if (messages.length === 0) return;
    talk.startAnew();
    field.current?.focus({ preventScroll: true });
  }

  // Each key serves as its own text when the table has no entry or an empty one, so the sentence
  // around the company stays whole.
  const placeholder = `${strings.给 || '给'} ${partner.company} ${strings.品牌设备AI助手发送消息 || '品牌设备AI助手发送消息'}`;
  return (
    <div ref={box} className="ai-chat" tabIndex={-1}>
      <ScrollContainer ref={list} className="ai-messages" role="log" onScroll={onScroll}>
        {messages.length === 0 && (
          <div className="ai-welcome">
            <span className="ai-emblem" aria-hidden="true">
              {strings.AI || 'AI'}
            </span>
            {strings.要帮忙 || '要帮忙'}
          </div>
        )}
        {messages.map((message, index) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: messages are only ever added
          <AiMessageBubble key={index} msg={message} isMesssageEnd />
        ))}
        {reply && (
          <AiMessageBubble
            msg={{ content: reply.text, isUser: false }}
            openAnimation={!reply.text && !reply.hasCommands}
            isMesssageEnd={false}
            isKeyLight={reply.hasCommands}
            fnkey_numberisBig={reply.isCommandPending}
          />
        )}
      </ScrollContainer>
      <div className="ai-composer">
        <button type="button" className="ai-new-talk" disabled={isAnswering} onClick={startAnew}>
          {strings.开启新对话 || '开启新对话'}
        </button>
        <div className="ai-input" data-disabled={isAnswering}>
          <TextArea
            ref={field}
            rows={1}
            value={draft}
            placeholder={placeholder}
            aria-label={placeholder}
            disabled={isAnswering}
            onChange={(text) => talk.write(text)}
            onKeyDown={sendByKey}
          />
          {isAnswering ? (
            <button type="button" aria-label={strings.停止 || '停止'} onClick={stop}>
              <svg width="20" height="20" viewBox="0 0 24 24" aria-hidden="true">
                <rect x="6" y="6" width="12" height="12" rx="2.5" />
              </svg>
            </button>
          ) : (
            <button
              type="button"
              aria-label={strings.提交 || '提交'}
              data-idle={!draft.trim()}
              onClick={send}
            >
              <svg width="20" height="20" viewBox="0 0 24 24" aria-hidden="true">
                <path d="M12 19V5M6 11l6-6l6 6" />
              </svg>
            </button>
          )}
        </div>
        <small>
          {strings.内容由AI生成无法确保真实准确仅供参考 || '内容由AI生成无法确保真实准确仅供参考'}
        </small>
      </div>
    </div>
  );
}
