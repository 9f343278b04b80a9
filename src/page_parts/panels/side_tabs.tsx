import { type ComponentType, useRef } from 'react';
import { getStrings, type TextKey } from '../../JSON';
import { SecondLevelTab, useParentAnimating } from '../../ui_kit';
import './side_tabs.css';

export interface SideTab {
  /** "MDS" is called so in every language. */
  label: TextKey | 'MDS';
  /** a small second line */
  abbreviation?: string;
  Content: ComponentType;
}

export interface SideTabsProps {
  tabs: readonly SideTab[];
  /** position in `tabs` */
  current: number;
  onOpen: (position: number) => void;
}

/** A column of tabs within a tab of the page. What is opened slides in from where its tab lies. */
export function SideTabs({ tabs, current, onOpen }: SideTabsProps) {
  const { isParentAnimating } = useParentAnimating();
  // Nothing until a tab was chosen: the first content is simply there.
  const slide = useRef<'up' | 'down'>(undefined);
  const strings = getStrings();
  const tab = tabs[current] ?? tabs[0];

  function open(position: number) {
    if (isParentAnimating || position === current) return;
    slide.current = position > current ? 'up' : 'down';
    onOpen(position);
  }

  return (
    <div className="side-tabs">
      <div className="side-tabs-column" role="tablist" aria-orientation="vertical">
        {tabs.map(({ label, abbreviation }, position) => (
          <SecondLevelTab
            key={label}
            text={label === 'MDS' ? label : strings[label]}
            abbreviation={abbreviation}
            isCurrent={tabs[position] === tab}
            onClick={() => open(position)}
          />
        ))}
      </div>
      <div className="side-tabs-area">
        {tab && (
          <div key={tab.label} className="side-tabs-content" data-slides={slide.current}>
            <tab.Content />
          </div>
        )}
      </div>
    </div>
  );
}
