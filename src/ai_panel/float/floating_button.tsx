import { useLanguage } from '../../JSON';
import { useFloatingPlace } from './use_floating_place';
import { useOffer } from './use_offer';

interface FloatingButtonProps {
  isPanelOpen: boolean;
  onOpen: () => void;
}

export function FloatingButton({ isPanelOpen, onOpen }: FloatingButtonProps) {
  const { strings } = useLanguage();
  const { place, press, wasDragged } = useFloatingPlace();
  const { isOffered, setIsHovered } = useOffer();

  function open() {
    if (wasDragged()) return;
    setIsHovered(false);
    onOpen();
  }
  // The offer grows towards the middle of the window.
  const side = place.x * 2 > window.innerWidth ? 'right' : 'left';
  return (
    <div id="floatAi" style={{ left: place.x, top: place.y }} inert={isPanelOpen}>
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
