/*
 * Asks the user for a name in a modal panel and hands it to the caller. The kind of work chooses
 * the texts, the typed name lives in `NamePanel`, and the two buttons report through `onClose` and
 * `onSave`. Nothing is saved or closed here: the dialog stays until the caller takes `visible`
 * back, after saving too.
 */
import { type CSSProperties, useState } from 'react';
import { textOf } from '../../JSON';
import { ModalCancelButton, ModalConfirmButton } from '../buttons/button_kinds';
import { TextField } from '../inputs/text_field';
import { Dialog } from './dialog';

export type SavedWork = 'staticLightEffect' | 'dynamicLightEffect' | 'config' | 'fnConfig' | 'image' | 'gif';

export interface SaveToMyWorksDialogProps {
  type: SavedWork;
  visible?: boolean;
  /**
   * Called by the cancel button alone, not after `onSave`.
   */
  onClose?: () => void;
  /** receives the name exactly as typed, an empty one too */
  onSave?: (name: string) => void;
}

/**
 * Keys for `textOf`, not finished texts. `name` is the key of the name proposed at first. Each
 * `SavedWork` needs an entry, or the lookup in `NamePanel` no longer compiles.
 */
const textKeys = {
  staticLightEffect: { title: '保存静态灯效', label: '灯效名称', name: '新的灯效' },
  dynamicLightEffect: { title: '保存动态灯效', label: '灯效名称', name: '新的灯效' },
  config: { title: '保存配置', label: '配置名称', name: '新的配置' },
  fnConfig: { title: '保存Fn配置', label: '保存Fn配置', name: '新的Fn配置' },
  image: { title: '保存图片', label: '图片名称', name: '新的图片' },
  gif: { title: '保存动画', label: '动画名称', name: '新的动画' },
} as const;

/** Asks for a name before something is saved to the user's works. */
export function SaveToMyWorksDialog({ visible, ...rest }: SaveToMyWorksDialogProps) {
  // Its own component: the name starts anew whenever the dialog opens.
  return visible ? <NamePanel {...rest} /> : null;
}

function NamePanel({ type, onClose, onSave }: SaveToMyWorksDialogProps) {
  const keys = textKeys[type];
  // Read only when the panel is mounted, so a later change of `type` changes the title but keeps
  // the name.
  const [name, setName] = useState(textOf(keys.name));
  // No `onLeave` is given, so neither Escape nor a click beside the panel loses the typed name.
  // The field takes the focus and marks its whole text, so that typing replaces the proposed name
  // at once.
  return (
    <Dialog aria-label={textOf(keys.title)} style={panelStyle}>
      <div style={titleStyle}>{textOf(keys.title)}</div>
      <div style={labelStyle}>{textOf(keys.label)}</div>
      <div style={fieldStyle}>
        <TextField
          autoFocus
          aria-label={textOf(keys.label)}
          value={name}
          onFocus={(event) => event.currentTarget.select()}
          onChange={setName}
          style={inputStyle}
        />
      </div>
      <div style={buttonRowStyle}>
        <ModalCancelButton text={textOf('取消')} onClick={() => onClose?.()} />
        <ModalConfirmButton text={textOf('确定')} onClick={() => onSave?.(name)} />
      </div>
    </Dialog>
  );
}

/**
 * The parts inside are placed absolutely against this fixed size, so a change here moves them
 * apart: the field ends at 93 + 46 = 139 px, and buttons 36 px high begin at 236 - 30 - 36 = 170.
 */
const panelStyle: CSSProperties = {
  position: 'relative',
  width: '422px',
  height: '236px',
  background: '#606060',
  borderRadius: '12px',
};
const titleStyle: CSSProperties = {
  position: 'absolute',
  top: '14px',
  width: '100%',
  textAlign: 'center',
  fontSize: '16px',
  lineHeight: '22px',
  color: 'var(--color-background-white)',
};
/**
 * The left edge lines up with the field, which is centred and so begins at (422 - 361) / 2 = 30.5
 * px.
 */
const labelStyle: CSSProperties = {
  position: 'absolute',
  top: '61px',
  left: '30px',
  fontSize: '16px',
  color: 'var(--color-highlight-3)',
};
const fieldStyle: CSSProperties = {
  position: 'absolute',
  top: '93px',
  left: '50%',
  transform: 'translateX(-50%)',
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'center',
  width: '361px',
  height: '46px',
  background: '#F9F9F9',
  borderRadius: '12px',
};
/**
 * The field's box is the visible frame, so the input itself has no border, outline or ground.
 */
const inputStyle: CSSProperties = {
  width: '80%',
  border: 'none',
  outline: 'none',
  background: 'transparent',
  textAlign: 'center',
  fontSize: '16px',
  color: '#606060',
};
const buttonRowStyle: CSSProperties = {
  position: 'absolute',
  bottom: '30px',
  display: 'flex',
  justifyContent: 'center',
  gap: '50px',
  width: '100%',
};
