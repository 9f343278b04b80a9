/*
 * Shows a toast with the string that belongs to `text`, or `text` itself without one.
 */
import { showToast } from '../../../driver_link';
import { getStrings, type TextKey } from '../../../JSON';
import { appStore } from '../../../store';

export const tell = (type: 'error' | 'info', text: TextKey) =>
  showToast({ type, message: getStrings()[text] ?? text, options: appStore.toastOptions });
