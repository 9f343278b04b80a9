import { useEffect } from 'react';
import { getStrings, type TextKey } from '../../../../JSON';
import { Fitted, useTestKeys } from '../../../../page_parts';
import { appStore } from '../../../../store';
import { OnOffSwitch, TextLabel, useFrameRefresh } from '../../../../ui_kit';
import { KeyTest } from './key_test';
import './key_test.css';
import { LivePressTestSwitch } from './press_test_switch';
import { TravelScaleChart } from './travel_scale_chart';

/** Shows how deep a key is pressed, and which keys arrive. */
export function KeyTestPage() {
  useFrameRefresh();
  useEffect(() => {
    appStore.switchSelectionMode('单选');
    appStore.state_模拟测试 = appStore.createState_模拟测试();
  }, []);
  const test = appStore.state_模拟测试;
  useLiveTravel(test.模拟测试_已开启);

  return (
    <Fitted width={900} height={280} className="magnetic-page key-test">
      <section>
        <TestSwitch
          title="行程测试"
          value={test.模拟测试_已开启}
          onChange={(isOn) => {
            test.模拟测试_已开启 = isOn;
          }}
        />
        <div className="key-test-pictures">
          <LivePressTestSwitch />
          <TravelScaleChart />
        </div>
      </section>
      <section>
        <TestSwitch
          title="按键测试"
          value={test.按键测试_已开启}
          onChange={(isOn) => {
            test.按键测试_已开启 = isOn;
          }}
        />
        <KeyTest isOn={test.按键测试_已开启} />
      </section>
    </Fitted>
  );
}

/**
 * The keyboard reports how deep its keys are, but not which one moves: the key arrives by itself and is selected,
 * for its limits. What was switched on is switched off on the same keyboard, whichever is current by then.
 */
function useLiveTravel(isOn: boolean) {
  const device = appStore.getCurrentDevice();
  useEffect(() => {
    if (!isOn) return;
    return () => {
      device.磁轴.模拟测试_是否开始 = false;
      device.磁轴.模拟测试数值 = 0;
      appStore.set当前选中按键(null);
    };
  }, [isOn, device]);
  useTestKeys(isOn, {
    onKeyDown: ({ code }) => {
      appStore.set当前选中按键(code);
    },
  });
}

interface TestSwitchProps {
  title: TextKey;
  value: boolean;
  onChange: (isOn: boolean) => void;
}

function TestSwitch({ title, value, onChange }: TestSwitchProps) {
  const name = getStrings()[title];
  return (
    <div className="magnetic-group">
      <TextLabel type="小标题" text={name} />
      <OnOffSwitch name={name} style={{ margin: 0 }} value={value} onChange={onChange} />
    </div>
  );
}
