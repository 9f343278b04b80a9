import { Fragment, useRef } from 'react';
import { resolveValue, toast as toastList, useToaster } from 'react-hot-toast/headless';
import { type DirectToast, registerToastView, type ToastRequest, toastRequests } from '../../driver_link';
import { sentenceOf, textOf } from '../../JSON';
import { appStore } from '../../store';
import { isToastKind, ToastCard } from './toast_card';
import './toasts.css';

/** ms, as in the stylesheet */
const timeToFade = 200;
/** ms for each letter: a sentence that tells what to do takes longer than the two seconds of a short one. */
const timeToRead = 60;

type ToastOptions = Pick<NonNullable<DirectToast['options']>, 'autoClose' | 'closeOnClick' | 'draggable'>;

/** Shows what the rooms below ask for: requests by text key, and toasts with a text and options of their own. */
export function followToasts(): void {
  toastRequests.subscribe(({ type, message, detail, device }: ToastRequest) => {
    // Some messages come from servers, which promise nothing.
    const sentence = typeof message === 'string' ? textOf(message) : sentenceOf(message, '未知错误');
    const isElsewhere = device && device !== appStore.getCurrentDevice().deviceType;
    const name = isElsewhere && appStore.nameOfDevice(device);
    const text = (name ? `${name}: ` : '') + sentence + (detail ? ` (${textOf(detail)})` : '');
    // The message is the toast's name, so that equal ones never stand twice on the screen.
    show(type, text, appStore.toastOptions, name ? `${name} ${message}` : message);
  });
  // One that stays until it is closed says enough.
  registerToastView(({ type, message, options = appStore.toastOptions }) =>
    show(type, textOf(message), options, options.autoClose === false ? message : undefined),
  );
}

function show(type: ToastRequest['type'], text: string, options: ToastOptions, id?: string) {
  if (!isToastKind(type)) return;
  const { autoClose, closeOnClick, draggable } = options;
  const duration =
    autoClose === false ? Number.POSITIVE_INFINITY : Math.max(autoClose, text.length * timeToRead);
  toastList.custom(
    ({ id, visible }) => (
      <ToastCard
        type={type}
        text={text}
        visible={visible}
        closeOnClick={closeOnClick}
        draggable={draggable}
        onClose={() => toastList.dismiss(id)}
      />
    ),
    { id, duration, removeDelay: timeToFade },
  );
}

/**
 * The newest stands on top. None goes while the user points at them; one that comes up under a resting pointer, and
 * covers what he wants to click next, does.
 */
export function ToastContainer() {
  const { toasts, handlers } = useToaster();
  const isHeld = useRef(false);
  function hold(holds: boolean) {
    if (holds === isHeld.current) return;
    isHeld.current = holds;
    if (holds) handlers.startPause();
    else handlers.endPause();
  }
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only keeps the texts from going while they are read
    <div className="toasts" onMouseMove={() => hold(true)} onMouseLeave={() => hold(false)}>
      {toasts.map((toast) => (
        <Fragment key={toast.id}>{resolveValue(toast.message, toast)}</Fragment>
      ))}
    </div>
  );
}
