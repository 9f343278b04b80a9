import { setTimeout as pause } from 'node:timers/promises';
import type { HostWindow } from './host';
import { centred, displayOf, primaryOf, usualBounds, usualSize } from './window_size';

/** Brings the window back to its usual size in the middle of its display, whatever state it is in. */
export async function restoreWindow(window: HostWindow): Promise<void> {
  try {
    await toUsualSize(window);
  } catch (error) {
    console.error('Window unmaximize failed:', error);
    await inThePlainWay(window).catch((fault) => console.error('Fallback method also failed:', fault));
  }
}

async function toUsualSize(window: HostWindow): Promise<void> {
  const displays = await window.displays();
  const { workArea } = displayOf(await window.bounds(), displays);
  if (await window.isMaximized()) {
    await window.restore();
    await pause(50);
  }
  // Some window managers leave a window as large as it was, unless its size changes twice.
  await window.setBounds(centred({ width: 1000, height: 700 }, workArea));
  await pause(50);
  await window.setBounds(usualBounds(primaryOf(displays).height, workArea));
  if (!window.isVisible()) await window.show();
  await window.repaint();
}

async function inThePlainWay(window: HostWindow): Promise<void> {
  await window.minimize();
  await pause(100);
  await window.restore();
  await pause(100);
  const displays = await window.displays();
  await window.setBounds(centred(usualSize, displayOf(await window.bounds(), displays).workArea));
}
