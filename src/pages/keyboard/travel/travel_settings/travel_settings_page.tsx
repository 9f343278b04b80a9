import { useEffect } from 'react';
import { getStrings } from '../../../../JSON';
import { Fitted, HelpMark } from '../../../../page_parts';
import { appStore } from '../../../../store';
import { isDragging, OnOffSwitch, PlainButton, TextLabel, useFrameRefresh } from '../../../../ui_kit';
import './travel_settings.css';
import { KeyChoice } from '../key_choice';
import { ModeMenuItem } from './mode_menu_item';
import { RapidTriggerPanel } from './rapid_trigger_panel';
import { TravelPanel } from './travel_panel';
import { travelModes } from './travel_presets';
import { saveTravels } from './travel_values';
import { type TravelModeChoice, useTravelMode } from './use_travel_mode';

/** Travel, rapid trigger and dead zones of the selected keys. */
export function TravelSettingsPage() {
  useFrameRefresh();
  const travelMode = useTravelMode();
  useLastSelectedKey();

  if (!travelMode.isOldFirmware)
    return (
      <Fitted width={1090} height={290} className="magnetic-page travel-settings">
        <div className="magnetic-row">
          <KeyChoice w={66} h={36} />
          <SaveChoice />
          <PlainButton
            text={getStrings().RTStab}
            onClick={() => {
              appStore.isShowRTStabSettingsDialogWindow = true;
            }}
          />
          <AntiMistouch />
        </div>
        <Panels {...travelMode} />
      </Fitted>
    );
  return (
    <Fitted width={1240} height={290} className="magnetic-page travel-settings-with-modes">
      {travelMode.hasModes && <ModeMenu {...travelMode} />}
      <div className="travel-settings">
        {travelMode.mode === '自定义模式' && (
          <div className="magnetic-row">
            <KeyChoice />
            <SaveChoice />
          </div>
        )}
        <Panels {...travelMode} />
      </div>
    </Fitted>
  );
}

/** Of several keys the one chosen last is shown, also after it was read anew. */
function useLastSelectedKey() {
  const key = appStore.selectedKeys.at(-1);
  const records = appStore.getCurrentDevice().磁轴.所有按键;
  const record = records.find(({ 按键 }) => 按键 === key);
  const state = appStore.state_行程设置;
  // What he drags stays in his hand, whatever the keyboard tells of his last edit meanwhile.
  const isHeld = isDragging();
  // biome-ignore lint/correctness/useExhaustiveDependencies: the user may set them apart before they differ
  useEffect(() => {
    state.isUnsaved = false;
    if (!key) state.is单独设置按下抬起行程_非RT = false;
    else if (record?.行程设置.type === '行程设置')
      state.is单独设置按下抬起行程_RT = record.rt按下 !== record.rt抬起;
  }, [key]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: a record that was read anew is another one
  useEffect(() => {
    if (key && !state.isUnsaved && !isHeld) appStore.同步选中按键行程设置(key);
  }, [key, record, isHeld]);
  // biome-ignore lint/correctness/useExhaustiveDependencies: after a reset the keyboard may tell late what it holds
  useEffect(() => {
    if (appStore.selectedKeys.length === 0) appStore.同步磁轴设置页面数据();
  }, [records]);
}

function Panels(travelMode: TravelModeChoice) {
  return (
    <div className="travel-panels">
      <TravelPanel {...travelMode} />
      <RapidTriggerPanel {...travelMode} />
    </div>
  );
}

function SaveChoice() {
  const strings = getStrings();
  const state = appStore.state_行程设置;
  return (
    <div className="magnetic-group">
      <TextLabel type="正文内容" text={strings['保存方式: 自动保存']} />
      <HelpMark text="开启可自动保存设置，关闭则需手动点击确认按钮保存" position="top" />
      <OnOffSwitch
        name={strings['保存方式: 自动保存']}
        style={{ margin: 0 }}
        value={state.autoSaveMode}
        onChange={(isOn) => {
          state.autoSaveMode = isOn;
          if (isOn && state.isUnsaved) saveTravels();
        }}
      />
      <PlainButton
        text={strings.确认}
        disabled={state.autoSaveMode || appStore.selectedKeys.length === 0}
        onClick={saveTravels}
      />
    </div>
  );
}

function AntiMistouch() {
  return (
    <div className="magnetic-group">
      <TextLabel type="小标题" text={getStrings().防误触模式} />
      <HelpMark text="弹窗_防误触模式提示文本" position="top" />
      <OnOffSwitch
        name={getStrings().防误触模式}
        style={{ margin: 0 }}
        value={appStore.当前防误触}
        onChange={(isOn) => appStore.设置防误触(isOn)}
      />
    </div>
  );
}

function ModeMenu({ mode, choose }: TravelModeChoice) {
  const strings = getStrings();
  return (
    <div className="travel-modes">
      <TextLabel type="小标题" text={strings.当前所在模式} />
      {travelModes.map((name) => (
        <ModeMenuItem
          key={name}
          text={strings[name]}
          icon={name}
          isCurrent={name === mode}
          onClick={() => choose(name)}
        />
      ))}
    </div>
  );
}
