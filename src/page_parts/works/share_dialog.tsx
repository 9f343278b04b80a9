import { useEffect, useRef, useState } from 'react';
import { textOf } from '../../JSON';
import {
  Dialog,
  DialogButtonRow,
  DialogCloseButton,
  ModalCancelButton,
  ModalConfirmButton,
  TextArea,
  TextField,
} from '../../ui_kit';
import { OfOneAccount } from '../of_one_account';
import './share_dialog.css';

export type SharedWorkKind = 'config' | 'macro' | 'light' | 'screen';

export interface ShareDialogProps {
  show: boolean;
  type: SharedWorkKind;
  name: string;
  onCancel: () => void;
  /**
   * Gets the name as typed, where it may be changed, and a description only when there is one. The dialog closes when
   * this gives true; until then the user keeps what he has typed.
   */
  onConfirm: (shared: { name?: string; description?: string }) => Promise<boolean>;
  disableButtons?: boolean;
}

const texts = {
  config: { title: '分享配置', name: '配置名称', description: '配置描述', isEditable: false },
  macro: { title: '宏分享', name: '宏名称', description: '宏描述', isEditable: false },
  light: { title: '分享灯光', name: '灯光名称', description: '灯光描述', isEditable: true },
  screen: { title: '分享屏幕', name: '屏幕名称', description: '屏幕描述', isEditable: true },
} as const;

/** Asks under which name a work goes to the community. */
export function ShareDialog({ show, ...props }: ShareDialogProps) {
  // Its own component: what was typed is gone with it.
  if (!show) return null;
  return (
    <OfOneAccount>
      <SharePanel {...props} />
    </OfOneAccount>
  );
}

function SharePanel({ type, name, onCancel, onConfirm, disableButtons }: Omit<ShareDialogProps, 'show'>) {
  const { title, name: nameLabel, description: descriptionLabel, isEditable } = texts[type];
  const [newName, setNewName] = useState(name);
  const [description, setDescription] = useState('');
  const [isSharing, setSharing] = useState(false);
  const isShown = useRef(true);
  useEffect(() => {
    isShown.current = true;
    return () => {
      isShown.current = false;
    };
  }, []);

  async function confirm() {
    setSharing(true);
    const isShared = await onConfirm({
      ...(isEditable && { name: newName }),
      ...(description && { description }),
    });
    setSharing(false);
    // The next one may be open by now.
    if (isShared && isShown.current) onCancel();
  }
  const isDisabled = disableButtons || isSharing;
  return (
    <Dialog className="share-dialog" aria-label={textOf(title)}>
      <DialogCloseButton aria-label={textOf('取消')} onClick={onCancel}>
        ×
      </DialogCloseButton>
      <h2>{textOf(title)}</h2>
      {isEditable ? (
        <label>
          {textOf(nameLabel)}
          <TextField value={newName} onChange={setNewName} />
        </label>
      ) : (
        <>
          <span>{textOf(nameLabel)}</span>
          <strong>{name}</strong>
        </>
      )}
      <hr />
      <label>
        {textOf(descriptionLabel)}
        <TextArea value={description} onChange={setDescription} />
      </label>
      <DialogButtonRow>
        <ModalCancelButton text={textOf('取消')} disabled={isDisabled} onClick={onCancel} />
        <ModalConfirmButton
          text={textOf(isSharing ? '请稍候' : '确认')}
          disabled={isDisabled}
          onClick={() => void confirm()}
        />
      </DialogButtonRow>
    </Dialog>
  );
}
