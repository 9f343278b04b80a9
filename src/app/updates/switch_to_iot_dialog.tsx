/*
 * Asks whether to change to the driver service and, on consent, calls switchDevicePath(true).
 * Cancelling, closing and leaving all end in onClose, so the caller decides whether the dialog is
 * shown.
 */
import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { ConfirmDialog } from '../prompts/confirm_dialog';

/** Upgrades go by paths that only the driver service knows. */
export function SwitchToIotDialog({ onClose }: { onClose: () => void }) {
  const strings = getStrings();
  return (
    <ConfirmDialog
      title={strings.切换至IOT驱动}
      content={strings.固件升级功能需要切换到IOT模式是否切换}
      confirmButtonText={strings.切换至IOT驱动}
      cancelButtonText={strings.取消}
      onConfirm={() => void appStore.switchDevicePath(true)}
      onCancel={onClose}
      onClose={onClose}
      onLeave={onClose}
    />
  );
}
