/*
 * Starts the program in the page's app element: where storage is forbidden it asks for it instead,
 * otherwise the device sync loop and the renderer start, neither awaited.
 */
import { appStore } from '../store';
import { startDeviceSyncLoop } from '../sync';
import { askForStorage, isStorageForbidden } from './start/forbidden_storage';
import { startRenderer } from './start/start_renderer';

const place = document.getElementById('app')!;

// Tests read the store, and only they.
if (import.meta.env.MODE !== 'production') Object.assign(window, { appStore });

if (isStorageForbidden()) void askForStorage(place);
else {
  void startDeviceSyncLoop();
  void startRenderer(place);
}
