import { toastRequests } from '../../driver_link';
import type { KeyEdit } from '../device_state/event_state';
import type { WJ } from '../device_state/wj';

/** Configurations on their way to a device. */
const underWay: { device: WJ; edit: KeyEdit }[] = [];

export const followConfiguration = (device: WJ, edit: KeyEdit): void => void underWay.push({ device, edit });

export const isConfigurationUnderWay = (): boolean => underWay.length > 0;

/** Tells how they have ended, each once, whichever page is open by then. A refusal is told by the sync engine. */
export function tellEndedConfigurations(): void {
  for (const configuration of [...underWay]) {
    const { device, edit } = configuration;
    const isWaiting = device.waitingKeyEdits.includes(edit);
    if (isWaiting && device.isOnline) continue;
    underWay.splice(underWay.indexOf(configuration), 1);
    if (isWaiting) toastRequests.next({ type: 'error', message: '写入失败' });
    else if (!edit.hasFailed) toastRequests.next({ type: 'success', message: '写入成功' });
  }
}
