import { sleep } from '../../common';
import { appStore } from '../../store';
import { refuseWhileRecording } from './refuse_while_recording';

/** ms */
const timeToAppear = 5000;
const pauseBetweenLooks = 50;

/** Lets the user pick a device in the browser's chooser, and turns to it. */
export async function addDevice(): Promise<void> {
  if (refuseWhileRecording()) return;
  const known = new Set(Object.keys(appStore.deviceDic));
  await appStore.handleRequestDevice();
  const end = performance.now() + timeToAppear;
  while (performance.now() < end) {
    const added = Object.keys(appStore.deviceDic).find(
      (key) => !known.has(key) && appStore.deviceDic[key]!.isOnline,
    );
    if (added) return appStore.handleSwitchDevice(added);
    await sleep(pauseBetweenLooks);
  }
}
