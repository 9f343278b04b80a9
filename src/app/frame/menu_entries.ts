/*
 * Builds the menu as a list in which the position of an entry is its slot. The kind of device
 * chooses the entries, `sharedEntries` adds those that the kinds have in common, and `inSlots`
 * orders them by the store's enumeration. What a device lacks is marked as disabled and not
 * removed, since removing it would shift the entries behind it and make the stored index open
 * another page.
 */
import type { ComponentType } from 'react';
import { isDesktopShell } from '../../common';
import type { TextKey } from '../../JSON';
import { appStore, KeyboardHomePage, MouseHomePage, pageFlags, ReceiverHomePage } from '../../store';
import * as pages from '../pages/page_table';

export interface MenuEntry {
  text: TextKey;
  /** a picture of the side menu's sheets */
  icon: string;
  Page: ComponentType;
  /** A disabled entry is not shown but keeps its slot: `currentHomePageIndex` counts all. */
  enabled: boolean;
}

/** The menu of the current device's kind. */
export function buildMenuEntries(): MenuEntry[] {
  const shared = sharedEntries();
  // Asked before the mouse flag, because both may be set.
  if (pageFlags.isDanglePage) {
    // The receivers' menu does without this entry. A name that has no slot would make the
    // subtraction in `inSlots` give NaN and upset the order.
    const { 本地配置: _, ...ofReceivers } = shared;
    return inSlots(ReceiverHomePage, {
      屏幕设置页: entry('屏幕设置', pages.Page_屏幕设置页),
      ...ofReceivers,
    });
  }
  return pageFlags.isMousePage
    ? inSlots(MouseHomePage, { ...mouseEntries(), ...shared })
    : inSlots(KeyboardHomePage, { ...keyboardEntries(), ...shared });
}

/** The store opens pages by their slots, so its enumerations alone tell which there are, and in which order. */
function inSlots<Name extends string>(
  slots: Readonly<Record<Name, number>>,
  entries: Record<Name, MenuEntry>,
): MenuEntry[] {
  // Position and slot agree as long as the slots run from 0 without a gap and each has an entry,
  // as 0 to 8 do for a keyboard.
  const names = Object.keys(entries) as Name[];
  return names.sort((a, b) => slots[a] - slots[b]).map((name) => entries[name]);
}

function keyboardEntries() {
  // `other` may be absent: then the Fn layer counts as present and the screen as missing.
  const { lightLayout, other } = appStore.getCurrentDevice().deviceType;
  return {
    键盘设置页: entry('键盘设置', pages.KeyboardSettingsPage),
    Fn层设置页: entry('Fn层设置', pages.Page_Fn设置页, !other?.noFnLayer),
    宏编辑页: entry('宏编辑', pages.Page_宏编辑页),
    屏幕设置页: entry('屏幕设置', pages.Page_屏幕设置页, !!other?.screen),
    灯光设置页: entry('灯光设置', pages.Page_灯光设置页, !!lightLayout),
  };
}

function mouseEntries() {
  const { lightLayout } = appStore.getCurrentDevice().deviceType;
  // The property names are those of the enumeration and the texts are what the user reads, so
  // 键盘设置页 can be shown as 改键设置.
  return {
    键盘设置页: entry('改键设置', pages.Mouse_改键设置),
    指针设置页: entry('指针设置', pages.Mouse_指针设置),
    性能设置页: entry('性能设置', pages.Mouse_性能设置),
    宏编辑页: entry('宏编辑', pages.Page_宏编辑页),
    灯光设置页: entry('灯光设置', pages.MouseLight, !!lightLayout),
  };
}

function sharedEntries() {
  const { isShowSharingPage, isShowUserCenterPage, showMorePage, companyConfig } = appStore;
  // Stands above the store's own flags: without the community neither sharing nor the user centre
  // is shown, whatever these say.
  const hasCommunity = !companyConfig.newSingleDriver;
  const MorePage = isDesktopShell ? pages.Page_更多页 : pages.Page_更多页_web;
  return {
    本地配置: entry(
      '本地配置',
      pages.Page_LocalConfigs_本地配置,
      isShowSharingPage && !appStore.isNoLocalConfig(),
    ),
    社区分享: {
      ...entry('社区分享', pages.Page_社区分享, hasCommunity && isShowSharingPage),
      icon: '社区共享',
    },
    个人中心: entry('个人中心', pages.Page_UserCenter_个人中心, hasCommunity && isShowUserCenterPage),
    更多页: entry('更多', MorePage, showMorePage),
  };
}

/**
 * The picture bears the name of the text unless the caller replaces it, as 社区分享 does.
 */
function entry(text: TextKey, Page: ComponentType, enabled = true): MenuEntry {
  return { text, icon: text, Page, enabled };
}
