/*
 * Shows the depths that belong to the four trigger points and lets the user change the one that
 * can be set. That single value serves both the way down and the way up, so either of its cells
 * opens the same dialog. The dialog works on a draft, and the store sees it only on confirming.
 */
import { useState } from 'react';
import { getStrings } from '../../../../JSON';
import { appStore } from '../../../../store';
import {
  DialogShell,
  LiftCustomValueCell,
  LiftMaxValueCell,
  PlainButton,
  PressCustomValueCell,
  PressMaxValueCell,
  TextLabel,
  VerticalTravelSlider,
} from '../../../../ui_kit';
import { heldStep } from '../../travel/travel_settings/travel_values';
import { ConfiguredKey } from '../editor_frame';

const state = () => appStore.state_高级键_动态键程;
/**
 * Fixed to two places, so 1.5 reads as 1.50mm and the text keeps its form while the slider moves.
 */
const inMillimetres = (mm: number) => `${mm.toFixed(2)}mm`;

/** The key, and how deep it is at each of the four points under which the rows have their marks. */
export function DksTravelHeader() {
  // The dialog is mounted only while this is true, so each opening starts with a fresh draft from
  // the store.
  const [isAsking, setAsking] = useState(false);
  const { 触发行程, 最大行程 } = state();
  const ask = () => setAsking(true);
  return (
    <>
      <ConfiguredKey />
      <div className="dks-travels">
        <PressCustomValueCell text={inMillimetres(触发行程)} onClick={ask} />
        <PressMaxValueCell text={`${最大行程}mm`} />
        <LiftMaxValueCell text={`${最大行程}mm`} />
        <LiftCustomValueCell text={inMillimetres(触发行程)} onClick={ask} />
      </div>
      {isAsking && <DksTravelDialog onClose={() => setAsking(false)} />}
    </>
  );
}

function DksTravelDialog({ onClose }: { onClose: () => void }) {
  // The limits come from the store along with the value; the slider's handler holds each new draft
  // between them.
  const { 触发行程, 触发行程最小值: min, 触发行程最大值: max } = state();
  // Rounding removes the remains of binary fractions, so that 1.2000000001 starts as 1.2. The
  // slider's handler rounds in the same way, which keeps the draft at whole hundredths.
  const [value, setValue] = useState(Number(触发行程.toFixed(2)));
  const strings = getStrings();
  return (
    <DialogShell onClose={onClose}>
      <div className="dks-dialog">
        <div>
          <TextLabel type="正文内容_黑底白字" text={strings.触发点设定} />
          <TextLabel
            type="正文内容_黑底白字"
            text={strings.设置按键起点和完全松开按键的触发点}
            wrap
            style={{ fontSize: 14 }}
          />
          <div className="dks-dialog-buttons">
            <PlainButton text={strings.取消} onClick={onClose} />
            <PlainButton
              text={strings.确认}
              onClick={() => {
                // The only place where the draft reaches the store. Cancelling just closes the
                // dialog, and the old depth stays.
                state().触发行程 = value;
                onClose();
              }}
            />
          </div>
        </div>
        <div className="dks-dialog-slider">
          <VerticalTravelSlider
            name={strings.触发点设定}
            value={value}
            str={inMillimetres(value)}
            min={min}
            max={max}
            step={heldStep(0.01)}
            死区Value={0}
            隐藏死区
            onChange={(travel) => setValue(Number(Math.max(min, Math.min(travel, max)).toFixed(2)))}
          />
        </div>
      </div>
    </DialogShell>
  );
}
