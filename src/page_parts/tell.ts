import { type DirectToast, showToast } from '../driver_link';
import { getStrings, type TextKey } from '../JSON';
import { appStore } from '../store';

const tell = (type: DirectToast['type']) => (key: TextKey) =>
  showToast({ type, message: getStrings()[key] || key, options: appStore.toastOptions });

export const tellError = tell('error');
export const tellInfo = tell('info');
export const tellSuccess = tell('success');
export const tellWarning = tell('warning');
