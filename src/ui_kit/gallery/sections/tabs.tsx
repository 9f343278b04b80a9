/*
 * Displays three kinds of tab that share one selected index, so a click in one row moves the mark
 * in the others too. The second row appends a longer text after the shared tabs to try out a label
 * with line breaks.
 */
import { useState } from 'react';
import { MainTab } from '../../tabs/main_tab';
import { SecondLevelTab } from '../../tabs/second_level_tab';
import { UnderlineTab } from '../../tabs/underline_tab';
import { sampleTexts } from '../samples';
import { Row, type Section } from '../section';

const onDark = { display: 'flex', background: '#292C37', borderRadius: 8 } as const;
/**
 * Matched to the second-level tabs by position. The third has no abbreviation, and an index past
 * the end also gives undefined.
 */
const abbreviations = ['DKS', 'MT', undefined, 'TGL'];

function Content() {
  const { tabs, lines } = sampleTexts();
  // The second row has one tab more than the others. Once that tab is chosen, the index equals
  // tabs.length and no tab in the other two rows is current.
  const [chosen, choose] = useState(0);
  return (
    <>
      <Row title="MainTab on its card">
        <div style={{ background: '#606060', padding: 16 }}>
          <div style={{ display: 'flex', gap: 8 }} role="tablist">
            {tabs.map((text, index) => (
              <MainTab
                key={text}
                text={text}
                offsetY={-2}
                isCurrent={index === chosen}
                onClick={() => choose(index)}
              />
            ))}
          </div>
          <div style={{ height: 60, background: 'white', borderRadius: '0 12px 12px 12px' }} />
        </div>
      </Row>
      <Row title="SecondLevelTab">
        <div style={onDark} role="tablist">
          {[...tabs, lines].map((text, index) => (
            <SecondLevelTab
              key={text}
              text={text}
              abbreviation={abbreviations[index]}
              isCurrent={index === chosen}
              onClick={() => choose(index)}
            />
          ))}
        </div>
      </Row>
      <Row title="UnderlineTab">
        {tabs.map((text, index) => (
          <UnderlineTab key={text} text={text} isCurrent={index === chosen} onClick={() => choose(index)} />
        ))}
      </Row>
    </>
  );
}

export default { title: 'Tabs', ground: 'light', Content } satisfies Section;
