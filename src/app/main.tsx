import { appStore } from '../store';
import { startDeviceSyncLoop } from '../sync';
import { startRenderer } from './start/start_renderer';

void startDeviceSyncLoop();

// Tests read the store, and only they.
if (import.meta.env.MODE !== 'production') Object.assign(window, { appStore });

void startRenderer(document.getElementById('app')!);
