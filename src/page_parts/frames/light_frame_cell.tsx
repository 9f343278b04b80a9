/*
 * Draws one light frame as a number button and, unless hidden, its delay, which a click turns into
 * a text field. Which frame is being edited is the parent's knowledge, reported through `onEdit`,
 * while the typed text lives in the field until it is saved to `appStore` or dropped.
 */
import { memo, useRef, useState } from 'react';
import { appStore } from '../../store';
import { TextField } from '../../ui_kit';
import { limitedDelay } from './limited_delay';

interface LightFrameCellProps {
  index: number;
  /** hidden without one */
  delay: number | undefined;
  isCurrent: boolean;
  isEdited: boolean;
  /** called with the frame whose delay is edited from now on, if any */
  onEdit: (index: number | undefined) => void;
}

const selectFrame = (index: number) => appStore.state_lightCustomizationPage.selectFrame(index);

/** The number of a frame and its delay. Its colours show on the keyboard: paint leaves the cell as it is. */
export const LightFrameCell = memo(function LightFrameCell(props: LightFrameCellProps) {
  const { index, delay, isCurrent, isEdited, onEdit } = props;
  return (
    <div className="light-frame" aria-current={isCurrent}>
      <button type="button" className="light-frame-number" onClick={() => selectFrame(index)}>
        {index + 1}
      </button>
      {delay === undefined ? null : isEdited ? (
        <div className="light-frame-delay">
          <DelayField index={index} delay={delay} onEnd={() => onEdit(undefined)} />
          <span>cs</span>
        </div>
      ) : (
        <button
          type="button"
          className="light-frame-delay"
          onClick={() => {
            selectFrame(index);
            onEdit(index);
          }}
        >
          <span>{delay}</span>
          <span>cs</span>
        </button>
      )}
    </div>
  );
});

/**
 * Defined outside the component so that the ref stays the same function: React calls a new ref
 * function after each render, which would select the text again at every keystroke. React may pass
 * null on removal.
 */
function beginTyping(field: HTMLInputElement | null) {
  field?.focus();
  field?.select();
}

interface DelayFieldProps {
  index: number;
  delay: number;
  onEnd: () => void;
}

function DelayField({ index, delay, onEnd }: DelayFieldProps) {
  const [text, setText] = useState(String(delay));
  // Enter or Escape removes the field, and a blur may follow. The first ending counts; otherwise
  // that blur could save a text which Escape had dropped.
  const isOver = useRef(false);
  function end(isMeant: boolean) {
    if (isOver.current) return;
    isOver.current = true;
    // An emptied field keeps the old delay, but "0" is a non-empty text and is stored as 0.
    if (isMeant && text) appStore.state_lightCustomizationPage.setFrameDelay(index, Number(text));
    onEnd();
  }
  return (
    <TextField
      ref={beginTyping}
      inputMode="numeric"
      aria-label={`${index + 1} cs`}
      value={text}
      onChange={(typed) => /^\d*$/.test(typed) && setText(limitedDelay(typed))}
      onBlur={() => end(true)}
      onKeyDown={({ key }) => {
        if (key === 'Enter' || key === 'Escape') end(key === 'Enter');
      }}
    />
  );
}
