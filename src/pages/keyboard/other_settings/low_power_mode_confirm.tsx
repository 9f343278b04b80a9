import { createPortal } from 'react-dom';
import { getStrings } from '../../../JSON';
import { ModalCancelButton, ModalConfirmButton } from '../../../ui_kit';

interface LowPowerModeConfirmProps {
  isOpen: boolean;
  onClose: () => void;
  onConfirm: () => void;
}

/** Asks first, since the keyboard goes dark in this mode. */
export function LowPowerModeConfirm({ isOpen, onClose, onConfirm }: LowPowerModeConfirmProps) {
  if (!isOpen) return null;
  const strings = getStrings();
  return createPortal(
    <div className="low-power-layer">
      <div className="low-power-card" role="dialog" aria-modal="true" aria-labelledby="low-power-title">
        <button type="button" className="low-power-close" aria-label={strings.取消} onClick={onClose}>
          ✕
        </button>
        <h2 id="low-power-title">{strings.低功耗模式}</h2>
        <p>{strings.低功耗模式提示文本}</p>
        <div className="low-power-buttons">
          <ModalCancelButton text={strings.取消} onClick={onClose} />
          <ModalConfirmButton text={strings.确认} onClick={onConfirm} />
        </div>
      </div>
    </div>,
    document.body,
  );
}
