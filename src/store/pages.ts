/** The pages that the store's page indexes name. An index is the slot in the menu of the current device kind. */

export enum KeyboardHomePage {
  键盘设置页,
  Fn层设置页,
  宏编辑页,
  屏幕设置页,
  灯光设置页,
  本地配置,
  社区分享,
  个人中心,
  更多页,
}

/** Mice and audio devices; the slots 0 to 3 differ from those of keyboards. */
export enum MouseHomePage {
  键盘设置页,
  指针设置页,
  性能设置页,
  宏编辑页,
  灯光设置页,
  本地配置,
  社区分享,
  个人中心,
  更多页,
}

/** Receivers have few pages. */
export enum ReceiverHomePage {
  屏幕设置页,
  社区分享,
  个人中心,
  更多页,
}

export enum KeyboardSettingsSubpage {
  自定义按键,
  磁轴设置,
  高级设置,
  其他设置,
  高级设置_Nomag,
}

/**
 * What a tab of the keyboard page does with the picture above it. Where keys are picked for their switches, those
 * without one cannot be; where they get functions, a key that is picked waits for it before a dimmed page.
 */
type KeyTab = { picksSwitches?: true; showsTravels?: true; givesFunctions?: true };

export const keyTabs: Readonly<Record<KeyboardSettingsSubpage, KeyTab>> = {
  [KeyboardSettingsSubpage.自定义按键]: { givesFunctions: true },
  [KeyboardSettingsSubpage.磁轴设置]: { picksSwitches: true, showsTravels: true },
  [KeyboardSettingsSubpage.高级设置]: { picksSwitches: true },
  [KeyboardSettingsSubpage.其他设置]: {},
  [KeyboardSettingsSubpage.高级设置_Nomag]: {},
};

export enum MagneticSettingsSubpage {
  行程设置,
  轴体设置,
  模拟测试,
}

export enum LightSettingsSubpage {
  灯光,
  灯光编辑,
  灯带,
  我的作品,
}

export enum ScreenSettingsSubpage {
  drawingBoard,
  myWorks,
}

export enum CommunitySubpage {
  灯效分享,
  动画分享,
  配置分享,
  宏分享,
}

/** Which menu the current device gets; the frame sets both when the device changes. */
export const pageFlags = { isMousePage: false, isDanglePage: false };

/** A page by its name: the same slot holds another one in each menu. */
export type PageName = keyof typeof KeyboardHomePage | keyof typeof MouseHomePage;

const slotsOfMenu = (): Partial<Record<PageName, number>> =>
  pageFlags.isDanglePage ? ReceiverHomePage : pageFlags.isMousePage ? MouseHomePage : KeyboardHomePage;

/** Undefined for a page that the current device does not have. */
export const slotOfPage = (name: PageName): number | undefined => slotsOfMenu()[name];
