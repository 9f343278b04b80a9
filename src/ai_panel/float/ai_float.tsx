import { memo, useState } from 'react';
import type { ChatPartner } from '../chat/conversation';
import { AiPanel } from './ai_panel';
import { FaultBoundary } from './fault_boundary';
import { FloatingButton } from './floating_button';
import './float.css';
import type { Place } from './use_floating_place';

export interface AiFloatProps extends ChatPartner {
  /** Whether a change of the lights has to wait. */
  isBusy: () => boolean;
  /** The middle of a free room of the page, where the button waits until the user drags it elsewhere. */
  room?: Place;
}

/** The assistant: a button that floats over the page, and the panel that it opens. */
export const AiFloat = memo(function AiFloat({ room, ...props }: AiFloatProps) {
  // Once opened it stays: a reply goes on while the user looks at his keyboard.
  const [panel, setPanel] = useState<'unused' | 'open' | 'closed'>('unused');
  const isOpen = panel === 'open';
  return (
    <>
      <FloatingButton room={room} isPanelOpen={isOpen} onOpen={() => setPanel('open')} />
      {panel !== 'unused' && (
        <FaultBoundary onFault={() => setPanel('unused')}>
          <AiPanel {...props} isOpen={isOpen} onClose={() => setPanel('closed')} />
        </FaultBoundary>
      )}
    </>
  );
});
