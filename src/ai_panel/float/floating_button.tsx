/*
 * Draws the round button and the offer of help beside it. useFloatingPlace supplies the position
 * and tells a drag from a click, useOffer tells when the offer shows, and the parent owns whether
 * the panel is open. While it is open the button stays mounted but inert, and the offer is hidden.
 */
import { useLanguage } from '../../JSON';
import { type Place, useFloatingPlace } from './use_floating_place';
import { useOffer } from './use_offer';

interface FloatingButtonProps {
  room?: Place;
  isPanelOpen: boolean;
  onOpen: () => void;
}

export function FloatingButton({ room, isPanelOpen, onOpen }: FloatingButtonProps) {
  const { strings } = useLanguage();
  const { place, isInRoom, press, wasDragged } = useFloatingPlace(room);
  const { isOffered, setIsHovered } = useOffer();

  function open() {
    // A browser can send a click at the end of a drag as well. wasDragged() also clears its mark
    // as it answers, so ask it just once for a click.
    if (wasDragged()) return;
    // The button turns inert under the pointer, so the leave event may not come. Without this line
    // the offer could still count as hovered once the panel closes.
    setIsHovered(false);
    onOpen();
  }
  // The offer grows towards the middle of the window.
  const side = place && place.x * 2 <= window.innerWidth ? 'left' : 'right';
  // Without a place both offsets are undefined, and the position is left to the stylesheet. The
  // side is then 'right'; with a window of 1200 px, an x of 600 still gives 'left' and 601 gives
  // 'right'.
  return (
    <div id="floatAi" data-in-room={isInRoom} style={{ left: place?.x, top: place?.y }} inert={isPanelOpen}>
      <div className="ai-offer" data-shown={isOffered && !isPanelOpen} data-side={side}>
        {strings.要帮忙 || '要帮忙'}
      </div>
      <button
        type="button"
        className="ai-button"
        aria-label={strings.AI助手 || 'AI助手'}
        onMouseDown={press}
        onMouseEnter={() => setIsHovered(true)}
        onMouseLeave={() => setIsHovered(false)}
        onClick={open}
      >
        <span className="ai-emblem">{strings.AI || 'AI'}</span>
      </button>
    </div>
  );
}
