/*
 * Shows a message to confirm or cancel; without onCancel there is a confirm button alone, and
 * leaving the dialog counts as confirming.
 */
import type { KeyboardEvent } from 'react';
import { getStrings } from '../../../../JSON';
import { Dialog, ModalCancelButton, ModalConfirmButton, TextLabel } from '../../../../ui_kit';
import './recoil.css';

interface GunDialogProps {
  message: string;
  onConfirm: () => void;
  /** Without it there is nothing to decide. */
  onCancel?: () => void;
}

export function GunDialog({ message, onConfirm, onCancel }: GunDialogProps) {
  const strings = getStrings();
  // Enter counts only when the dialog itself has the focus. On a focused button it also clicks
  // that button, so confirming here too would confirm a cancel.
  const confirmByKey = ({ key, target, currentTarget }: KeyboardEvent) =>
    key === 'Enter' && target === currentTarget && onConfirm();
  return (
    <Dialog className="gun-dialog" onLeave={onCancel ?? onConfirm} onKeyDown={confirmByKey}>
      <div dir="auto">
        <TextLabel type="小标题" text={strings.提示} />
        <p>{message}</p>
      </div>
      <div className="gun-dialog-buttons">
        {onCancel && <ModalCancelButton text={strings.取消} onClick={onCancel} />}
        <ModalConfirmButton text={strings.确定} onClick={onConfirm} />
      </div>
    </Dialog>
  );
}
