import {
  type ComponentProps,
  type FocusEvent,
  type KeyboardEvent,
  type MouseEvent,
  useLayoutEffect,
  useRef,
} from 'react';
import { createPortal } from 'react-dom';
import { pageZoom } from '../layout/page_zoom';
import './dialog.css';

export interface DialogProps extends ComponentProps<'div'> {
  /** How dark the page below becomes, from 0 to 1. */
  dim?: number;
  /** Called by Escape and by a click beside the panel. Without it only the dialog's own buttons close it. */
  onLeave?: () => void;
  /** It stays usable while the program is busy. */
  isAboveLock?: boolean;
}

/** A panel over the whole page. Every dialog stands on it and brings its own look. */
export function Dialog({ dim = 0.5, onLeave, isAboveLock, style, ...panel }: DialogProps) {
  /** None as long as only the second half of the double click that opened the dialog was heard. */
  const press = useRef<globalThis.MouseEvent>(null);
  useLayoutEffect(() => () => coverPage(press.current), []);
  const leaveByKey = ({ key, nativeEvent }: KeyboardEvent) =>
    key === 'Escape' && !nativeEvent.isComposing && onLeave?.();
  // Whoever marks a text or drags a thumb beyond the panel's edge lets go on the layer, and that is a click on it.
  const leaveByClick = ({ target, currentTarget }: MouseEvent) =>
    target === currentTarget && target === press.current?.target && onLeave?.();
  // At the end of the document: a page that slides in would otherwise carry the layer along.
  return createPortal(
    // biome-ignore lint/a11y/noStaticElementInteractions: Escape does the same
    <div
      className="kit-dialog-layer"
      data-above-lock={isAboveLock ? '' : undefined}
      style={{ background: `rgb(0 0 0 / ${dim})` }}
      onKeyDown={leaveByKey}
      onMouseDownCapture={({ nativeEvent }) => {
        if (nativeEvent.detail < 2 || press.current) press.current = nativeEvent;
      }}
      onClickCapture={(event) => {
        if (event.detail > 1 && !press.current) event.stopPropagation();
      }}
      onClick={leaveByClick}
    >
      <End onReach={(controls) => controls.at(-1)} />
      <div
        ref={takeFocus}
        role="dialog"
        aria-modal="true"
        tabIndex={-1}
        style={{ zoom: pageZoom(), ...style }}
        {...panel}
      />
      <End onReach={(controls) => controls[0]} />
    </div>,
    document.body,
  );
}

/** ms between the two presses of a double click */
const doubleClickTime = 500;

/** Whoever closes a dialog by a double click must not press what lies below it as well. */
function coverPage(lastPress: globalThis.MouseEvent | null) {
  const time = lastPress ? lastPress.timeStamp + doubleClickTime - performance.now() : 0;
  if (!lastPress || time <= 0) return;
  const cover = document.createElement('div');
  cover.className = 'kit-dialog-cover';
  Object.assign(cover.style, { left: `${lastPress.clientX}px`, top: `${lastPress.clientY}px` });
  document.body.append(cover);
  setTimeout(() => cover.remove(), time);
}

interface EndProps {
  /** Chooses among the panel's controls. */
  onReach: (controls: HTMLElement[]) => HTMLElement | undefined;
}

/** Leads Tab round in the panel: behind its last control lies the page, which must wait. */
function End({ onReach }: EndProps) {
  const goOn = ({ currentTarget }: FocusEvent) => {
    const panel = currentTarget.parentElement!.querySelector<HTMLElement>('[aria-modal]')!;
    const controls = [...panel.querySelectorAll<HTMLElement>('*')].filter(canTakeFocus);
    (onReach(controls) ?? panel).focus();
  };
  // biome-ignore lint/a11y/noStaticElementInteractions: it passes the focus on at once
  // biome-ignore lint/a11y/noNoninteractiveTabindex: as above
  return <div tabIndex={0} onFocus={goOn} />;
}

const canTakeFocus = (element: HTMLElement) =>
  element.tabIndex >= 0 &&
  !element.matches(':disabled') &&
  element.checkVisibility({ visibilityProperty: true });

/** Until the dialog closes: keys would press what lies below it, and Tab would find it last of all. */
function takeFocus(panel: HTMLElement | null) {
  const focusedBefore = document.activeElement;
  // A field of the dialog may have it already.
  if (!panel?.contains(focusedBefore)) panel?.focus();
  return () => {
    if (focusedBefore instanceof HTMLElement) focusedBefore.focus();
  };
}
