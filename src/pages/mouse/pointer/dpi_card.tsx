/*
 * Lists the DPI stages of the current mouse, each with a switch, a radio button and, while it is
 * on, a slider with field and colour. The stages are read anew at each render and every change
 * goes through the object from dpiStages, so the card keeps no state of its own.
 */
import { getStrings } from '../../../JSON';
import { LightColourButton } from '../../../page_parts';
import { OnOffSwitch, PlainButton, RadioButton, TextLabel } from '../../../ui_kit';
import { SettingCard } from '../setting_card';
import { DpiControl } from './dpi_control';
import { dpiStages } from './dpi_stages';

/** All stages below each other, both axes alike. */
export function DpiCard({ onOpenStage }: { onOpenStage: () => void }) {
  const strings = getStrings();
  const dpi = dpiStages();
  // A mouse that has told no stages gets none: dpiStages fills up a list only when it has at least
  // one entry.
  if (dpi.stages.length === 0)
    return (
      <SettingCard title="DPI调节">
        <div className="no-dpi">{strings.暂无数据}</div>
      </SettingCard>
    );
  // x is shown and written to both axes. A stage with x 400 and y 700 shows 400, and the first
  // change of its value makes both alike.
  return (
    <SettingCard
      title="DPI调节"
      titletooltip="指鼠标移动每英寸点数DPI值鼠标滑动距离相同时DPI越高指针在屏幕移动距离越远"
      titleButtons={
        <>
          <PlainButton w={160} h={35} text={strings.DPI设置} onClick={onOpenStage} />
          <PlainButton w={120} h={35} text={strings.重置} onClick={dpi.reset} />
        </>
      }
    >
      <div className="dpi-stages" role="radiogroup">
        {dpi.stages.map((stage, place) => (
          // biome-ignore lint/suspicious/noArrayIndexKey: a stage is its place
          <div key={place} className="dpi-stage">
            <OnOffSwitch
              name={`DPI ${place + 1}`}
              style={{ margin: 0 }}
              value={stage.x !== 0}
              onChange={(isOn) => dpi.turn(place, isOn)}
            />
            <RadioButton
              text={`DPI ${place + 1}`}
              isSelected={place === dpi.current}
              onClick={() => dpi.choose(place)}
            />
            {stage.x !== 0 && (
              <DpiControl
                {...dpi}
                name={`DPI ${place + 1}`}
                value={stage.x}
                onChange={(x) => dpi.setValue(place, { x, y: x })}
              >
                <LightColourButton color={stage.rgb} onChange={(rgb) => dpi.setColour(place, rgb)} />
              </DpiControl>
            )}
          </div>
        ))}
      </div>
      <TextLabel type="提示文本" text={`*${strings.可通过输入框编辑或拖动滑块改变DPI值}`} wrap />
    </SettingCard>
  );
}
