import { useEffect } from 'react';
import { NotBuiltYet } from '../../page_parts';
import { appStore } from '../../store';

/** Recovers no device yet, but lets go of the program when the device has left its boot mode. */
export function RecoveryNotBuiltYet() {
  const isInBootMode = appStore.getCurrentDevice().deviceType.isBoot;
  useEffect(() => {
    if (isInBootMode) return;
    appStore.isShowDeviceRecoveryPage = false;
    appStore.isShowWelcomePage = true;
  }, [isInBootMode]);
  return <NotBuiltYet />;
}
