/*
 * Displays the tabbed page frame with sample tabs, plus two buttons that turn its masks on and
 * off.
 */
import { useState } from 'react';
import { appStore } from '../../../store';
import { TabbedPageLayout } from '../../page_frame/tabbed_page_layout';
import { TextLabel } from '../../text/text_label';
import { sampleTexts } from '../samples';
import type { Section } from '../section';

function Content() {
  const { tabs, lines } = sampleTexts();
  // Holds the key of a tab, which is its index in tabs, so 0 selects the first.
  const [current, setCurrent] = useState(0);
  // One state serves both masks, so they are never on together. A click on the active kind returns
  // to 'none', and a click on the other kind switches straight over.
  const [mask, setMask] = useState<'none' | 'progress' | 'lock'>('none');
  return (
    <>
      {(['progress', 'lock'] as const).map((kind) => (
        <button key={kind} type="button" onClick={() => setMask(mask === kind ? 'none' : kind)}>
          {kind}
        </button>
      ))}
      <div style={{ position: 'relative', display: 'flex', height: 480, background: '#E8EAEE' }}>
        <TabbedPageLayout
          tabs={tabs.map((title, key) => ({ key, title }))}
          currentTab={current}
          onTabChange={setCurrent}
          showMask={mask === 'progress'}
          maskProgress={0.456}
          showMaskNoProgress={mask === 'lock'}
        >
          <TextLabel type="正文内容" text={`${lines}\n${appStore.languageCode}`} wrap />
        </TabbedPageLayout>
      </div>
    </>
  );
}

export default { title: 'Tabbed page', ground: 'light', Content } satisfies Section;
