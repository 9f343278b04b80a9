import { useEffect } from 'react';
import { showToast } from '../../driver_link';
import { appStore } from '../../store';
import { notBuiltYetSentence } from '../../ui_kit';
import './pages.css';

/** Stands in for every page that is still to come. */
export function NotBuiltYet() {
  return (
    <div className="page-note">
      <p>{notBuiltYetSentence()}</p>
    </div>
  );
}

/** The same for a pop-up: it says so and goes. */
export function NotBuiltYetPopUp({ onClose }: { onClose: () => void }) {
  useEffect(() => {
    tellNotBuiltYet();
    onClose();
  });
  return null;
}

/** And for a button. */
export function tellNotBuiltYet(): void {
  showToast({ type: 'info', message: notBuiltYetSentence(), options: appStore.toastOptions });
}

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
