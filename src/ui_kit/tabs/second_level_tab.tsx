import { areFullSize, areSideTabsStacked } from '../../JSON';
import { artCellFactory } from '../art/art_cells';
import { domHelper, setAttribute, setStyles } from '../art/dom_helper';
import { releaseOnly, useArtCell, useDivRef } from '../art/use_art_cell';
import { useHover } from '../hooks/pointer';
import { useControl } from '../hooks/use_control';
import { FlexBox } from '../layout/flex_box';
import { steadyWidget } from '../steady_widget';
import { fontArrivals } from '../theme/fonts';
import { tabArtTable } from './tab_art';

export interface SecondLevelTabProps {
  /** may hold line breaks */
  text?: string;
  /** a small second line */
  abbreviation?: string;
  isCurrent?: boolean;
  onClick?: () => void;
}

const build = artCellFactory(tabArtTable).tab_二级标签页_黑底白字;

/** A side tab within a settings page. */
export const SecondLevelTab = steadyWidget(function SecondLevelTab({
  text = '',
  abbreviation,
  isCurrent = false,
  onClick,
}: SecondLevelTabProps) {
  const ref = useDivRef();
  const hovered = useHover(ref);
  useControl(ref, { role: 'tab', name: text.replaceAll('\n', ' '), isCurrent });

  useArtCell({
    ref,
    onInit: build,
    onRefresh: (cell) => {
      const tab = cell.show(() => (hovered ? 'hover' : isCurrent ? 'current' : 'default'));
      if (!tab) return;
      domHelper.setText(tab.id.text_en, abbreviation ?? '');
      setAttribute(cell.root!, 'width', layOutLabel(tab.id.text_cn, text, Boolean(abbreviation)));
    },
    onCleanup: releaseOnly,
  });

  return (
    <FlexBox
      divRef={ref}
      onClick={() => onClick?.()}
      style={{ cursor: 'pointer', color: '#000', margin: '15px', marginLeft: '20px' }}
    />
  );
});

/** The label of the chosen tab makes room for a bar. */
const barRoom = 8;

interface LaidOutLabel {
  task: string;
  width: number;
}

const laidOut = new WeakMap<SVGTextElement, LaidOutLabel>();

/**
 * Writes the lines of the label and gives the width that they take when the tab is chosen. Equal labels are neither
 * written nor measured again. Where a short name stands under the label, a long one grows upward.
 */
function layOutLabel(label: SVGTextElement, text: string, growsUpward: boolean): number {
  const isBroken = areSideTabsStacked();
  const isFullSize = areFullSize('side tabs');
  const task = [text, isBroken, isFullSize, growsUpward, fontArrivals()].join();
  const last = laidOut.get(label);
  if (last?.task === task) return last.width;

  const firstSpan = label.querySelector('tspan');
  const x = firstSpan?.getAttribute('x') ?? '0';
  const y = Number.parseFloat(firstSpan?.getAttribute('y') ?? '0');
  const spacing = isFullSize ? 20 : 15;
  const lines = isBroken ? text.split('\n') : [text];
  const spans = (growsUpward ? lines.toReversed() : lines).map((line, index) => {
    const lineY = growsUpward ? y - index * spacing : y + index * spacing;
    const span = domHelper.svg_create_element('tspan', { x, y: lineY });
    span.textContent = line;
    return span;
  });
  label.replaceChildren(...spans);
  const fontFamily = 'SourceHanSansSC-Regular-2';
  setStyles(label, { fontFamily, fontSize: isFullSize ? 18 : 12, letterSpacing: 0 });
  const width = label.getBBox().width + barRoom;
  laidOut.set(label, { task, width });
  return width;
}
