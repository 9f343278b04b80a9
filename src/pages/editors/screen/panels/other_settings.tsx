/*
 * Offers the buttons for a device's screen that have nothing to do with drawing; the page state in
 * the store decides which of them appear. Most clicks end in ask, which starts a request on the
 * current device. Playback first fills in the device's settings and then asks in the same way,
 * while the system information is switched on by a flag alone.
 */
import { type ReactNode, useState } from 'react';
import { getStrings, type TextKey } from '../../../../JSON';
import { tellSuccess } from '../../../../page_parts';
import { appStore, type DeviceRequest, deviceRequests, isUnderWay } from '../../../../store';
import { LargeButton, TextLabel } from '../../../../ui_kit';
import { DigitsField } from './digits_field';
import { RoundCheckOption } from './round_check_option';

/** The screen's language, clock, figures and memory. */
export function OtherSettings() {
  const strings = getStrings();
  const page = appStore.state_screenSettingsPage;
  const { 中英切换开关事件, 同步时间事件, 清除屏幕事件 } = deviceRequests;
  return (
    <>
      <TextLabel type="小标题" text={strings.屏幕} />
      {page.showSwitchLanguageButton && (
        <LargeButton text={strings.语言切换} onClick={() => ask(中英切换开关事件)} />
      )}
      {page.showSyncDateButton && (
        <LargeButton text={strings.同步屏幕时间} onClick={() => ask(同步时间事件)} />
      )}
      {page.showSyncSystemInfoButton && (
        <Explained title="同步系统信息" explanation="同步系统信息提示">
          <LargeButton text={strings.同步} onClick={feedSystemInfo} />
        </Explained>
      )}
      {page.showSwitchMenuButton && <Playback />}
      <Explained title="清除屏幕" explanation="清除屏幕提示">
        <LargeButton text={strings.一键清屏} onClick={() => ask(清除屏幕事件)} />
      </Explained>
    </>
  );
}

function ask(request: DeviceRequest) {
  const device = appStore.getCurrentDevice();
  // An offline device, or one on which the same request is still under way, ignores the click, and
  // no message is shown.
  if (device.isOnline && !isUnderWay(device, request)) request.setState(device, 'start_开始调用');
}

function feedSystemInfo() {
  // Sets a flag on the device's settings and starts no request here, unlike the buttons that go
  // through ask.
  appStore.getCurrentDevice().屏幕设置.是否开启系统信息同步 = true;
  tellSuccess('系统信息同步已开启');
}

interface ExplainedProps {
  title: TextKey;
  explanation: TextKey;
  children: ReactNode;
}

function Explained({ title, explanation, children }: ExplainedProps) {
  const strings = getStrings();
  return (
    <div className="screen-explained">
      <TextLabel type="正文内容" text={strings[title]} />
      <p>{strings[explanation]}</p>
      {children}
    </div>
  );
}

/**
 * Seconds between two pictures in loop mode.
 */
const longestTime = 60;

/** How a receiver changes from one picture to the next. */
function Playback() {
  const strings = getStrings();
  // Local to this component, so it begins with switching by hand at each mounting. Choosing that
  // option writes nothing until its button is clicked, whereas choosing the loop writes at once.
  const [isLoop, setLoop] = useState(false);
  // The board's copy holds the time being edited. The device's own settings receive it in write,
  // not with each digit.
  const { screenMenu: shown } = appStore.drawingBoard;
  function write(menu: boolean) {
    const { screenMenu } = appStore.getCurrentDevice().屏幕设置;
    screenMenu.menu = menu;
    // The time matters for the loop alone; a switch by hand leaves the device's stored time as it
    // was.
    if (menu) screenMenu.time = shown.time;
    ask(deviceRequests.写入屏幕播放事件);
  }
  return (
    <div className="screen-explained">
      <TextLabel type="正文内容" text={strings.屏幕播放方式} />
      <div className="screen-options" role="radiogroup" aria-label={strings.屏幕播放方式}>
        <RoundCheckOption text={strings.切换播放} checked={!isLoop} onChange={() => setLoop(false)} />
        <RoundCheckOption
          text={strings.循环播放}
          checked={isLoop}
          onChange={() => {
            setLoop(true);
            write(true);
          }}
        />
      </div>
      {isLoop ? (
        <DigitsField
          name={strings.循环时间}
          unit="s"
          value={shown.time}
          onType={(time) => {
            // An emptied field counts as 0 and becomes 1 here, and 75 becomes 60. The field goes
            // on showing the typed digits until it is left, and then shows the limited value.
            shown.time = Math.min(longestTime, Math.max(1, time));
          }}
          onLeave={() => write(true)}
        />
      ) : (
        <LargeButton text={strings.点击切换} onClick={() => write(false)} />
      )}
    </div>
  );
}
