/*
 * Lists the times after which a wireless keyboard turns off its backlight or falls into deep
 * sleep, for 2.4G and Bluetooth. A table describes each time by its label, its limits and the
 * store calls that read and write it, and the component turns the offered entries into rows. The
 * user sees minutes while the store works in seconds, so the conversion happens in the component
 * alone.
 */
import { getStrings, type TextKey } from '../../../JSON';
import { appStore } from '../../../store';
import { IntegerInput, TextLabel } from '../../../ui_kit';

interface SleepTime {
  label: TextKey;
  isOffered: () => boolean;
  /** minutes */
  range: () => [min: number, max: number];
  /** seconds */
  read: () => number;
  write: (seconds: number) => void;
}

/**
 * Limits and support are functions because they depend on the current keyboard: they are asked
 * anew at each render, not once when the module loads. A new time needs only an entry here.
 */
const sleepTimes: SleepTime[] = [
  {
    label: '_24g关闭背光时间',
    isOffered: () => appStore.support24g(),
    range: () => [appStore._24g_sleep_min, appStore._24g_sleep_max],
    read: () => appStore.get24gCloseBacklightTimeFromDevice(),
    write: (seconds) => appStore.set24gCloseBacklightTimeForDevice(seconds),
  },
  {
    label: '_24g深度睡眠时间',
    isOffered: () => appStore.support24gDeepSleep(),
    range: () => [appStore._24g_deep_sleep_min, appStore._24g_deep_sleep_max],
    read: () => appStore.get24gDeepSleepTimeFromDevice(),
    write: (seconds) => appStore.set24gDeepSleepTimeForDevice(seconds),
  },
  {
    label: '蓝牙关闭背光时间',
    isOffered: () => appStore.supportBluetooth(),
    range: () => [appStore.bt_sleep_min, appStore.bt_sleep_max],
    read: () => appStore.getBluetoothCloseBacklightTimeFromDevice(),
    write: (seconds) => appStore.setBluetoothCloseBacklightTimeForDevice(seconds),
  },
  {
    label: '蓝牙深度睡眠时间',
    isOffered: () => appStore.supportBluetoothDeepSleep(),
    range: () => [appStore.bt_deep_sleep_min, appStore.bt_deep_sleep_max],
    read: () => appStore.getBluetoothDeepSleepTimeFromDevice(),
    write: (seconds) => appStore.setBluetoothDeepSleepTimeForDevice(seconds),
  },
];

const oneHour = 3600;

/** When a keyboard without its cable saves power. All modes of the model are offered, also while it is wired. */
export function SleepTimes() {
  const strings = getStrings();
  const { sleep24 } = appStore.getCurrentDevice().deviceType.other ?? {};
  // The hint that 0 means no standby appears only if the limit exceeds an hour. A max of 7200
  // shows it; a max of 3600, or a model without sleep24, does not.
  const maySleepNever = (sleep24?.sleep.max ?? oneHour) > oneHour;
  return (
    <section className="other-settings-sleep">
      <div className="other-settings-sleep-title" dir="auto">
        <TextLabel type="小标题" text={strings.睡眠时间 ?? '睡眠时间'} />
        {maySleepNever && (
          <TextLabel type="提示文本" text={strings.设置为0则不进入待机} style={{ fontSize: 12 }} />
        )}
      </div>
      {sleepTimes
        .filter(({ isOffered }) => isOffered())
        .map(({ label, range, read, write }) => {
          // The limits are in minutes, like the value shown. A stored 150 seconds appears as 2,
          // and entering 3 writes 180; a part of a minute is dropped only from the display until
          // the user enters a new value.
          const [min, max] = range();
          return (
            // biome-ignore lint/a11y/noLabelWithoutControl: its control is the input within the widget
            <label key={label} className="other-settings-sleep-time">
              <span>
                <TextLabel type="正文内容" text={strings[label]} wrap />
              </span>
              <IntegerInput
                width="240px"
                min={min}
                max={max}
                value={Math.floor(read() / 60)}
                onChange={(minutes) => write(minutes * 60)}
              />
              <TextLabel type="正文内容" text={strings.分钟} />
            </label>
          );
        })}
    </section>
  );
}
