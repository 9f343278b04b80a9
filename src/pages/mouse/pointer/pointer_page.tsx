/*
 * Builds the mouse page in two columns: report rate and advanced switches on the left, DPI on the
 * right. What appears is decided at each render from appStore and the traits of the current
 * device's sensor. A click on a rate goes through the store, while the advanced switches assign
 * straight to the device's settings. An effect also corrects the stored rate when it is not among
 * the options.
 */
import { useEffect, useState } from 'react';
import { traitsOfSensor, vq6601MouseRows } from '../../../catalogue';
import { appStore } from '../../../store';
import { RadioButton, useFrameRefresh } from '../../../ui_kit';
import { SettingCard, SwitchRow } from '../setting_card';
import { DpiCard } from './dpi_card';
import { hasTwoAxes, Mouse_DPI设置 } from './dpi_page';
import { useStagesThatAreOn } from './dpi_stages';
import './pointer.css';

/** How far the pointer moves, and how often the mouse tells about it. */
export function Mouse_指针设置() {
  useFrameRefresh();
  useStagesThatAreOn();
  useOfferedReportRate();
  // Matters only without two axes: the DPI card then swaps places with the stage page, which gets
  // a way back. With two axes that page stands there from the start and has no onBack.
  const [isStageOpen, setStageOpen] = useState(false);
  const hasRates = appStore.isSupportReportRate();
  const hasMore = hasAdvancedSettings();
  return (
    <div className="mouse-page">
      {(hasRates || hasMore) && (
        <div className="mouse-page-column" style={{ flex: '2 1 0' }}>
          {hasRates && <ReportRateCard />}
          {hasMore && <AdvancedCard />}
        </div>
      )}
      <div className="mouse-page-column" style={{ flex: '5 1 0' }}>
        {hasTwoAxes() ? (
          <Mouse_DPI设置 />
        ) : isStageOpen ? (
          <Mouse_DPI设置 onBack={() => setStageOpen(false)} />
        ) : (
          <DpiCard onOpenStage={() => setStageOpen(true)} />
        )}
      </div>
    </div>
  );
}

function ReportRateCard() {
  // The selected button is the one strictly equal to the stored rate, so a rate outside the list
  // leaves none selected until useOfferedReportRate has replaced it.
  const settings = appStore.getCurrentDevice().其他设置;
  return (
    <SettingCard title="回报率" titletooltip="鼠标回报率提示文本">
      <div className="setting-options" role="radiogroup">
        {appStore.reportRateOptionList.map((rate) => (
          <RadioButton
            key={rate}
            text={`${rate} Hz`}
            isSelected={rate === settings.reportRate}
            onClick={() => appStore.chooseReportRate(rate)}
          />
        ))}
      </div>
    </SettingCard>
  );
}

/** A rate that this way of connection does not offer gives way to the highest one. */
function useOfferedReportRate(): void {
  const { isLoading } = appStore;
  const device = appStore.getCurrentDevice();
  const { 恢复默认状态事件: resetting } = device;
  // biome-ignore lint/correctness/useExhaustiveDependencies: looked at again whenever the mouse may have been read
  useEffect(() => {
    const rates = appStore.reportRateOptionList;
    // An empty list has to stop here, since its last entry would be undefined and would end up as
    // the rate.
    if (isLoading || rates.length === 0 || rates.includes(device.其他设置.reportRate)) return;
    // Relies on the list being in ascending order: with 125, 500 and 1000 on offer, a stored 4000
    // becomes 1000.
    device.其他设置.reportRate = rates.at(-1)!;
  }, [device, isLoading, resetting]);
}

function hasAdvancedSettings(): boolean {
  const { id, sensor } = appStore.getCurrentDevice().deviceType;
  if (hasTwoAxes()) return true;
  // One condition alone is not enough: the sensor needs the trait and the mouse its own row,
  // matched by id.
  return !!traitsOfSensor(sensor).hasAdvancedSettings && vq6601MouseRows.some((row) => row.id === id);
}

function AdvancedCard() {
  // The switches have opposite defaults: the first needs a trait of the sensor, the second shows
  // unless the device type opts out, so a type without `other` has it.
  const { 鼠标设置: settings, deviceType } = appStore.getCurrentDevice();
  return (
    <SettingCard title="高级设置">
      {traitsOfSensor(deviceType.sensor).hasFPS && (
        <SwitchRow
          text="击杀模式"
          help="檀莺竞技模式提示文本"
          value={settings.FPS}
          onChange={(isOn) => {
            settings.FPS = isOn;
          }}
        />
      )}
      {!deviceType.other?.noMotionSync && (
        <SwitchRow
          text="运动同步"
          value={settings.运动同步}
          onChange={(isOn) => {
            settings.运动同步 = isOn;
          }}
        />
      )}
    </SettingCard>
  );
}
