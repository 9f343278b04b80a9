import { showToast } from '../../driver_link';
import { appStore } from '../../store';
import { desktopShell } from '../shell/desktop_shell';

/** The user has just read that the program was updated, so he has to close this himself. */
export async function tellOfUndoneUpdate(): Promise<void> {
  if (!(await desktopShell()?.takeUndoneUpdate())) return;
  const options = { ...appStore.toastOptions, autoClose: false } as const;
  showToast({ type: 'error', message: '新版本无法启动已恢复原版本', options });
}
