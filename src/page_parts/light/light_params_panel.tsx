/*
 * Shows two sliders and a mode list for the running effect of one light. The panel keeps no values
 * of its own: it reads them from `appStore` when it renders and hands each change straight back,
 * one value at a time.
 */
import { getStrings } from '../../JSON';
import { appStore, type Light, type LightValues } from '../../store';
import { DropDownList, FlexBox, type FlexKind, TextLabel, useFrameRefresh, ValueSlider } from '../../ui_kit';
import './light.css';

export interface LightParamsPanelProps {
  type?: Light;
  /** layout kind of the panel and its sections */
  title?: FlexKind;
  /** layout kind of what stands at the ends of a slider */
  二级标题?: FlexKind;
}

/** Brightness, speed and play mode of the effect that runs. */
export function LightParamsPanel({
  type = 'light',
  title = '上下',
  二级标题 = '上下',
}: LightParamsPanelProps) {
  useFrameRefresh();
  const strings = getStrings();
  const device = appStore.getCurrentDevice();
  const effect = appStore.lightEffectInUse(device, type);
  // Whatever the reason for a refusal, it locks both sliders and the list together.
  const isLocked = appStore.refusalOfLightValues(device, type) !== undefined;
  const change = (values: LightValues) => appStore.changeLightValues(device, type, values);

  const slider = (name: string, field: '亮度' | '速度', low: string, high: string) => {
    // The field name builds the keys, so '亮度' reads `亮度_max` and `亮度_value`. Without an effect
    // both are 0, and a maximum of 0 also disables the slider.
    const max = effect?.[`${field}_max`] ?? 0;
    const value = effect?.[`${field}_value`] ?? 0;
    return (
      <div className="light-slider">
        <SliderEnd kind={二级标题} text={low} value={0} />
        <ValueSlider
          name={name}
          value={value}
          max={max}
          step={1}
          str={String(value)}
          disabled={isLocked || max === 0}
          onChange={(chosen) => change({ [`${field}_value`]: chosen })}
        />
        <SliderEnd kind={二级标题} text={high} value={max} />
      </div>
    );
  };

  // A position without a name is a mode that the effect lacks.
  const modes = (effect?.option_arr ?? []).flatMap((name, value) =>
    name ? [{ value, text: strings[name] || name }] : [],
  );
  // Each mode keeps its position in `option_arr` as its value, since `option_value` refers to
  // that: ['a', '', 'b'] gives the values 0 and 2, not 0 and 1. With no named mode, the list shows
  // a single entry for none and is locked.
  const hasModes = modes.length > 0;

  return (
    <FlexBox type={title} className="light-params">
      <FlexBox type={title} className="light-param">
        <TextLabel type="正文内容" text={strings.灯光亮度} />
        {slider(strings.灯光亮度, '亮度', strings.暗, strings.亮)}
      </FlexBox>
      <FlexBox type={title} className="light-param">
        <TextLabel type="正文内容" text={strings.灯光速度} />
        {slider(strings.灯光速度, '速度', strings.慢, strings.快)}
      </FlexBox>
      <FlexBox type={title} className="light-param">
        <TextLabel type="正文内容" text={strings.灯光播放模式} />
        <DropDownList
          name={strings.灯光播放模式}
          height={40}
          value={hasModes ? (effect?.option_value ?? 0) : 0}
          options={hasModes ? modes : [{ value: 0, text: strings.无 }]}
          disabled={isLocked || !hasModes}
          onChange={(option_value) => change({ option_value })}
        />
      </FlexBox>
    </FlexBox>
  );
}

/**
 * Labels one end of a slider with its word and its limit: for a maximum of 4, the low end shows 0
 * and the high end 4.
 */
function SliderEnd({ kind, text, value }: { kind: FlexKind; text: string; value: number }) {
  return (
    <FlexBox type={kind} className="light-slider-end">
      <TextLabel type="辅助内容" text={text} />
      <TextLabel type="辅助内容" text={String(value)} />
    </FlexBox>
  );
}
