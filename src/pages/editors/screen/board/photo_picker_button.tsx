/*
 * Opens the browser's file dialog from an icon button: the click is passed on to a hidden file
 * input, and the chosen file goes to `onChange`.
 */
import { useRef } from 'react';
import { PlainSpecialKeyIconCell } from '../../../../ui_kit';

interface PhotoPickerButtonProps {
  /**
   * Called at each click, before the dialog opens, even if no file is chosen then.
   */
  onOpen: () => void;
  onChange: (file: File) => void;
}

/** Lets the user choose a picture from his files. */
export function PhotoPickerButton({ onOpen, onChange }: PhotoPickerButtonProps) {
  const chooser = useRef<HTMLInputElement>(null);
  return (
    <>
      <PlainSpecialKeyIconCell
        type="选择照片"
        page="screen"
        alwaysShowText
        onClick={() => {
          onOpen();
          chooser.current!.click();
        }}
      />
      <input
        ref={chooser}
        type="file"
        accept="image/*"
        hidden
        onChange={({ target }) => {
          // `file` is undefined for a missing or empty list.
          const [file] = target.files ?? [];
          if (file) onChange(file);
          // The same file can be chosen again.
          target.value = '';
        }}
      />
    </>
  );
}
