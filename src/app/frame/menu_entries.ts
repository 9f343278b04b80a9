import type { ComponentType } from 'react';
import { isDesktopShell } from '../../common';
import type { TextKey } from '../../JSON';
import { appStore, pageFlags } from '../../store';
import * as pages from '../pages/page_table';

export interface MenuEntry {
  text: TextKey;
  /** a picture of the side menu's sheets */
  icon: string;
  Page: ComponentType;
  /** A disabled entry is not shown but keeps its slot: `currentHomePageIndex` counts all. */
  enabled: boolean;
}

/** The menu of the current device's kind, in the order of the store's page enumerations. */
export function buildMenuEntries(): MenuEntry[] {
  if (pageFlags.isDanglePage) {
    const [, community, userCentre, more] = sharedEntries();
    return [entry('屏幕设置', pages.Page_屏幕设置页), community!, userCentre!, more!];
  }
  return [...(pageFlags.isMousePage ? mouseEntries() : keyboardEntries()), ...sharedEntries()];
}

function keyboardEntries() {
  const { lightLayout, other } = appStore.getCurrentDevice().deviceType;
  return [
    entry('键盘设置', pages.KeyboardSettingsPage),
    entry('Fn层设置', pages.Page_Fn设置页, !other?.noFnLayer),
    entry('宏编辑', pages.Page_宏编辑页),
    entry('屏幕设置', pages.Page_屏幕设置页, !!other?.screen),
    entry('灯光设置', pages.Page_灯光设置页, !!lightLayout),
  ];
}

function mouseEntries() {
  const { lightLayout } = appStore.getCurrentDevice().deviceType;
  return [
    entry('改键设置', pages.Mouse_改键设置),
    entry('指针设置', pages.Mouse_指针设置),
    entry('性能设置', pages.Mouse_性能设置),
    entry('宏编辑', pages.Page_宏编辑页),
    entry('灯光设置', pages.MouseLight, !!lightLayout),
  ];
}

function sharedEntries() {
  const { isShowSharingPage, isShowUserCenterPage, showMorePage, companyConfig } = appStore;
  const hasCommunity = !companyConfig.newSingleDriver;
  const MorePage = isDesktopShell ? pages.Page_更多页 : pages.Page_更多页_web;
  return [
    entry('本地配置', pages.Page_LocalConfigs_本地配置, isShowSharingPage && !appStore.isNoLocalConfig()),
    { ...entry('社区分享', pages.Page_社区分享, hasCommunity && isShowSharingPage), icon: '社区共享' },
    entry('个人中心', pages.Page_UserCenter_个人中心, hasCommunity && isShowUserCenterPage),
    entry('更多', MorePage, showMorePage),
  ];
}

function entry(text: TextKey, Page: ComponentType, enabled = true): MenuEntry {
  return { text, icon: text, Page, enabled };
}
