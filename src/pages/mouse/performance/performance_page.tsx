/*
 * Lays out the performance settings of a mouse in two columns, with the debounce and countdown
 * panel in the second. Cards and rows that the current device does not support are left out.
 * Changes are written into the device's settings object and not into React state.
 */
import { getStrings } from '../../../JSON';
import { appStore } from '../../../store';
import { RadioButton, useFrameRefresh } from '../../../ui_kit';
import { SettingCard, SwitchRow } from '../setting_card';
import { DebounceCountdownPanel } from './debounce_countdown_panel';
import './performance.css';
import { StandbyTime } from './standby_time';

/** What the sensor corrects, and when the mouse sleeps. */
export function Mouse_性能设置() {
  // Needed for the controls to show a change, as assigning to the settings does not make React
  // draw again.
  useFrameRefresh();
  // An empty list leaves out the whole card.
  const heights = appStore.getLiftOffDistance();
  const { 鼠标设置: settings, deviceType } = appStore.getCurrentDevice();
  return (
    <div className="mouse-page">
      <div className="mouse-page-column" style={{ flex: '1 1 0' }}>
        {heights.length > 0 && (
          <SettingCard title="静默高度" titletooltip="静默高度提示文本">
            <div className="setting-options" role="radiogroup">
              {heights.map((height, level) => (
                <RadioButton
                  key={height}
                  text={`${height} mm`}
                  isSelected={level === settings.静默高度挡位}
                  onClick={() => {
                    // Stores the place in the list, not the millimetres: with heights of 1 and 2,
                    // picking "2 mm" stores 1. The order of the list therefore gives the stored
                    // number its meaning.
                    settings.静默高度挡位 = level;
                  }}
                />
              ))}
            </div>
          </SettingCard>
        )}
        {appStore.getMoveCorrection() && (
          <SettingCard title="移动修正" titletooltip="移动修正提示文本">
            {(['直线修正', '波纹修正'] as const).map((name) => (
              <SwitchRow
                key={name}
                text={name}
                value={settings[name]}
                onChange={(isOn) => {
                  // Each name is both the text of its row and the field of the settings, so
                  // changing one here changes what is read and written.
                  settings[name] = isOn;
                }}
              />
            ))}
          </SettingCard>
        )}
        <SettingCard title="睡眠设置" titletooltip="睡眠设置提示文本">
          <StandbyTime field="time_24" label={getStrings().待机时间} storedAs="mouse_待机时间" />
          {!deviceType.other?.noShowBT && (
            <StandbyTime
              field="time_bt"
              label={getStrings().蓝牙待机时间 || '蓝牙待机时间'}
              storedAs="mouse_蓝牙待机时间"
            />
          )}
        </SettingCard>
      </div>
      <div className="mouse-page-column" style={{ flex: '1 1 0' }}>
        <DebounceCountdownPanel />
      </div>
    </div>
  );
}
