/*
 * Fills two slots with one key each and writes them to the device as a pair. Snap Key and MDS
 * share one PairEditor and one state, appStore.state_高级键_SnapKey; they differ in the kind, the
 * text and the checks passed as props. A key reaches the current slot by typing, or through the
 * sync that follows a newly selected key. On confirm the pair is checked first and written after,
 * and either a reason for failure is told or the keyboard's interface state is reset.
 */
import { useLayoutEffect } from 'react';
import { getStrings, type TextKey } from '../../../JSON';
import { tellError } from '../../../page_parts';
import { appStore } from '../../../store';
import {
  KeyBindingCell,
  PlainButton,
  SnapKeySlotCell,
  TextLabel,
  useFrameRefresh,
  useKeyLabels,
} from '../../../ui_kit';
import { refuseFnKeys } from './confirm_binding';
import { EditorBox } from './editor_frame';
import { useTypedKeys } from './typed_keys';

const slots = ['按键1', '按键2'] as const;

const state = () => appStore.state_高级键_SnapKey;

interface PairEditorProps {
  kind: 'SnapKey' | 'MDS';
  explanation: TextKey;
  isPaired: (key: string) => boolean;
  /** Pairs of the other kind on boards that have both; a key cannot be in one of each. */
  others?: { isPaired: (key: string) => boolean; refusal: TextKey };
}

/** Binds two keys to each other. */
function PairEditor(props: PairEditorProps) {
  const { kind, explanation } = props;
  useFrameRefresh();
  const { multilingualKeyCodeDisplayText: labels } = useKeyLabels();
  const key = appStore.当前选中按键_单键;
  useLayoutEffect(() => {
    appStore.openAdvancedKeysTab(kind);
    // Runs on leaving and also before the effect of another kind, so the highlight of the picker
    // keys does not outlive the editor that was open.
    return () => {
      appStore.isHighlightKeyCells = false;
    };
  }, [kind]);
  // The slot changes without the key that was picked for the other one.
  // biome-ignore lint/correctness/useExhaustiveDependencies: only a newly selected key fills the slot
  useLayoutEffect(() => appStore.同步到界面_高级键_SnapKey(), [key]);
  // Without takeBack, Backspace is bound like another key. A filled slot is therefore not emptied
  // by typing but overwritten.
  useTypedKeys({
    goOn() {
      state().选中类型 = state().选中类型 === '按键1' ? '按键2' : '按键1';
    },
    take(typed) {
      appStore.isHighlightKeyboard = false;
      // Replaces the slot's key instead of adding to it: with 按键1 selected, typing KeyA and then
      // KeyB leaves KeyB in 按键1, and 按键2 stays as it was.
      state()[state().选中类型] = typed;
    },
  });

  const strings = getStrings();
  return (
    <EditorBox height={200}>
      <TextLabel type="正文内容" text={strings[explanation]} wrap />
      <div className="advanced-key-slots">
        {slots.map((slot, place) => {
          const bound = state()[slot];
          return (
            <div key={slot}>
              <SnapKeySlotCell slot={place === 0 ? 1 : 2} />
              <div>
                <TextLabel type="正文内容" text={strings[slot]} />
                <KeyBindingCell
                  comboKeys={bound ? [bound] : []}
                  text={bound ? labels[bound] || bound : strings.未选择按键}
                  isSelected={state().选中类型 === slot}
                  onClick={() => {
                    state().选中类型 = slot;
                    // The click asks for a key from the keyboard; typing one instead ends the
                    // highlight in take above.
                    appStore.isHighlightKeyboard = true;
                  }}
                />
              </div>
            </div>
          );
        })}
      </div>
      <PlainButton text={strings.确认} onClick={() => confirm(props)} />
    </EditorBox>
  );
}

function confirm({ kind, isPaired, others }: PairEditorProps) {
  const { 按键1: first, 按键2: second } = state();
  if (refuseFnKeys(appStore.当前选中按键_单键, first, second)) return;
  // The first reason that applies wins. Empty slots come first, so that the later checks have two
  // keys to work with; two slots holding KeyA both end at the third check. Membership in a pair of
  // the other kind is told before membership in one of this kind.
  const refusal = (): TextKey | undefined => {
    if (!first) return '请选择按键1';
    if (!second) return '请选择按键2';
    if (first === second) return '请选择不同的按键';
    if (others && [first, second].some(others.isPaired)) return others.refusal;
    if (isPaired(first)) return '请先恢复按键1';
    return isPaired(second) ? '请先恢复按键2' : undefined;
  };
  // The device is written to only when there is no refusal, since ?? skips its right side
  // otherwise. Just a strict false counts as a failed write; a result of undefined passes as
  // success.
  const reason = refusal() ?? (appStore.同步到设备_高级键_SnapKey(kind) === false ? '写入失败' : undefined);
  if (reason) tellError(reason);
  else appStore.reset_键盘状态_UI层();
}

/** On boards with magnetic switches. */
export const SnapKeyPage = () => (
  <PairEditor kind="SnapKey" explanation="绑定2个选定的按键" isPaired={(key) => appStore.getIsSnapKey(key)} />
);

/**
 * Each of the two predicates serves twice: as isPaired in the editor of its own kind and as
 * others.isPaired in the other editor.
 */
const isSnapRemap = (key: string) => appStore.getIsKeyGroupConfig(key, 'ConfigSnap');
const isMdsRemap = (key: string) => appStore.getIsKeyGroupConfig(key, 'ConfigMDS');

export const SnapKeyEditor = () => (
  <PairEditor
    kind="SnapKey"
    explanation="绑定2个选定的按键"
    isPaired={isSnapRemap}
    others={{ isPaired: isMdsRemap, refusal: '当前按键已绑定MDS' }}
  />
);

/** Two keys that take turns while both are held. */
export const MdsEditor = () => (
  <PairEditor
    kind="MDS"
    explanation="绑定2个选定的按键当两个按键被同时按下时将交替输出两个按键的值"
    isPaired={isMdsRemap}
    others={{ isPaired: isSnapRemap, refusal: '当前按键已绑定SnapKey' }}
  />
);
