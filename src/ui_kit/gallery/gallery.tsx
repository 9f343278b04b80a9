/*
 * Shows the widget sections on one page, under a bar of links and language buttons. Sections are
 * gathered from a folder by pattern, so a new file there appears without being registered. A link
 * loads the page again with one section in its address, while a language button writes to the
 * shared store and the page stays.
 */
import type { CSSProperties } from 'react';
import { appStore } from '../../store';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import type { Section } from './section';

const modules = import.meta.glob<{ default: Section }>('./sections/*.tsx', { eager: true });
/**
 * The pattern strips the folders and the ending, so './sections/buttons.tsx' becomes 'buttons',
 * the name that the address uses.
 */
const sections = Object.entries(modules).map(([path, module]) => ({
  name: path.replace(/^.*\/|\.tsx$/g, ''),
  ...module.default,
}));

const languages = ['cn', 'en', 'de', 'ar'] as const;

const grounds: Record<Section['ground'], CSSProperties> = {
  dark: { background: '#292C37', color: '#FFFFFF' },
  light: { background: '#FFFFFF', color: '#3E3E3E' },
};

export function Gallery({ wanted }: { wanted?: string[] }) {
  useFrameRefresh();
  // Without a wish every section shows. Names that match no section are ignored, and the order is
  // that of the files, not of the address.
  const shown = sections.filter(({ name }) => !wanted || wanted.includes(name));
  return (
    <div style={{ background: '#1E2129', minHeight: '100vh', padding: 16, boxSizing: 'border-box' }}>
      <nav style={{ display: 'flex', flexWrap: 'wrap', gap: 16, marginBottom: 16, whiteSpace: 'nowrap' }}>
        {sections.map(({ name, title }) => (
          <a key={name} href={`?section=${name}`} style={{ color: '#74EBD5' }}>
            {title}
          </a>
        ))}
        {languages.map((language) => (
          <button type="button" key={language} onClick={() => (appStore.languageCode = language)}>
            {language}
          </button>
        ))}
      </nav>
      {shown.map(({ name, title, ground, Content }) => (
        <section
          key={name}
          data-section={name}
          style={{ ...grounds[ground], borderRadius: 12, padding: 20, marginBottom: 16 }}
        >
          <h2 style={{ margin: '0 0 16px', fontSize: 16, fontWeight: 500 }}>{title}</h2>
          <Content />
        </section>
      ))}
    </div>
  );
}
