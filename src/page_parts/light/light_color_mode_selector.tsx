import { type CSSProperties, useRef } from 'react';
import { getStrings } from '../../JSON';
import { appStore, type Light, type LightColour, type LightEntry } from '../../store';
import {
  brightnessOf,
  FlexBox,
  type FlexKind,
  openColorPicker,
  SelectableButton,
  toHexColor,
  useFrameRefresh,
} from '../../ui_kit';

export interface LightColorModeSelectorProps {
  /** the device's own record of the effect that runs; without one the row is inert */
  currentLightData?: LightEntry;
  type?: Light;
  disabled?: boolean;
  /** layout kind of the row */
  title?: FlexKind;
}

/** Lets the light effect run through all colours, or keep to one. */
export function LightColorModeSelector(props: LightColorModeSelectorProps) {
  const { currentLightData, type = 'light', title } = props;
  const disabled = props.disabled || !currentLightData;
  useFrameRefresh();
  const anchor = useRef<HTMLDivElement>(null);
  const strings = getStrings();
  const device = appStore.getCurrentDevice();
  const isFixed = appStore.refusalOfLightColour(device, type) !== undefined;
  const hasColour = appStore.lightEffectInUse(device, type)?.has_color;
  const { color_type, color_value = 0 } = currentLightData ?? {};
  const isOneColour = color_type === '单色';

  const choose = (colour: LightColour, target = appStore.getCurrentDevice()) =>
    appStore.chooseLightColour(target, type, colour);
  const chooseColour = () => {
    // The chooser stays open when another device takes the place of this one.
    const target = appStore.getCurrentDevice();
    choose({ color_type: '单色' }, target);
    openColorPicker({
      div: anchor.current,
      value: toHexColor(color_value),
      position: title ? { top: '-25px', left: '45px' } : { top: '25px', left: '-175px' },
      onChange: (colour) => {
        choose({ color_value: colour }, target);
        if (target === appStore.getCurrentDevice()) appStore.paintSelectedKeys(colour);
      },
    });
  };
  return (
    <FlexBox w="full" type={title ?? '左右___主轴居中'} style={{ ...rowStyle, ...(disabled && inertStyle) }}>
      <SelectableButton
        text={strings.炫彩}
        w={130}
        h={44}
        disabled={isFixed}
        isCurrent={color_type === '炫彩'}
        onClick={() => choose({ color_type: '炫彩' })}
      />
      <div style={{ display: 'flex' }}>
        <SelectableButton
          // Its face keeps the paint that it was given, and a disabled button shows the face of an unchosen one.
          key={isFixed ? 'fixed' : 'free'}
          text={strings.自定义色彩}
          w={130}
          h={44}
          disabled={isFixed}
          isCurrent={isOneColour}
          onClick={chooseColour}
          style={hasColour && isOneColour ? paintedIn(color_value) : undefined}
        />
        <div ref={anchor} style={{ width: 0, height: 0 }} />
      </div>
    </FlexBox>
  );
}

/** The button in the colour itself, with a text that reads on it and an edge where it is nearly white. */
function paintedIn(colour: number): CSSProperties {
  const brightness = brightnessOf(colour);
  const isPale = brightness > 240;
  return {
    background: toHexColor(colour),
    WebkitTextFillColor: brightness > 128 ? '#000000' : '#FFFFFF',
    border: isPale ? '1px solid rgb(0 0 0 / 20%)' : 'none',
    boxShadow: isPale ? '0 0 0 1px rgb(0 0 0 / 10%)' : 'none',
  };
}

const rowStyle: CSSProperties = { gap: 40, flexWrap: 'wrap' };
const inertStyle: CSSProperties = { opacity: 0.5, pointerEvents: 'none', cursor: 'not-allowed' };
