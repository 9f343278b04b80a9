/*
 * Edits the dead zones at the bottom and, where supported, at the top of the travel. The sliders
 * work on local drafts, so nothing is saved until the user confirms; cancelling just calls back.
 * Both zones share one component that shows a hint while its value reads as zero.
 */
import { type ComponentProps, useState } from 'react';
import { getStrings, type TextKey } from '../../../../JSON';
import { appStore } from '../../../../store';
import { PlainButton, TextLabel, travelSliders, useFrameRefresh } from '../../../../ui_kit';
import { heldStep, inMillimetres, saveDeadZones } from './travel_values';

const whiteText = '正文内容_黑底白字';

interface DeadZoneDialogProps {
  /** Firmware that lets the dead zone take the whole travel. */
  isOldFirmware: boolean;
  onCancel: () => void;
  onConfirm: () => void;
}

/** The ends of the travel where a key does not answer. */
export function DeadZoneDialog({ isOldFirmware, onCancel, onConfirm }: DeadZoneDialogProps) {
  useFrameRefresh();
  const state = appStore.state_行程设置;
  // The drafts take the store's values only when the dialog mounts; later changes in the store do
  // not move the sliders.
  const [bottom, setBottom] = useState(state.死区);
  const [top, setTop] = useState(state.topDeadZone);
  const strings = getStrings();
  const hasNoKeys = appStore.selectedKeys.length === 0;
  // Old firmware gets a range from 0 in fixed steps of 0.1, while its maximum still comes from the
  // store.
  const bottomRange = isOldFirmware
    ? { min: 0, max: state.死区最大值, step: 0.1 }
    : { min: state.死区最小值, max: state.死区最大值, step: heldStep(state.死区步进) };

  return (
    <div className="dead-zones">
      <div className="dead-zones-explanation">
        <TextLabel type={whiteText} text={strings.按键底部死区设定} />
        <TextLabel type={whiteText} text={strings.死区设定说明} wrap style={{ fontSize: 14 }} />
        <div className="magnetic-group">
          <PlainButton text={strings.取消} disabled={hasNoKeys} onClick={onCancel} />
          <PlainButton
            text={strings.确认}
            disabled={hasNoKeys}
            onClick={() => {
              // Both drafts are saved before the caller hears of it. Without support for a top
              // dead zone its slider is missing, and the value read at mounting is passed on
              // unchanged.
              saveDeadZones(bottom, top);
              onConfirm();
            }}
          />
        </div>
      </div>
      {appStore.isSupportTopDeadZone && (
        <Zone
          title="顶部死区"
          hintAtZero="顶部死区为0时的提示文本"
          Slider={travelSliders.TopDeadZone}
          value={top}
          min={state.topDeadZoneMin}
          max={state.topDeadZoneMax}
          step={heldStep(state.topDeadZoneStep)}
          onChange={setTop}
        />
      )}
      <Zone
        title="底部死区"
        hintAtZero="底部死区为0时的提示文本"
        Slider={travelSliders.DeadZone}
        value={bottom}
        {...bottomRange}
        onChange={setBottom}
      />
    </div>
  );
}

/**
 * The name is left out because Zone sets it from the title.
 */
interface ZoneProps extends Omit<ComponentProps<typeof travelSliders.DeadZone>, 'name'> {
  title: TextKey;
  hintAtZero: TextKey;
  Slider: typeof travelSliders.DeadZone;
}

function Zone({ title, hintAtZero, Slider, ...slider }: ZoneProps) {
  const strings = getStrings();
  // Compares the rounded value, as tiny remainders would hide the hint: with a precision of 2,
  // 0.004 counts as zero and 0.006 does not.
  const isZero = Number(slider.value.toFixed(appStore.travelPrecision)) === 0;
  return (
    <fieldset className="dead-zone" aria-label={strings[title]}>
      <TextLabel type={whiteText} text={strings[title]} />
      <div className="dead-zone-slider">
        <Slider name={strings[title]} {...slider} str={inMillimetres(slider.value)} />
      </div>
      <div className="dead-zone-hint" style={{ visibility: isZero ? 'visible' : 'hidden' }}>
        <TextLabel type="提示文本" text={strings[hintAtZero]} wrap style={{ fontSize: 12 }} />
      </div>
    </fieldset>
  );
}
