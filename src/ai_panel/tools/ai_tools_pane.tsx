/*
 * Shows the tools as pages side by side in one row, with a tab for each page. The parent owns the
 * current tab: a click only reports the title, and when it comes back as a prop, the layout effect
 * scrolls the row to that page. All pages stay mounted, and those out of sight are inert, so their
 * links cannot be reached by keyboard.
 */
import { memo, useLayoutEffect, useRef } from 'react';
import { type TextKey, useLanguage } from '../../JSON';
import { ScrollContainer, useWindowWidth } from '../../ui_kit';
import type { AiTool, AiToolTab } from './ai_tool_catalogue';
import './tools.css';

export interface AiToolsPaneProps {
  txtjson: AiToolTab[];
  /** the title of the current tab */
  aitabShow: TextKey;
  /**
   * Must lead to a new aitabShow, since nothing moves here until that prop changes.
   */
  AiTabChange: (title: TextKey) => void;
}

/**
 * AiPanel passes the constant catalogue and a state setter, so with memo its own renders, as
 * during a slide, do not draw all the cards again.
 */
export const AiToolsPane = memo(function AiToolsPane({ txtjson, aitabShow, AiTabChange }: AiToolsPaneProps) {
  const { strings } = useLanguage();
  const row = useRef<HTMLDivElement>(null);
  const windowWidth = useWindowWidth();
  // An unknown title gives -1; the browser limits the negative offset to 0, so the first page
  // would be in sight but inert.
  const current = txtjson.findIndex(({ title }) => title === aitabShow);

  // The width at the last scroll. A ref, because a change of it must not render again.
  const shownWidth = useRef(windowWidth);
  useLayoutEffect(() => {
    // The tabs have another width in another window: there the row jumps.
    const behavior = shownWidth.current === windowWidth ? 'smooth' : 'instant';
    // Only after the comparison above; the other way round the widths would always be equal and a
    // resize would glide.
    shownWidth.current = windowWidth;
    // Relies on each page being as wide as the row: with 800 px, the third tab has index 2 and
    // scrolls to 1600.
    row.current?.scrollTo({ left: current * row.current.clientWidth, behavior });
  }, [current, windowWidth]);

  // Each page splits its tools by isAbroaded and keeps their order within both groups. The first
  // tab shows 7 cards, the divider and 4 more; a tab without marked tools gets no divider.
  return (
    <div className="ai-tools">
      <div role="tablist" className="ai-tool-tabs">
        {txtjson.map(({ title }) => (
          <button
            key={title}
            type="button"
            role="tab"
            aria-selected={title === aitabShow}
            onClick={() => AiTabChange(title)}
          >
            {strings[title] || title}
          </button>
        ))}
      </div>
      <div ref={row} className="ai-tool-row">
        {txtjson.map(({ title, children }) => (
          <ScrollContainer key={title} role="tabpanel" className="ai-tool-page" inert={title !== aitabShow}>
            <Cards tools={children.filter(({ isAbroaded }) => !isAbroaded)} />
            {children.some(({ isAbroaded }) => isAbroaded) && (
              <>
                <div className="ai-tool-divider">·</div>
                <Cards tools={children.filter(({ isAbroaded }) => isAbroaded)} />
              </>
            )}
          </ScrollContainer>
        ))}
      </div>
    </div>
  );
});

/**
 * Used for both groups of a page. An empty list leaves an empty grid.
 */
function Cards({ tools }: { tools: AiTool[] }) {
  const { strings } = useLanguage();
  return (
    <div className="ai-tool-cards">
      {tools.map(({ id, name, path, text, icon }) => {
        // Also set as the title of the text, so hovering shows it whole where the card has no
        // space for it.
        const description = strings[text] || text;
        // Built once for both kinds of card, so that they look alike inside.
        const content = (
          <>
            <span className="ai-tool-icon" style={{ background: icon.colour }} aria-hidden="true">
              {icon.letter}
            </span>
            <strong>{name}</strong>
            <span className="ai-tool-text" title={description}>
              {description}
            </span>
          </>
        );
        // A tool without an address stays visible but cannot be clicked. The others open in a new
        // tab, and noreferrer keeps that page from learning where the user came from and from
        // reaching this window.
        return path ? (
          <a key={id} className="ai-tool-card" href={path} target="_blank" rel="noreferrer">
            {content}
          </a>
        ) : (
          <div key={id} className="ai-tool-card">
            {content}
          </div>
        );
      })}
    </div>
  );
}
