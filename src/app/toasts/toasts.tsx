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
/** s. Who has done nothing here for longer may be elsewhere; who works in another window is. */
const longestStillness = { here: 30, inOtherWindow: 3 };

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

interface PassingToast {
  text: string;
  /** ms */
  timeLeft: number;
  /** It tells of something lost, or what to do. Its time passes only while somebody is there. */
  isTrouble: boolean;
}

/** Those that go by themselves, by their names. */
const passing = new Map<string, PassingToast>();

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
  const others = [...passing.values()].filter((other) => other.text !== text);
  const timeForOthers = Math.max(0, ...others.map(({ timeLeft }) => timeLeft));
  passing.set(name, {
    text,
    timeLeft: Math.max(autoClose, timeForOthers + timeToRead(text)),
    isTrouble: type === 'error' || type === 'warning',
  });
}

function close(name: string) {
  passing.delete(name);
  toastList.dismiss(name);
}

function isSomebodyThere(): boolean {
  const { here, inOtherWindow } = longestStillness;
  return appStore.mouseIdleDuration <= (document.hasFocus() ? here : inOtherWindow);
}

function passTime() {
  for (const [name, toast] of passing) {
    if (toast.isTrouble && !isSomebodyThere()) continue;
    toast.timeLeft -= pause;
    if (toast.timeLeft <= 0) close(name);
  }
}

/**
 * They are read from the top, in the order in which they came. None goes while the user points at them; one that comes up
 * under a resting pointer, and covers what he wants to click next, does.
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
      {toasts.toReversed().map((toast) => (
        <Fragment key={toast.id}>{resolveValue(toast.message, toast)}</Fragment>
      ))}
    </div>
  );
}
