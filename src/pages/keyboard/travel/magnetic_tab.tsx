import { useLayoutEffect, useState } from 'react';
import { lazyPage } from '../../../page_parts';
import { appStore } from '../../../store';

const MagneticSettingsPage = lazyPage(
  async () => (await import('./magnetic_settings_page')).MagneticSettingsPage,
);

/** Keys are chosen in the way of this tab as soon as it is open: quick hands are there before its panel. */
export function MagneticTab() {
  // Each sub-page chooses keys in its own way, so it comes after the selection was cleared.
  const [isCleared, setCleared] = useState(false);
  useLayoutEffect(() => {
    appStore.reset_键盘状态_UI层();
    Object.assign(appStore.state_行程设置, {
      is单独设置按下抬起行程_非RT: false,
      is单独设置按下抬起行程_RT: false,
    });
    appStore.switchSelectionMode('拖选');
    appStore.同步磁轴设置页面数据();
    setCleared(true);
    return () => {
      appStore.reset_键盘状态_UI层();
      appStore.switchSelectionMode('单选');
    };
  }, []);
  return isCleared ? <MagneticSettingsPage /> : null;
}
