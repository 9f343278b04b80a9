import { getStrings } from '../../../../JSON';
import { appStore } from '../../../../store';
import { TextLabel, travelSliders } from '../../../../ui_kit';
import { DistanceBox } from './distance_box';
import { heldStep, inMillimetres, moveTravel, setTravel, type TravelKind } from './travel_values';

const { Press, Release } = travelSliders.TravelDistanceSettings;

interface TravelDialsProps {
  /** mm */
  press: number;
  lift: number;
  /** Each has a dial of its own; else one sets both. */
  isApart: boolean;
  disabled: boolean;
}

const kindsOf = (isApart: boolean): readonly TravelKind[] => (isApart ? ['press', 'lift'] : ['both']);

/** The travels to be dragged, or moved step by step. */
export function TravelSliders({ press, lift, isApart, disabled }: TravelDialsProps) {
  const strings = getStrings();
  const state = appStore.state_行程设置;
  return (
    <div className="travel-slider-pair">
      {kindsOf(isApart).map((kind) => {
        const isLift = kind === 'lift';
        const Slider = isLift ? Release : Press;
        const value = isLift ? lift : press;
        const step = heldStep(isLift ? state.抬起键程步进 : state.按下行程步进);
        const distance = inMillimetres(value);
        return (
          <Slider
            key={isLift ? 'lift' : 'press'}
            name={isLift ? strings.抬起行程 : strings.按下行程}
            travelDistance={value}
            deadzone={state.死区}
            topDeadzone={state.topDeadZone}
            min={state.按下行程最小值}
            max={state.按下行程最大值}
            step={step}
            str={isApart ? `${isLift ? strings.抬起 : strings.按下}\n${distance}` : distance}
            disabled={disabled}
            isApart={isApart}
            onChange={(mm, isFinal) => setTravel(kind, mm, isFinal)}
            onIncreaseButtonClick={() => moveTravel(kind, step)}
            onDecreaseButtonClick={() => moveTravel(kind, -step)}
            onDragging={(isDragging) => {
              state.is滚动行程滚轮 = isDragging;
            }}
            onRefused={askForKey}
          />
        );
      })}
    </div>
  );
}

/** Lights the keyboard picture up when there is no key whose travel could be set. */
function askForKey() {
  if (appStore.selectedKeys.length === 0) appStore.isHighlightKeyboard = true;
}

/** Fields in which the travels are typed. */
export function TravelFields({ press, lift, isApart, disabled }: TravelDialsProps) {
  const strings = getStrings();
  return (
    <div className="travel-fields">
      {kindsOf(isApart).map((kind) => {
        const name = kind === 'lift' ? strings.抬起行程 : strings.按下行程;
        return (
          <div key={kind === 'lift' ? 'lift' : 'press'}>
            <TextLabel type="辅助内容" text={name} />
            <DistanceBox
              value={kind === 'lift' ? lift : press}
              {...appStore.travelRange()}
              step={heldStep(appStore.state_行程设置.按下行程步进)}
              name={name}
              disabled={disabled}
              onChange={(mm) => setTravel(kind, mm)}
            />
          </div>
        );
      })}
    </div>
  );
}
