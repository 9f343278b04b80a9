import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { buildMenuEntries } from './menu_entries';
import './frame.css';

export function MainFrame() {
  const entries = buildMenuEntries();
  const strings = getStrings();
  const current = appStore.currentHomePageIndex || 0;
  const { Page } = entries[current] ?? entries[0]!;
  return (
    <div className="frame">
      <nav className="frame-side">
        {entries.map(({ text, enabled }, index) =>
          enabled ? (
            <button
              key={text}
              type="button"
              className="frame-entry"
              aria-current={index === current ? 'page' : undefined}
              onClick={() => {
                appStore.currentHomePageIndex = index;
                appStore.current键盘设置页SubpageIndex = 0;
                appStore.current磁轴设置SubpageIndex = 0;
              }}
            >
              {strings[text] ?? text}
            </button>
          ) : null,
        )}
      </nav>
      <main className="frame-page">
        <Page />
      </main>
    </div>
  );
}
