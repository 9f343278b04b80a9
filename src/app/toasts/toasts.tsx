import { Toaster, toast as toastList } from 'react-hot-toast';
import { type DirectToast, registerToastView, type ToastRequest, toastRequests } from '../../driver_link';
import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { isToastKind, ToastCard } from './toast_card';

type ToastOptions = Pick<DirectToast['options'], 'autoClose' | 'closeOnClick' | 'draggable'>;

/** Shows what the rooms below ask for: requests by text key, and toasts with a text and options of their own. */
export function followToasts(): void {
  toastRequests.subscribe(({ type, message }: ToastRequest) => {
    // The message is the toast's name, so that equal ones never stand twice on the screen.
    show(type, getStrings()[message] || message, appStore.toastOptions, message);
  });
  registerToastView(({ type, message, options }) => show(type, message, options));
}

function show(type: ToastRequest['type'], text: string, options: ToastOptions, id?: string) {
  if (!isToastKind(type)) return;
  const { autoClose, closeOnClick, draggable } = options;
  toastList.custom(
    ({ id, visible }) => (
      <ToastCard
        {...{ type, text, visible, closeOnClick, draggable }}
        onClose={() => toastList.dismiss(id)}
      />
    ),
    { id, duration: autoClose === false ? Number.POSITIVE_INFINITY : autoClose },
  );
}

export function ToastContainer() {
  return <Toaster position="top-center" containerStyle={{ zIndex: 20000 }} />;
}
