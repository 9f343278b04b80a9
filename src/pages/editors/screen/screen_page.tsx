/*
 * Lays out the tabs for a device's screen and covers them while work is going on. The chosen tab
 * is kept in the store, and the masks follow from flags there and from the state of the device's
 * requests. The page refreshes itself by useFrameRefresh, so changes made directly to the store
 * show up without any setter.
 */
import { getStrings } from '../../../JSON';
import { lazyPage } from '../../../page_parts';
import { appStore, deviceRequests, isUnderWay, ScreenSettingsSubpage as Tab } from '../../../store';
import { TabbedPageLayout, useFrameRefresh } from '../../../ui_kit';
import { DrawingBoardPanel } from './drawing_board_panel';
import './screen.css';

/**
 * Imported dynamically, so the code of the list is not part of this module's own loading.
 */
const ScreenWorksList = lazyPage(async () => (await import('./screen_works_list')).ScreenWorksList);

/** The small screen of a keyboard or receiver: what it shows, and its other settings. */
export function Page_屏幕设置页() {
  useFrameRefresh();
  const strings = getStrings();
  const device = appStore.getCurrentDevice();
  const { mask, maskNoProgress } = appStore.screenSettingsDemo;
  const tabs = [
    { key: Tab.drawingBoard, title: strings.画板 },
    ...(appStore.isUseIotSDK ? [{ key: Tab.myWorks, title: strings.我的作品 }] : []),
  ];
  const { currentScreenSettingPageIndex: wanted } = appStore;
  // The stored tab may be one that is not offered now, such as the works without the IoT SDK. The
  // board is shown then, and the stored choice stays untouched.
  const current = tabs.some(({ key }) => key === wanted) ? wanted : Tab.drawingBoard;
  const { 写入事件, 同步时间事件, 清除屏幕事件 } = deviceRequests;
  // Any one of these three requests is enough to mask the page; others leave it usable.
  const isBusy = [写入事件, 同步时间事件, 清除屏幕事件].some((request) => isUnderWay(device, request));
  return (
    <TabbedPageLayout
      tabs={tabs}
      currentTab={current}
      onTabChange={(tab) => {
        appStore.currentScreenSettingPageIndex = tab;
      }}
      showMask={mask || isBusy}
      maskProgress={device.屏幕设置.state.progress}
      showMaskNoProgress={maskNoProgress}
      overflow="hidden"
    >
      {current === Tab.myWorks ? (
        <ScreenWorksList />
      ) : (
        // Each model has a screen and drawings of its own.
        <DrawingBoardPanel key={device.deviceType.id} />
      )}
    </TabbedPageLayout>
  );
}
