/** A toast that goes to the view itself: it gets no id, and its own options. */
export interface DirectToast {
  type: 'error';
  message: string;
  options: {
    position: 'top-center';
    /** False: it stays until the user closes it. */
    autoClose: number | false;
    hideProgressBar: boolean;
    closeOnClick: boolean;
    pauseOnHover: boolean;
    draggable: boolean;
    theme: 'light';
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
