/*
 * Shows toasts of a fixed kind: the four tellers pass their text key on as it is, while a server's
 * message goes through sentenceOf with a fallback.
 */
import { type DirectToast, showToast } from '../driver_link';
import { sentenceOf, type TextKey } from '../JSON';

const tell = (type: DirectToast['type']) => (message: TextKey) => showToast({ type, message });

export const tellError = tell('error');
export const tellInfo = tell('info');
export const tellSuccess = tell('success');
export const tellWarning = tell('warning');

/** What a server says about a request that failed. */
export const tellFailure = (message: unknown, fallback: string) =>
  showToast({ type: 'error', message: sentenceOf(message, fallback) });
