/*
 * Wraps native elements so that they carry the classes of the dialog style sheet, while every
 * other prop goes straight through.
 */
import type { ComponentProps } from 'react';
import './dialog_buttons.css';

/** The plain buttons of the community dialogs; `ModalConfirmButton` and its sister are the drawn ones. */

export function DialogButtonRow({ className, ...rest }: ComponentProps<'div'>) {
  return <div {...rest} className={joined('kit-dialog-row', className)} />;
}

export function DialogCancelButton({ className, ...rest }: ComponentProps<'button'>) {
  // The order matters: `type` stands before the spread, so a caller may ask for `submit`, while
  // `className` stands after it, so the caller's class is added to the kit's and does not replace
  // it.
  return (
    <button type="button" {...rest} className={joined('kit-dialog-button kit-dialog-cancel', className)} />
  );
}

export function DialogConfirmButton({ className, ...rest }: ComponentProps<'button'>) {
  return (
    <button type="button" {...rest} className={joined('kit-dialog-button kit-dialog-confirm', className)} />
  );
}

export function DialogCloseButton({ className, ...rest }: ComponentProps<'button'>) {
  return <button type="button" {...rest} className={joined('kit-dialog-close', className)} />;
}

function joined(own: string, added?: string) {
  return added ? `${own} ${added}` : own;
}
