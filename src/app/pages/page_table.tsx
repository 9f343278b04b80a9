/*
 * Ties each page of the program to the module that holds it. The pages are handed over as
 * functions that import, not as imports already begun, so loading this table fetches none of them.
 * The assistant's float goes another way, through lazyWidget, and also waits until the program is
 * no longer busy.
 */
import type { ComponentType } from 'react';
import { sleep } from '../../common';
import { lazyPage } from '../../page_parts';
import { lazyWidget } from '../../ui_kit';
import { busyWith } from '../frame/busy';
import { PageLoadingFallback } from './page_loading_fallback';

/**
 * Takes a promise of the component itself, so each entry picks its page out of the module by name.
 */
const page = (load: () => Promise<ComponentType>) => lazyPage(load, <PageLoadingFallback />);

/** Every page that the frame shows, each fetched when it is first opened. */
export const KeyboardSettingsPage = page(() =>
  import('../../pages/keyboard').then((pages) => pages.KeyboardSettingsPage),
);
/**
 * Comes from the same module as the page above. A module is loaded once, so whichever of the two
 * opens second finds it there.
 */
export const Page_Fn设置页 = page(() => import('../../pages/keyboard').then((pages) => pages.Page_Fn设置页));
export const Page_灯光设置页 = page(() =>
  import('../../pages/editors').then((pages) => pages.Page_灯光设置页),
);
export const Page_屏幕设置页 = page(() =>
  import('../../pages/editors').then((pages) => pages.Page_屏幕设置页),
);
export const Page_宏编辑页 = page(() => import('../../pages/editors').then((pages) => pages.Page_宏编辑页));
export const Page_欢迎页 = page(() =>
  import('../welcome/welcome_page').then((welcome) => welcome.Page_欢迎页),
);

export const Page_RecoveryMode = page(() =>
  import('../updates/recovery_page').then((updates) => updates.Page_RecoveryMode),
);
export const Page_LocalConfigs_本地配置 = page(() =>
  import('../../pages/editors').then((pages) => pages.Page_LocalConfigs_本地配置),
);
export const Page_社区分享 = page(() => import('../../pages/community').then((pages) => pages.Page_社区分享));
export const Page_UserCenter_个人中心 = page(() =>
  import('../../pages/account').then((pages) => pages.Page_UserCenter_个人中心),
);
export const Page_更多页 = page(() => import('../updates/more_page').then((updates) => updates.Page_更多页));
export const Page_更多页_web = page(() =>
  import('../updates/more_page_web').then((updates) => updates.Page_更多页_web),
);
export const Mouse_改键设置 = page(() => import('../../pages/mouse').then((pages) => pages.Mouse_改键设置));
export const Mouse_指针设置 = page(() => import('../../pages/mouse').then((pages) => pages.Mouse_指针设置));
export const Mouse_性能设置 = page(() => import('../../pages/mouse').then((pages) => pages.Mouse_性能设置));
export const MouseLight = page(() => import('../../pages/mouse').then((pages) => pages.MouseLight));

/** It comes once the keyboard has been read: the first screen needs line and processor for itself. */
export const AiFloat = lazyWidget(async () => {
  // Looks again every 200 ms, and the import starts after the first look that finds no lock. If
  // the lock ends after 500 ms, the looks at 0, 200 and 400 ms still wait and the one at about 600
  // ms goes on. There is no time limit: as long as something locks the window, the float stays
  // away.
  while (busyWith()) await sleep(200);
  return (await import('../../ai_panel')).AiFloat;
});
