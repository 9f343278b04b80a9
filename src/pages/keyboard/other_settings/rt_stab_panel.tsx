/*
 * A small panel with a switch for RT stabilising and a slider for its strength, both kept in the
 * store.
 */
import { getStrings } from '../../../JSON';
import { HelpMark } from '../../../page_parts';
import { appStore } from '../../../store';
import { OnOffSwitch, TextLabel, travelSliders, useFrameRefresh } from '../../../ui_kit';
import './rt_stab_panel.css';

/** Keeps rapid trigger from answering to a trembling finger. */
export function RTStabPanel() {
  useFrameRefresh();
  // The slider is hidden by visibility, not removed, so the panel keeps its size when the switch
  // is turned. Its four positions are 25, 50, 75 and 100.
  const { isRTStab启用: isOn } = appStore.state_行程设置;
  const name = getStrings().RTStab_RT增稳算法;
  return (
    <div className="rt-stab">
      <div className="rt-stab-title">
        <TextLabel type="正文内容_黑底白字" text={name} />
        <HelpMark text="弹窗_RTStab提示文本" position="top" />
        <OnOffSwitch name={name} value={isOn} onChange={() => appStore.toggleRTStab()} />
      </div>
      <div className="rt-stab-slider" style={{ visibility: isOn ? 'visible' : 'hidden' }}>
        <travelSliders.RT_Stab
          name={name}
          min={25}
          max={100}
          step={25}
          value={appStore.getRTStabValue()}
          onChange={(value) => appStore.设置RTStab(value)}
        />
      </div>
    </div>
  );
}
