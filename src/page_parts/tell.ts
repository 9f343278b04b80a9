import { showToast } from '../driver_link';
import { getStrings, type TextKey } from '../JSON';
import { appStore } from '../store';

const tell = (type: 'error' | 'info') => (key: TextKey) =>
  showToast({ type, message: getStrings()[key] || key, options: appStore.toastOptions });

export const tellError = tell('error');
export const tellInfo = tell('info');
