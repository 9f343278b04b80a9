import type { ToastRequest } from './event_buses';

/** A toast that goes to the view itself, where equal ones stack. */
export interface DirectToast {
  type: ToastRequest['type'];
  /** The key of a text, or a sentence. */
  message: string;
  /** Without them it looks and goes as toasts do. */
  options?: {
    position: 'top-center';
    /** False: it stays until the user closes it. */
    autoClose: number | false;
    hideProgressBar: boolean;
    closeOnClick: boolean;
    pauseOnHover: boolean;
    draggable: boolean;
    theme: 'light';
    zIndex?: number;
  };
}

let show: ((toast: DirectToast) => void) | undefined;

/** The view stands in a higher room and registers itself here. */
export function registerToastView(view: (toast: DirectToast) => void): void {
  show = view;
}

export function showToast(toast: DirectToast): void {
  show?.(toast);
}
