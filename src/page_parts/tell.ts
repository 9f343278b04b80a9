import { type DirectToast, showToast } from '../driver_link';
import { sentenceOf, type TextKey, textOf } from '../JSON';
import { appStore } from '../store';

const show = (type: DirectToast['type'], message: string) =>
  showToast({ type, message, options: appStore.toastOptions });
const tell = (type: DirectToast['type']) => (key: TextKey) => show(type, textOf(key));

export const tellError = tell('error');
export const tellInfo = tell('info');
export const tellSuccess = tell('success');
export const tellWarning = tell('warning');

/** What a server says about a request that failed. */
export const tellFailure = (message: unknown, fallback: string) =>
  show('error', sentenceOf(message, fallback));
