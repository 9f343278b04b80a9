/*
 * Draws a tab from HTML art and sets its label, font size and shadow from the props and the width
 * of the window. React renders only the outer box; the label inside belongs to the art cell and is
 * written at each refresh. Which tab is current is up to the owner.
 */
import { artCellFactory } from '../art/art_cells';
import { domHelper, setStyles } from '../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useControl } from '../hooks/use_control';
import { useResizeRefresh } from '../hooks/use_force_update';
import { useWindowWidth } from '../hooks/use_window_width';
import { FlexBox } from '../layout/flex_box';
import { steadyWidget } from '../steady_widget';
import { tabArtTable } from './tab_art';

export interface MainTabProps {
  text?: string;
  isCurrent?: boolean;
  onClick?: () => void;
  /** of the current tab's shadow, in px */
  offsetY?: number;
  hideShadow?: boolean;
}

const build = artCellFactory(tabArtTable).tab_主标签页;

/** A tab of a page's top row; the current one joins the white card below it. */
export const MainTab = steadyWidget(function MainTab({
  text,
  isCurrent = false,
  onClick,
  offsetY = 0,
  hideShadow = false,
}: MainTabProps) {
  const ref = useDivRef();
  const fontSize = labelSize(useWindowWidth());
  useResizeRefresh(ref);
  useControl(ref, { role: 'tab', isCurrent });

  useArtCell({
    ref,
    onInit: build,
    onRefresh: (cell) => {
      // `show` has to come first, since the label is written into the drawing that it returns.
      // Without a drawing the refresh ends here.
      const tab = cell.show(() => (isCurrent ? 'current' : 'default'));
      if (!tab) return;
      // The art carries a sample label, so a missing text is written as an empty one.
      domHelper.setText(tab.id.text, text ?? '');
      setStyles(tab.id.text, { fontFamily: 'SourceHanSansSC-Medium-2', fontSize });
      // The art asks for 45px at the sides; here it is 14px all round.
      setStyles(tab.root!, { padding: '14px' });
    },
    onCleanup: releaseOnly,
  });

  const hasShadow = isCurrent && !hideShadow;
  return (
    <FlexBox
      divRef={ref}
      onClick={() => onClick?.()}
      style={{
        cursor: 'pointer',
        whiteSpace: 'nowrap',
        borderRadius: '12px 12px 0 0',
        boxShadow: hasShadow ? `0 ${offsetY}px 4px 0 rgba(0, 0, 0, 0.1)` : undefined,
      }}
    />
  );
});

/**
 * Each limit belongs to the larger size: 767 gives 14, 768 gives 16, 1280 gives 18 and 1920 gives
 * 22.
 */
function labelSize(windowWidth: number) {
  if (windowWidth < 768) return 14;
  if (windowWidth < 1280) return 16;
  return windowWidth < 1920 ? 18 : 22;
}
