/*
 * Draws the settings that concern the whole keyboard, leaving out those that the current model
 * lacks. The offers table decides what is shown: the simple controls go into a left column and the
 * sleep times stand beside it. The controls write directly to the current device's settings or to
 * the store, and there is no save button; the low-power mode alone asks before it is switched on.
 */
import { type ComponentType, type ReactNode, useState } from 'react';
import { getStrings, type TextKey } from '../../../JSON';
import { appStore } from '../../../store';
import { DropDownList, OnOffSwitch, QuantizedSlider, TextLabel, useFrameRefresh } from '../../../ui_kit';
import { LowPowerModeConfirm } from './low_power_mode_confirm';
import { offers } from './offered_settings';
import './other_settings.css';
import { SleepTimes } from './sleep_times';

/**
 * The order here is the order on the screen. Each name must be a key of offers, whose function is
 * called on every render, so a change of keyboard changes the list.
 */
const besideSleepTimes: readonly [keyof typeof offers, ComponentType][] = [
  ['debounce', Debounce],
  ['reportRate', ReportRate],
  ['lowPowerMode', LowPowerMode],
  ['keycapTheme', KeycapTheme],
];

/** Settings of the whole keyboard: debounce, report rate, power. */
export function OtherSettingsPanel() {
  useFrameRefresh();
  const shown = besideSleepTimes.filter(([setting]) => offers[setting]());
  return (
    <div className="other-settings">
      {shown.length > 0 && (
        <div className="other-settings-left">
          {shown.map(([setting, Control]) => (
            <Control key={setting} />
          ))}
        </div>
      )}
      {offers.sleepTimes() && <SleepTimes />}
    </div>
  );
}

/**
 * Shows the key itself as the title where the current language has no text for it.
 */
function Setting({ title, children }: { title: TextKey; children: ReactNode }) {
  return (
    <section className="other-setting">
      <TextLabel type="小标题" text={getStrings()[title] ?? title} />
      {children}
    </section>
  );
}

/** More debounce keeps a worn switch from typing twice, and answers later. */
function Debounce() {
  const { deviceType, 其他设置: settings } = appStore.getCurrentDevice();
  // Each limit falls back by itself: a model that gives only a max of 20 gets a range from 1 to
  // 20, and one without limits gets 1 to 10.
  const { min = 1, max = 10 } = deviceType.other?.deBounceUI ?? {};
  return (
    <Setting title="按键消抖">
      <div className="other-setting-range">
        <TextLabel type="正文内容" text={String(min)} />
        <QuantizedSlider
          name={getStrings().按键消抖}
          min={min}
          max={max}
          step={1}
          value={settings.debounce}
          onChange={(value) => {
            settings.debounce = value;
          }}
        />
        <TextLabel type="正文内容" text={String(max)} />
      </div>
    </Setting>
  );
}

function ReportRate() {
  const settings = appStore.getCurrentDevice().其他设置;
  const name = getStrings().键盘回报率;
  return (
    <Setting title="键盘回报率">
      <DropDownList
        name={name}
        value={settings.reportRate}
        placeholder={`${settings.reportRate} Hz`}
        options={appStore.reportRateOptionList.map((rate) => ({ value: rate, text: `${rate} Hz` }))}
        onChange={appStore.chooseReportRate}
      />
    </Setting>
  );
}

function LowPowerMode() {
  const settings = appStore.getCurrentDevice().其他设置;
  const [isAsking, setAsking] = useState(false);
  return (
    <Setting title="低功耗模式">
      <OnOffSwitch
        name={getStrings().低功耗模式}
        style={{ margin: 0 }}
        value={settings.低功耗模式是否开启}
        onChange={(isOn) => {
          // Switching on only opens the question. The switch shows the stored setting, not the
          // click, so it stays off until the user confirms; switching off needs no consent.
          if (isOn) setAsking(true);
          else settings.低功耗模式是否开启 = false;
        }}
      />
      <LowPowerModeConfirm
        isOpen={isAsking}
        onClose={() => setAsking(false)}
        onConfirm={() => {
          settings.低功耗模式是否开启 = true;
          setAsking(false);
        }}
      />
    </Setting>
  );
}

/**
 * Themes are numbered from 1 while the array counts from 0, hence the added one: a skuCount of 3
 * offers the values 1, 2 and 3.
 */
function KeycapTheme() {
  const { skuCount } = appStore.getCurrentDevice().sku;
  return (
    <Setting title="键帽主题">
      <DropDownList
        name={getStrings().键帽主题}
        value={appStore.sku}
        placeholder={appStore.skuToText(appStore.sku)}
        options={Array.from({ length: skuCount }, (_, theme) => ({
          value: theme + 1,
          text: appStore.skuToText(theme + 1),
        }))}
        onChange={(theme) => {
          appStore.sku = theme;
        }}
      />
    </Setting>
  );
}
