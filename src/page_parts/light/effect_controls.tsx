import { getStrings } from '../../JSON';
import { appStore, type Light } from '../../store';
import { FlexBox, SelectableButton, TextLabel, TileGrid } from '../../ui_kit';
import { Fitted } from '../panels/fitted';
import { LightColorModeSelector } from './light_color_mode_selector';
import { LightParamsPanel } from './light_params_panel';
import './light.css';

export interface EffectControlsProps {
  type: Light;
  /** in display order */
  effects: string[];
  textKeyOf: (effect: string) => string;
  /** called for an effect that needs the driver service while there is none; without it such an effect is locked */
  onServiceNeeded?: () => void;
  /** under the effects */
  hint?: string;
  /** px; with less the controls become smaller */
  width?: number;
  /** how much larger they may become with more */
  mostZoom?: number;
  /** What can be changed stands under its heading, not centred below it. */
  isLeftAligned?: boolean;
}

/** px, of a line under the effects */
const noteHeight = 30;

/** The effects of a light, and beside them what can be changed about the one that runs. */
export function EffectControls(props: EffectControlsProps) {
  const { type, effects, textKeyOf, onServiceNeeded, hint, width = 1130, mostZoom, isLeftAligned } = props;
  const strings = getStrings();
  const device = appStore.getCurrentDevice();
  const isSavingPower = device.其他设置.省电模式是否开启;
  const notes = [isSavingPower ? strings.省电模式下无法设置灯效 : '', hint].filter((note) => !!note);
  const isLocked = (effect: string) => {
    const refusal = appStore.refusalOfLightEffect(device, type, effect);
    return refusal === 'needs driver service' ? !onServiceNeeded : refusal !== undefined;
  };
  const choose = (effect: string) => {
    const refusal = appStore.chooseLightEffect(appStore.getCurrentDevice(), type, effect);
    if (refusal === 'needs driver service') onServiceNeeded?.();
  };
  return (
    <div className="light-room">
      <Fitted
        width={width}
        mostZoom={mostZoom}
        height={350 + notes.length * noteHeight}
        className="light-controls"
      >
        <section className="light-effects">
          <TextLabel type="小标题" text={strings.灯效} />
          <div className="light-effect-grid">
            <TileGrid>
              {effects.map((effect) => (
                <SelectableButton
                  key={effect}
                  w={120}
                  h={40}
                  text={strings[textKeyOf(effect)]}
                  isCurrent={effect === device[type].lightType}
                  disabled={isLocked(effect)}
                  onClick={() => choose(effect)}
                />
              ))}
            </TileGrid>
          </div>
          {notes.map((note) => (
            <TextLabel key={note} type="提示文本" text={note} wrap />
          ))}
        </section>
        <section className="light-settings" data-left={isLeftAligned}>
          <TextLabel type="小标题" text={strings.灯光编辑} />
          <FlexBox type={isLeftAligned ? '上下___交叉轴居左' : '上下'} className="light-param">
            <TextLabel type="正文内容" text={strings.颜色} />
            <LightColorModeSelector currentLightData={appStore.lightEffectInUse(device, type)} type={type} />
          </FlexBox>
          {isLeftAligned ? (
            <LightParamsPanel type={type} title="上下___交叉轴居左" 二级标题="左右" />
          ) : (
            <LightParamsPanel type={type} />
          )}
        </section>
      </Fitted>
    </div>
  );
}
