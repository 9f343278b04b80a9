/*
 * A dialog that asks for consent before the low-power mode is switched on; it changes no setting
 * itself.
 */
import { getStrings } from '../../../JSON';
import { Dialog, ModalCancelButton, ModalConfirmButton } from '../../../ui_kit';

/**
 * The owner holds the open state and must clear it in both callbacks, as the dialog never closes
 * itself. The cross, the cancel button and leaving the dialog all end in onClose.
 */
interface LowPowerModeConfirmProps {
  isOpen: boolean;
  onClose: () => void;
  onConfirm: () => void;
}

/** Asks first, since the keyboard goes dark in this mode. */
export function LowPowerModeConfirm({ isOpen, onClose, onConfirm }: LowPowerModeConfirmProps) {
  if (!isOpen) return null;
  const strings = getStrings();
  return (
    <Dialog className="low-power-card" aria-labelledby="low-power-title" onLeave={onClose}>
      <button type="button" className="low-power-close" aria-label={strings.取消} onClick={onClose}>
        ✕
      </button>
      <h2 id="low-power-title">{strings.低功耗模式}</h2>
      <p>{strings.低功耗模式提示文本}</p>
      <div className="low-power-buttons">
        <ModalCancelButton text={strings.取消} onClick={onClose} />
        <ModalConfirmButton text={strings.确认} onClick={onConfirm} />
      </div>
    </Dialog>
  );
}
