import { useId } from 'react';
import { appStore } from '../../store';
import { Dialog } from '../../ui_kit';
import './prompts.css';

export interface ConfirmDialogProps {
  title: string;
  content: string;
  confirmButtonText: string;
  cancelButtonText: string;
  onConfirm: () => void;
  onCancel: () => void;
  onClose: () => void;
  /** Called by Escape and by a click beside the panel. Without it only the buttons answer. */
  onLeave?: () => void;
}

/** One question over everything. With the driver service in use there is nothing to choose but to confirm. */
export function ConfirmDialog(props: ConfirmDialogProps) {
  const titleId = useId();
  const hasChoice = !appStore.isUseIotSDK;
  return (
    <Dialog
      className="confirm-panel"
      role="alertdialog"
      aria-labelledby={titleId}
      dim={0.8}
      onLeave={props.onLeave}
    >
      <header>
        <span className="confirm-mark" aria-hidden="true">
          !
        </span>
        <h2 id={titleId}>{props.title}</h2>
        {hasChoice && (
          <button type="button" className="close-mark" aria-label="×" onClick={() => props.onClose()}>
            <svg width="24" height="24" viewBox="0 0 24 24" aria-hidden="true">
              <path d="M6 6l12 12M18 6L6 18" stroke="currentColor" strokeWidth="2" strokeLinecap="round" />
            </svg>
          </button>
        )}
      </header>
      <p>{props.content}</p>
      <div className="confirm-buttons">
        {hasChoice && (
          <button type="button" className="prompt-button quiet" onClick={() => props.onCancel()}>
            {props.cancelButtonText}
          </button>
        )}
        <button type="button" className="prompt-button" onClick={() => props.onConfirm()}>
          {props.confirmButtonText}
        </button>
      </div>
    </Dialog>
  );
}
