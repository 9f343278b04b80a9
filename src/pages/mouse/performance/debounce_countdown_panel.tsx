/*
 * Shows the debounce and countdown settings as tabs, each offered only when the current device
 * supports it. The tab contents write straight to the device's settings and keep no copy. Nothing
 * here asks for a redraw after such a write; that is left to the page around it, which calls
 * useFrameRefresh.
 */
import { type ComponentType, type ReactNode, useState } from 'react';
import { getStrings, type TextKey } from '../../../JSON';
import { OfOneDevice } from '../../../page_parts';
import { appStore } from '../../../store';
import { IntegerStepper, QuantizedSlider, TextLabel, ValueSlider } from '../../../ui_kit';
import { IconTextButton } from '../icon_text_button';
import { TabStrip } from '../tab_strip';

interface Tab {
  text: TextKey;
  isOffered: () => boolean;
  Content: ComponentType;
}

/**
 * A function, so that each call reads the device that is current at that moment.
 */
const device = () => appStore.getCurrentDevice();

/**
 * The order matters: the first offered tab is the one open at the start.
 */
const tabs: Tab[] = [
  { text: '防抖延迟', isOffered: () => Number.isFinite(device().其他设置.debounce), Content: Debounce },
  { text: '倒计时', isOffered: () => !!device().deviceType.other?.isCountDown, Content: Countdown },
];

export function DebounceCountdownPanel() {
  const [chosen, choose] = useState<TextKey>();
  const offered = tabs.filter(({ isOffered }) => isOffered());
  // A tab chosen on one device may not be offered on the next, and then the first offered one is
  // shown. With none offered this is undefined and the panel stays empty.
  const current = offered.find(({ text }) => text === chosen) ?? offered[0];
  return (
    <section className="setting-card">
      <TabStrip tabs={offered.map(({ text }) => text)} current={current?.text} onOpen={choose} />
      <div className="performance-panel">
        <OfOneDevice>{current && <current.Content />}</OfOneDevice>
      </div>
    </section>
  );
}

/**
 * A stored 0 or a missing value is shown as 1, the lowest step of both sliders. That 1 is for
 * display: the setting is written in onChange.
 */
function Debounce() {
  const strings = getStrings();
  const { 其他设置, 鼠标设置 } = device();
  return (
    <>
      <TextLabel type="提示文本" text={strings.设置消抖可以优化按键连击问题数值越大越稳定} wrap />
      <Range title="滚轮模拟" from="1" to="255 ms">
        <ValueSlider
          name={strings.滚轮模拟}
          min={1}
          max={255}
          step={1}
          value={鼠标设置.scrollUpTime || 1}
          str={String(鼠标设置.scrollUpTime || 1)}
          showTextAlways
          onChange={(time) => {
            鼠标设置.scrollUpTime = time;
          }}
        />
      </Range>
      <Range title="按键消抖" from="1" to="10">
        <QuantizedSlider
          name={strings.按键消抖}
          min={1}
          max={10}
          step={1}
          value={其他设置.debounce || 1}
          onChange={(level) => {
            其他设置.debounce = level;
          }}
        />
      </Range>
    </>
  );
}

/**
 * The ends of the scale are plain text, so they have to be kept in step with the min and max of
 * the slider passed as children.
 */
function Range(props: { title: TextKey; from: string; to: string; children: ReactNode }) {
  return (
    <section>
      <TextLabel type="小标题" text={getStrings()[props.title]} />
      <div className="performance-range">
        <TextLabel type="正文内容" text={props.from} />
        {props.children}
        <TextLabel type="正文内容" text={props.to} />
      </div>
    </section>
  );
}

/**
 * What the reset button sets, in seconds.
 */
const usualCountdown = 10;

/**
 * The range widens to take in the stored value: 120 gives 1 to 120, and 0 gives 0 to 99. Once the
 * value is back between 1 and 99, the range is 1 to 99 again.
 */
function Countdown() {
  const strings = getStrings();
  const settings = device().鼠标设置;
  const set = (seconds: number) => {
    settings.CountDown = seconds;
  };
  return (
    <>
      <TextLabel type="提示文本" text={strings.可任意设置屏幕倒计时} wrap />
      <section>
        <TextLabel type="小标题" text={strings.屏幕倒计时} />
        <div className="performance-range">
          <span className="with-unit" dir="auto">
            <IntegerStepper
              left={0}
              name={strings.屏幕倒计时}
              value={settings.CountDown}
              // A mouse may hold another value: it must not change by being looked at.
              range={{ min: Math.min(1, settings.CountDown), max: Math.max(99, settings.CountDown) }}
              onChange={set}
            />
            <TextLabel type="正文内容" text={strings.秒} />
          </span>
          <IconTextButton icon="reset" text={strings.重置} onClick={() => set(usualCountdown)} />
        </div>
      </section>
    </>
  );
}
