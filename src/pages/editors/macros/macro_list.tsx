/*
 * Lists the user's macros with a bar of buttons above. Readable macros come first, damaged ones
 * after them, and the empty notice appears only when both lists are empty. Recording disables the
 * bar, so the current macro cannot be swapped from there while steps are being added to it.
 */
import { getStrings } from '../../../JSON';
import { NoData } from '../../../page_parts';
import { appStore, CommunitySubpage, pageFlags } from '../../../store';
import { IconButton, ScrollContainer } from '../../../ui_kit';
import { DamagedMacroRow, MacroListRow } from './macro_list_row';

export function MacroList() {
  const strings = getStrings();
  const isRecording = appStore.宏编辑.isRecord !== 'stop';
  // Decides both the button that opens the shared macros and the share button in each row.
  const hasCommunity = appStore.isUseIotSDK && !appStore.companyConfig.newSingleDriver;
  return (
    <section className="macro-list">
      <header className="macro-bar">
        {hasCommunity && !pageFlags.isMousePage && (
          <IconButton
            type="热门"
            text={strings.热门}
            {...barButton()}
            disabled={isRecording}
            onClick={openSharedMacros}
          />
        )}
        <IconButton
          type="添加宏"
          text={strings.新建宏}
          {...barButton()}
          disabled={isRecording}
          onClick={() => appStore.createMacro()}
        />
      </header>
      <ScrollContainer className="macro-rows">
        {appStore.宏列表.length + appStore.damagedMacros.length === 0 && <NoData />}
        {appStore.宏列表.map((macro) => (
          <MacroListRow key={macro.id} macro={macro} canShare={hasCommunity} />
        ))}
        {appStore.damagedMacros.map((macro) => (
          <DamagedMacroRow key={macro.id} macro={macro} />
        ))}
      </ScrollContainer>
    </section>
  );
}

/** px; some languages get a smaller text */
export const barTextSize = () => (window.innerWidth < 1500 ? 15 : 18);

/**
 * A function, not a constant, so that each render measures the window anew: 1499 px wide gives
 * size 15, 1500 px gives 18.
 */
export const barButton = () => ({ textColor: '#FFFFFF', hideTextBelowWidth: 0, textSize: barTextSize() });

function openSharedMacros() {
  appStore.openPage('社区分享');
  appStore.current社区分享SubpageIndex = CommunitySubpage.宏分享;
}
