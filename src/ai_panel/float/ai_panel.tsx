/*
 * Draws the assistant as a dialog over the page: a rail with two tabs beside a stage that holds
 * the chat and the tools. It is put on the document body through a portal, yet its React events
 * still travel to its React parents. usePanes decides which pane is in sight, while the chosen tab
 * of the tools is kept here, so that closing can put both back. Neither switching nor closing
 * unmounts a pane: what is out of sight is only inert, and a running chat keeps its state.
 */
import { type KeyboardEvent, useEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { type TextKey, useLanguage } from '../../JSON';
import { WebFooter } from '../../ui_kit';
import { AiChat } from '../chat/ai_chat';
import { type ChatPartner, keyOf } from '../chat/conversation';
import { aiToolCatalogue } from '../tools/ai_tool_catalogue';
import { AiToolsPane } from '../tools/ai_tools_pane';
import { KeyWave } from './key_wave';
import { type Pane, usePanes } from './use_panes';

interface AiPanelProps extends ChatPartner {
  isBusy: () => boolean;
  isOpen: boolean;
  onClose: () => void;
}

/**
 * The text serves twice: as the key into the strings of the language, and as the label where that
 * language has no entry.
 */
const tabs: { pane: Pane; text: TextKey; icon: string }[] = [
  {
    pane: 'chat',
    text: 'AI助手',
    icon: 'M5 5h14a2 2 0 0 1 2 2v8a2 2 0 0 1-2 2h-7l-5 4v-4H5a2 2 0 0 1-2-2V7a2 2 0 0 1 2-2z',
  },
  { pane: 'tools', text: 'AI工具', icon: 'M4 4h6v6H4zM14 4h6v6h-6zM4 14h6v6H4zM14 14h6v6h-6z' },
];

/**
 * The catalogue is a fixed list that is not empty, hence the assertion. With the present rows this
 * is 'AI聊天'.
 */
const firstTab = aiToolCatalogue[0]!.title;

/** Covers the page. Closed, it is out of sight and out of reach, and goes on. */
export function AiPanel({ isOpen, onClose, isBusy, ...partner }: AiPanelProps) {
  const { strings } = useLanguage();
  const { pane, isSliding, slideTo, reset, placeOf } = usePanes();
  // Held here and not in AiToolsPane, because close() has to set it back.
  const [toolTab, setToolTab] = useState<TextKey>(firstTab);
  const panel = useRef<HTMLDivElement>(null);

  // The panel stays mounted after closing, so its state would otherwise greet the user at the next
  // opening. reset() also ends a slide that is under way, together with its timer, and brings back
  // the chat, which the focus on opening relies on.
  function close() {
    reset();
    setToolTab(firstTab);
    onClose();
  }
  // Serves both keydown and keyup, so that neither half of a key press gets past the panel. Only
  // keydown closes, else one press of Escape would count twice.
  function takeKey(event: KeyboardEvent) {
    // The page below has keys of its own.
    event.stopPropagation();
    // While an input method is composing, Escape belongs to it and drops the unfinished word.
    // Without this check the same key would close the panel in the middle of typing Chinese.
    if (event.type === 'keydown' && event.key === 'Escape' && !event.nativeEvent.isComposing) close();
  }
  // Runs after the commit, when inert is already gone from the panel; an inert text field could
  // not take the focus. preventScroll keeps the browser from scrolling the field into view. If
  // there is no text field, nothing happens.
  useEffect(() => {
    if (isOpen) panel.current?.querySelector('textarea')?.focus({ preventScroll: true });
  }, [isOpen]);

  return createPortal(
    <div
      ref={panel}
      className="ai-panel"
      data-open={isOpen}
      data-above-lock=""
      inert={!isOpen}
      role="dialog"
      aria-label={strings.AI助手 || 'AI助手'}
      aria-modal={isOpen}
      onKeyDown={takeKey}
      onKeyUp={takeKey}
    >
      <aside>
        <button type="button" className="ai-back" aria-label={strings.退出 || '退出'} onClick={close}>
          <svg width="24" height="24" viewBox="0 0 24 24" aria-hidden="true">
            <path d="M20 12H5M11 6l-6 6l6 6" />
          </svg>
        </button>
        <div role="tablist" aria-orientation="vertical">
          {tabs.map(({ pane: own, text, icon }) => (
            <button
              key={own}
              type="button"
              role="tab"
              aria-selected={own === pane}
              onClick={() => slideTo(own)}
            >
              <svg width="20" height="20" viewBox="0 0 24 24" aria-hidden="true">
                <path d={icon} />
              </svg>
              {strings[text] || text}
            </button>
          ))}
        </div>
        <KeyWave />
      </aside>
      <div className="ai-stage">
        <div className="ai-panes">
          <section data-place={placeOf('chat')} inert={pane !== 'chat'}>
            <h2>{strings.AI助手快来试试吧 || 'AI助手快来试试吧'}</h2>
            <AiChat key={keyOf(partner)} {...partner} isBusy={isBusy} stopAI={!isSliding} />
          </section>
          <section data-place={placeOf('tools')} inert={pane !== 'tools'}>
            <h2>{strings.AI实用工具 || 'AI实用工具'}</h2>
            <AiToolsPane txtjson={aiToolCatalogue} aitabShow={toolTab} AiTabChange={setToolTab} />
          </section>
        </div>
        <WebFooter />
      </div>
    </div>,
    document.body,
  );
}
