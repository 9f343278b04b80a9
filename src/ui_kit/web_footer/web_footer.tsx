import { type CSSProperties, useState } from 'react';
import { isDesktopShell } from '../../common';
import { useDivRef } from '../art/use_art_cell';
import { usePressed } from '../hooks/pointer';
import { isFooterHost, webFooterSettings } from './web_footer_settings';

export interface WebFooterProps {
  defaultColor?: string;
  /** of the lab link while the mouse button is held on it */
  pressColor?: string;
}

/** The line at the foot of the web build: the host's registration and the way to the maker's lab. */
export function WebFooter(props: WebFooterProps) {
  const { defaultColor = '#3E3E3E', pressColor = 'var(--color-highlight-2-hover)' } = props;
  const labRef = useDivRef();
  const isLabPressed = usePressed(labRef);
  const { filingLines, filingAuthorityUrl, labUrl, labName } = webFooterSettings;
  // The browser takes the address apart each time that it is asked.
  const [host] = useState(() => location.hostname);
  if (isDesktopShell || !isFooterHost(host)) return null;

  const filingLine = filingLines[host];
  return (
    <div style={{ ...lineStyle, color: defaultColor }}>
      {filingLine && filingAuthorityUrl && (
        <a href={filingAuthorityUrl} target="_blank" rel="noreferrer" style={linkStyle}>
          {filingLine}
        </a>
      )}
      {!!labUrl && (
        <div ref={labRef}>
          <a href={labUrl} style={{ ...linkStyle, color: isLabPressed ? pressColor : 'inherit' }}>
            <Lamp />
            {labName}
          </a>
        </div>
      )}
    </div>
  );
}

function Lamp() {
  return (
    <svg width="22" height="22" viewBox="0 0 24 24" aria-hidden="true">
      <path
        d="M9 16a5 5 0 1 1 6 0a3.5 3.5 0 0 0 -1 3a2 2 0 0 1 -4 0a3.5 3.5 0 0 0 -1 -3M9.7 17h4.6M3 12h1M12 3v1M20 12h1M5.6 5.6l.7 .7M18.4 5.6l-.7 .7"
        fill="none"
        stroke="currentColor"
        strokeWidth="1.5"
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </svg>
  );
}

const lineStyle: CSSProperties = {
  display: 'flex',
  alignItems: 'center',
  justifyContent: 'center',
  gap: 24,
  fontSize: 14,
};

const linkStyle: CSSProperties = {
  display: 'flex',
  alignItems: 'center',
  gap: 4,
  color: 'inherit',
  textDecoration: 'none',
  userSelect: 'text',
};
