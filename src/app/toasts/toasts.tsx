import { Fragment, useEffect, useRef } from 'react';
import { resolveValue, toast as toastList, useToaster } from 'react-hot-toast/headless';
import { type DirectToast, registerToastView, type ToastRequest, toastRequests } from '../../driver_link';
import { sentenceOf, textOf } from '../../JSON';
import { appStore } from '../../store';
import { isToastKind, ToastCard } from './toast_card';
import './toasts.css';

/** ms, as in the stylesheet */
const timeToFade = 200;
/** ms between two looks at who may go */
const pause = 100;
/** s. Who has done nothing for longer may not have seen what has come meanwhile. */
const longestStillness = 3;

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

/** Those that go by themselves, by their names. */
const passing = new Map<string, { text: string; timeLeft: number }>();

/** ms. A sentence that tells what to do takes longer than a short one, and a Chinese sign as long as three letters. */
const timeToRead = (text: string) => [...text].reduce((time, sign) => time + (sign > '\u2e80' ? 180 : 60), 0);

function show(type: ToastRequest['type'], text: string, options: ToastOptions, id?: string) {
  if (!isToastKind(type)) return;
  const { autoClose, closeOnClick, draggable } = options;
  const name = toastList.custom(
    ({ id, visible }) => (
      <ToastCard
        type={type}
        text={text}
        visible={visible}
        closeOnClick={closeOnClick}
        draggable={draggable}
        onClose={() => close(id)}
      />
    ),
    { id, duration: Number.POSITIVE_INFINITY, removeDelay: timeToFade },
  );
  if (autoClose === false) return;
  passing.set(name, { text, timeLeft: autoClose });
  // Who sees several at once has to read them all.
  const time = timeToRead([...passing.values()].map(({ text }) => text).join(''));
  for (const toast of passing.values()) toast.timeLeft = Math.max(toast.timeLeft, time);
}

function close(name: string) {
  passing.delete(name);
  toastList.dismiss(name);
}

function passTime() {
  // What was lost while the user was elsewhere has to be there when he comes back.
  if (document.hidden || appStore.mouseIdleDuration > longestStillness) return;
  for (const [name, toast] of passing) {
    toast.timeLeft -= pause;
    if (toast.timeLeft <= 0) close(name);
  }
}

/**
 * The newest stands on top. None goes while the user points at them; one that comes up under a resting pointer, and
 * covers what he wants to click next, does.
 */
export function ToastContainer() {
  const { toasts } = useToaster();
  const isHeld = useRef(false);
  const hold = (holds: boolean) => {
    isHeld.current = holds;
  };
  const isAny = toasts.length > 0;
  useEffect(() => {
    if (!isAny) return;
    isHeld.current = false;
    const timer = setInterval(() => {
      if (!isHeld.current) passTime();
    }, pause);
    return () => clearInterval(timer);
  }, [isAny]);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: only keeps the texts from going while they are read
    <div className="toasts" onMouseMove={() => hold(true)} onMouseLeave={() => hold(false)}>
      {toasts.map((toast) => (
        <Fragment key={toast.id}>{resolveValue(toast.message, toast)}</Fragment>
      ))}
    </div>
  );
}
