import { useState } from 'react';
import { getStrings } from '../../JSON';
import {
  Dialog,
  DialogButtonRow,
  DialogCloseButton,
  ModalCancelButton,
  ModalConfirmButton,
  SteadyInput,
} from '../../ui_kit';
import './share_dialog.css';

export type SharedWorkKind = 'config' | 'macro' | 'light' | 'screen';

export interface ShareDialogProps {
  show: boolean;
  type: SharedWorkKind;
  name: string;
  onCancel: () => void;
  /** The name as typed, where it may be changed; a description only when there is one. */
  onConfirm: (shared: { name?: string; description?: string }) => void;
  disableButtons?: boolean;
}

const texts = {
  config: { title: '分享配置', name: '配置名称', description: '配置描述', isEditable: false },
  macro: { title: '宏分享', name: '宏名称', description: '宏描述', isEditable: false },
  light: { title: '分享灯光', name: '灯光名称', description: '灯光描述', isEditable: true },
  screen: { title: '分享屏幕', name: '屏幕名称', description: '屏幕描述', isEditable: true },
} as const;

/** Asks under which name a work goes to the community. Whoever opened it closes it. */
export function ShareDialog({ show, ...props }: ShareDialogProps) {
  // Its own component: what was typed is gone with it.
  return show ? <SharePanel {...props} /> : null;
}

function SharePanel({ type, name, onCancel, onConfirm, disableButtons }: Omit<ShareDialogProps, 'show'>) {
  const strings: Record<string, string | undefined> = getStrings();
  const textOf = (key: string) => strings[key] || key;
  const { title, name: nameLabel, description: descriptionLabel, isEditable } = texts[type];
  const [newName, setNewName] = useState(name);
  const [description, setDescription] = useState('');
  return (
    <Dialog className="share-dialog" aria-label={textOf(title)}>
      <DialogCloseButton aria-label={textOf('取消')} onClick={onCancel}>
        ×
      </DialogCloseButton>
      <h2>{textOf(title)}</h2>
      {isEditable ? (
        // biome-ignore lint/a11y/noLabelWithoutControl: the field is in it
        <label>
          {textOf(nameLabel)}
          <SteadyInput value={newName} onChange={(event) => setNewName(event.target.value)} />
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
        <textarea value={description} onChange={(event) => setDescription(event.target.value)} />
      </label>
      <DialogButtonRow>
        <ModalCancelButton text={textOf('取消')} disabled={disableButtons} onClick={onCancel} />
        <ModalConfirmButton
          text={textOf('确认')}
          disabled={disableButtons}
          onClick={() =>
            onConfirm({ ...(isEditable && { name: newName }), ...(description && { description }) })
          }
        />
      </DialogButtonRow>
    </Dialog>
  );
}
