/*
 * Edits the four combinations of one key together with the points of travel that trigger them.
 * Everything being edited lives in the store, not in React state: selecting a key loads its
 * binding there, typing and clicking change the current row, and confirming writes the result to
 * the device. The page redraws through useFrameRefresh, since these changes call no setter.
 */
import { useLayoutEffect } from 'react';
import { getStrings, type StringsTable } from '../../../../JSON';
import { appStore, KeyboardSettingsSubpage } from '../../../../store';
import { KeyBindingCell, useFrameRefresh } from '../../../../ui_kit';
import { typeInto } from '../combo_lists';
import { confirmBinding } from '../confirm_binding';
import { AdvancedKeyEditorFrame } from '../editor_frame';
import { useTypedKeys } from '../typed_keys';
import { DksTravelHeader } from './dks_travel_header';
import { DksTriggerBar } from './dks_trigger_bar';

/**
 * Fetched anew at each use, so handlers do not hold on to an object that the store may have
 * replaced.
 */
const state = () => appStore.state_高级键_动态键程;
const rows = [0, 1, 2, 3];

/** One key with four combinations, each bound to points of its way down and up. */
export function DksPage() {
  useFrameRefresh();
  const key = appStore.当前选中按键_单键;
  useLayoutEffect(() => {
    appStore.current键盘设置页SubpageIndex = KeyboardSettingsSubpage.高级设置;
    appStore.openAdvancedKeysTab('动态键程');
    // Leaving the page drops what was not confirmed, so the next visit does not begin with
    // leftovers.
    return () => appStore.reset_高级键_动态键程();
  }, []);
  // biome-ignore lint/correctness/useExhaustiveDependencies: the store may have changed it meanwhile
  useLayoutEffect(() => {
    // Runs after the effect above on mounting, and again for each newly selected key. Without a
    // key the editor is emptied.
    if (key) appStore.同步到界面_高级键_动态键程();
    else appStore.reset_高级键_动态键程();
  }, [key]);
  const strings = getStrings();
  return <DksEditor strings={strings} onConfirm={confirm} />;
}

/** Without a trigger point the key would do nothing any more. */
const isEverSent = (row: number) =>
  appStore.comboKeysAtRow(row).length > 0 && state().array_动态行程[row]!.some((mode) => mode !== 0);

/**
 * One row with both keys and a trigger point is enough; the others may stay empty. If there is
 * none, missing holds the message, and confirmBinding shows it instead of calling the bind
 * function.
 */
const confirm = () =>
  confirmBinding(() => appStore.同步到设备_高级键_dks_组合键(), {
    missing: !rows.some(isEverSent) && '请先设置触发点',
  });

function DksEditor({ strings, onConfirm }: { strings: StringsTable; onConfirm: () => void }) {
  // Typing changes the returned array in place, so this has to be the store's own list and not a
  // copy. It is a function because currentRow can change between two keystrokes.
  const keysOfRow = () => appStore.comboKeysAtRow(state().currentRow);
  useTypedKeys(
    {
      goOn() {
        // After the last row it goes back to the first: (3 + 1) % 4 = 0.
        state().currentRow = (state().currentRow + 1) % rows.length;
      },
      takeBack: () => keysOfRow().pop(),
      take: (typed) => typeInto(keysOfRow(), typed),
    },
    !!appStore.当前选中按键_单键,
  );
  return (
    <AdvancedKeyEditorFrame
      strings={strings}
      selectedKeys={keysOfRow()}
      onKeyClick={(picked) => appStore.handleClick_组合键_动态行程(picked)}
      onConfirm={onConfirm}
    >
      <div className="dks">
        <DksTravelHeader />
        {rows.map((row) => (
          <DksRow key={row} row={row} />
        ))}
      </div>
    </AdvancedKeyEditorFrame>
  );
}

function DksRow({ row }: { row: number }) {
  return (
    <>
      <KeyBindingCell
        comboKeys={appStore.comboKeysAtRow(row)}
        text={appStore.comboKeysTextAtRow(row)}
        isSelected={state().currentRow === row}
        disabled={!appStore.当前选中按键_单键}
        onClick={() => {
          state().currentRow = row;
        }}
      />
      <DksTriggerBar
        triggerMode={state().array_动态行程[row]!}
        setTriggerMode={(modes) => {
          // The bar hands over a new array for the whole row, which replaces the old one; the
          // other rows are not touched.
          state().array_动态行程[row] = modes;
        }}
      />
    </>
  );
}
