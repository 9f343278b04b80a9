import type { ReactNode } from 'react';
import { getStrings, type TextKey } from '../../../JSON';
import { appStore } from '../../../store';
import { FontFitWrapper, TextLabel } from '../../../ui_kit';

interface LegendRowProps {
  text: TextKey;
  /** of a plain swatch */
  colour?: string;
  /** what stands in place of a plain swatch */
  children?: ReactNode;
}

/** Says what a colour or mark on the keyboard picture means. */
export function LegendRow({ text, colour, children }: LegendRowProps) {
  return (
    <div className="key-page-legend">
      {children ?? <span className="key-page-swatch" style={{ background: colour }} />}
      <FontFitWrapper>
        <TextLabel type="辅助内容" text={getStrings()[text]} />
      </FontFitWrapper>
    </div>
  );
}

/** The badge in the corner of a key; only some models have switches of several types. */
export function SwitchTypeLegend() {
  if (!appStore.shouldSwitchBeDisplayed) return null;
  return (
    <LegendRow text="轴体类型">
      <span className="key-page-swatch key-page-swatch-switch" />
    </LegendRow>
  );
}

/** The travels that keys show on the magnetic tab. */
export function TravelLegend() {
  const rows = [
    { text: '按下行程', color: '#FE4545' },
    { text: '抬起行程', color: '#00B2FF' },
    { text: 'RT行程', color: '#F8EA29' },
  ] as const;
  return rows.map(({ text, color }) => (
    <LegendRow key={text} text={text}>
      <span className="key-page-sample" style={{ color }}>
        2.00
      </span>
    </LegendRow>
  ));
}
