/*
 * Asks whether to turn on the IOT driver and leaves both answers to the component that shows it,
 * holding no state itself.
 */
import { getStrings } from '../../../JSON';
import { Dialog, DialogCloseButton, DialogConfirmButton } from '../../../ui_kit';
import './lighting.css';

export interface IotRequiredDialogProps {
  /**
   * Called by the close button and also when the dialog is left by other means.
   */
  onClose: () => void;
  /**
   * Confirming calls only this, so the owner must also take the dialog away.
   */
  onTurnOnIot: () => void;
}

/** Some effects are drawn by the driver service: this offers to use it. */
export function IotRequiredDialog({ onClose, onTurnOnIot }: IotRequiredDialogProps) {
  const strings = getStrings();
  return (
    <Dialog className="iot-required" aria-labelledby="iot-required-title" dim={0.6} onLeave={onClose}>
      <DialogCloseButton aria-label="×" onClick={onClose}>
        ×
      </DialogCloseButton>
      <h2 id="iot-required-title">{strings.需要启用iot驱动}</h2>
      <p>{strings.此功能需要启用iot驱动后使用请点击下方按钮启用}</p>
      <DialogConfirmButton onClick={onTurnOnIot}>{strings.启用iot驱动 || '启用IOT驱动'}</DialogConfirmButton>
    </Dialog>
  );
}
