/*
 * Renders a row of tabs from text keys, each serving as React key, as lookup for the caption and
 * as the argument of onOpen.
 */
import { getStrings, type TextKey } from '../../JSON';
import { FittedRow, UnderlineTab } from '../../ui_kit';
import './tab_strip.css';

interface TabStripProps<Key extends TextKey> {
  /**
   * Must hold no duplicates, as React tells the tabs apart by them.
   */
  tabs: readonly Key[];
  /**
   * Left out, no tab is marked.
   */
  current?: Key;
  onOpen?: (tab: Key) => void;
}

/** The tabs at the head of a card. */
export function TabStrip<Key extends TextKey>({ tabs, current, onOpen }: TabStripProps<Key>) {
  const strings = getStrings();
  return (
    <FittedRow className="tab-strip" role="tablist">
      {tabs.map((tab) => (
        <UnderlineTab
          key={tab}
          style={{ marginLeft: 0, marginRight: 0 }}
          text={strings[tab]}
          isCurrent={tab === current}
          onClick={() => onOpen?.(tab)}
        />
      ))}
    </FittedRow>
  );
}
