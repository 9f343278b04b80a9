/*
 * Draws the welcome screen and, on mounting, has the store try to connect a device. With
 * `isUseIotSDK` set, a search notice and the found devices show until one is connected; without
 * it, a button asks for a device instead. The desktop shell adds window buttons, the driver's name
 * and the version, while a browser gets the advanced options and, with `isUseIotSDK`, an update
 * check. The prompts and the size guard are mounted in both cases.
 */
import { useEffect } from 'react';
import { isDesktopShell } from '../../common';
import { isOtherPageAtWork } from '../../driver_link';
import { useLanguageStrings } from '../../JSON';
import { appStore } from '../../store';
import { LoadingOverlay, useFrameRefresh, WebFooter } from '../../ui_kit';
import { serviceStatus } from '../frame/busy';
import { WindowButtons } from '../frame/window_buttons';
import { appVersion, defaultLogoPath } from '../shell/build_settings';
import { checkIotUpdate } from '../updates/driver_service_version';
import { WindowSizeGuard } from '../window/window_size_guard';
import { AdvancedOptions } from './advanced_options';
import { FoundDevices } from './found_devices';
import logo from './logo.svg';
import { WelcomePrompts } from './welcome_prompts';
import './welcome_page.css';

/** The screen while no device is there. The frame takes over as soon as one comes. */
export function Page_欢迎页() {
  useFrameRefresh();
  const { getString } = useLanguageStrings();
  const { isUseIotSDK } = appStore;
  // The empty dependency list ties this to mounting, not to redraws. The flag is cleared before
  // the search starts, so the reset cannot wipe out an answer of the new search.
  useEffect(() => {
    // An earlier search may have left the question: devices that are there already count as unsupported.
    appStore.showJumpToOldDriverModal = false;
    void appStore.handleAutoConnectDevice();
  }, []);

  return (
    <div className="welcome">
      {isDesktopShell && (
        <header>
          <div className="drag-region" data-above-lock="" />
          <WindowButtons />
        </header>
      )}
      <main>
        {isDesktopShell ? (
          <img src={defaultLogoPath} height={246} alt={appStore.driverDisplayName} />
        ) : (
          <img src={logo} width={516} height={317} alt="logo" />
        )}
        <h1>
          {getString(isDesktopShell ? '欢迎使用' : '欢迎使用_web')}
          {isDesktopShell && <span>{appStore.driverDisplayName}</span>}
        </h1>
        {isUseIotSDK ? (
          !appStore.isDeviceConnected && (
            <>
              <Search />
              <FoundDevices />
            </>
          )
        ) : (
          <button
            type="button"
            className="green-button welcome-add"
            onClick={() => void appStore.handleRequestDevice()}
          >
            {getString('添加设备')}
          </button>
        )}
      </main>
      <footer>
        <WebFooter defaultColor="#FFFFFF" />
        {isDesktopShell && <span>V : {appVersion}</span>}
      </footer>
      {!isDesktopShell && isUseIotSDK && (
        <button type="button" className="welcome-check" onClick={() => void checkIotUpdate()}>
          {getString('检查IOT更新')}
        </button>
      )}
      {!isDesktopShell && <AdvancedOptions />}
      <WelcomePrompts />
      <WindowSizeGuard />
    </div>
  );
}

function Search() {
  const { getString } = useLanguageStrings();
  const search = isDesktopShell ? '设备搜索中2' : '设备搜索中';
  // The first text that applies wins: a service status hides the notice about another page, which
  // hides the plain search text. `??` passes over only null and undefined. What is picked here is
  // a key, which is translated below.
  const text = serviceStatus() ?? (isOtherPageAtWork() ? '写入中' : search);
  return (
    <div className="welcome-search">
      <LoadingOverlay text={getString(text)} />
    </div>
  );
}
