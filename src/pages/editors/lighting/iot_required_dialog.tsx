import type { MouseEvent } from 'react';
import { getStrings } from '../../../JSON';
import { DialogCloseButton, DialogConfirmButton } from '../../../ui_kit';
import './lighting.css';

export interface IotRequiredDialogProps {
  onClose: () => void;
  onTurnOnIot: () => void;
}

const open = (dialog: HTMLDialogElement | null) => dialog?.showModal();

/** Some effects are drawn by the driver service: this offers to use it. */
export function IotRequiredDialog({ onClose, onTurnOnIot }: IotRequiredDialogProps) {
  const strings = getStrings();
  // Its panel fills the dialog, so a press on the dialog itself is one beside the panel.
  const closeFromOutside = ({ target, currentTarget }: MouseEvent) => {
    if (target === currentTarget) onClose();
  };
  return (
    // biome-ignore lint/a11y/useKeyWithClickEvents: Escape closes a dialog by itself
    <dialog ref={open} className="iot-required" onClose={onClose} onClick={closeFromOutside}>
      <div className="iot-required-panel">
        <DialogCloseButton aria-label="×" onClick={onClose}>
          ×
        </DialogCloseButton>
        <h2>{strings.需要启用iot驱动}</h2>
        <p>{strings.此功能需要启用iot驱动后使用请点击下方按钮启用}</p>
        <DialogConfirmButton onClick={onTurnOnIot}>
          {strings.启用iot驱动 || '启用IOT驱动'}
        </DialogConfirmButton>
      </div>
    </dialog>
  );
}
