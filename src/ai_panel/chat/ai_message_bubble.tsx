import { memo } from 'react';
import { useLanguage } from '../../JSON';
import type { AiChatMessage } from './chat_history';

export interface AiMessageBubbleProps {
  msg: AiChatMessage;
  /** Nothing has arrived yet. */
  openAnimation?: boolean;
  /** The text is whole: nothing more comes. */
  isMesssageEnd?: boolean;
  /** The reply has commands … */
  isKeyLight?: boolean;
  /** … and they are not done yet. */
  fnkey_numberisBig?: boolean;
}

export const AiMessageBubble = memo(function AiMessageBubble(props: AiMessageBubbleProps) {
  const { msg, openAnimation, isMesssageEnd, isKeyLight, fnkey_numberisBig } = props;
  const { strings } = useLanguage();
  // The dots behind it move.
  const working = (strings.正在执行 || '正在执行').replace(/[.…]+$/, '');
  if (msg.isUser) return <p className="ai-bubble ai-bubble-user">{msg.content}</p>;
  return (
    <div className="ai-answer">
      <span className="ai-emblem" aria-hidden="true">
        {strings.AI || 'AI'}
      </span>
      <p className="ai-bubble">
        {!openAnimation && msg.content}
        {isKeyLight && fnkey_numberisBig && <span className="ai-working">{working}</span>}
        {(openAnimation || !isMesssageEnd) && <span className="ai-ellipsis" aria-hidden="true" />}
      </p>
    </div>
  );
});
