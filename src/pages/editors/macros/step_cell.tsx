/*
 * Draws one macro step and runs the menu that a click on it opens. The step's type picks the face:
 * delays and positions are edited inside their face by way of `edited`, other steps are captured
 * anew through `changeStroke`. The menu goes from open to closing to closed, and an action that
 * must wait for the fade is kept in `chosen` until `onClosed` runs it.
 */
import { memo, useRef, useState } from 'react';
import type { UiMacroEvent } from '../../../devices';
import { usePressOutside } from '../../../page_parts';
import { appStore } from '../../../store';
import { useControl } from '../../../ui_kit';
import { type MacroMenuItem, MacroPopMenu } from './macro_pop_menu';
import { DelayFace, type NumberName, PositionFace } from './number_faces';
import { addPositionAfter, addStrokeAfter, changeStroke, deleteStep } from './step_actions';
import { StrokeFace } from './stroke_face';

export interface StepCellProps {
  /**
   * Must be the object from the macro's list and not a copy, since the edits look it up with
   * `indexOf`.
   */
  step: UiMacroEvent;
  /** What the cell shows: it draws itself anew only when this changes, since steps are edited in place. */
  look: string;
}

/** One step of the macro, with a menu of what can be done with it. */
export const StepCell = memo(function StepCell({ step }: StepCellProps) {
  const cell = useRef<HTMLDivElement>(null);
  const menu = useRef<HTMLDivElement>(null);
  /** Done once the menu has faded. */
  const chosen = useRef<() => void>(undefined);
  const [menuState, setMenuState] = useState<'open' | 'closing' | 'closed'>('closed');
  // The initializer runs at mount only, so a position cell that is already there doesn't open when
  // the flag is set for a new one.
  const [edited, setEdited] = useState<NumberName | undefined>(() =>
    step.type === 'position' && appStore.shouldAutoFocusPositionMacro ? 'x' : undefined,
  );
  useControl(cell, {});
  usePressOutside(menuState === 'open', [cell, menu], () => setMenuState('closing'));

  // Takes the menu away without its closing phase, so the action can't wait for `onClosed` and
  // runs here.
  const atOnce = (act: (step: UiMacroEvent) => void) => () => {
    setMenuState('closed');
    chosen.current = undefined;
    act(step);
  };
  const afterFading = (act: () => void) => () => {
    chosen.current = act;
    setMenuState('closing');
  };
  function change() {
    if (step.type === 'delay') setEdited('delay');
    else if (step.type === 'position') setEdited('x');
    else changeStroke(step);
  }
  const items: MacroMenuItem[] = [
    {
      text: '添加',
      direction: 'top',
      children: [
        { text: '按键', onClick: atOnce(addStrokeAfter) },
        { text: '坐标', onClick: atOnce(addPositionAfter) },
      ],
    },
    { text: '修改', direction: 'right', onClick: afterFading(change) },
    { text: '删除', direction: 'bottom', onClick: afterFading(() => deleteStep(step)) },
  ];

  function toggleMenu() {
    // Clicks do nothing while a number is edited, while a chosen action waits for the fade, or
    // while recording isn't stopped.
    if (edited || chosen.current || appStore.宏编辑.isRecord !== 'stop') return;
    setMenuState(menuState === 'open' ? 'closing' : 'open');
  }
  return (
    // biome-ignore lint/a11y: `useControl` makes it a button
    <div
      ref={cell}
      className="macro-step"
      data-step={step.type}
      data-open={menuState === 'open' || undefined}
      onClick={toggleMenu}
    >
      {step.type === 'delay' && <DelayFace step={step} edited={edited} setEdited={setEdited} />}
      {step.type === 'position' && <PositionFace step={step} edited={edited} setEdited={setEdited} />}
      {step.type !== 'delay' && step.type !== 'position' && <StrokeFace step={step} />}
      {menuState !== 'closed' && (
        <MacroPopMenu
          targetElement={cell.current!}
          menuElement={menu}
          items={items}
          isClosing={menuState === 'closing'}
          onClosed={() => {
            setMenuState('closed');
            // After a press outside `chosen` is empty and the menu just closes. Until the ref is
            // emptied, `toggleMenu` ignores clicks.
            chosen.current?.();
            chosen.current = undefined;
          }}
        />
      )}
    </div>
  );
});
