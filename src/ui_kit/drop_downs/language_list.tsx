/*
 * Lists the offered languages and passes the picked one to the owner. A pick is first stored for
 * the next start, then reported through onSelect, and a failed write is reported as a fault
 * without stopping that call. The owner holds the open state, so a pick does not close the list by
 * itself.
 */
import { type CSSProperties, useEffect, useState } from 'react';
import { reportFault } from '../../common';
import type { LanguageCode } from '../../JSON';
import { useDivRef } from '../art/use_art_cell';
import { useControl } from '../hooks/use_control';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { surroundings } from '../surroundings';
import { TextLabel } from '../text/text_label';
import { addLettersOf } from '../theme/fonts';
import { markLanguageAsChosen } from './language_marker';

export interface LanguageListProps {
  isOpen?: boolean;
  onSelect?: (code?: LanguageCode) => void;
  style?: CSSProperties;
}

/** The languages that the build offers, below the button that opened the list. */
export function Menu_语言选择列表({ isOpen, onSelect, style }: LanguageListProps) {
  useFrameRefresh();
  const { languageOptions: languages } = surroundings;
  const [hovered, setHovered] = useState<number>();
  // The hooks stand above the early return because React needs the same hooks in each render. The
  // letters are requested when the list opens, and the rows do not wait for them.
  useEffect(() => {
    // Each language is called by its own name.
    if (isOpen) for (const { languageCode = '' } of languages) void addLettersOf(languageCode);
  }, [isOpen]);
  if (!isOpen) return null;

  function select(code?: LanguageCode) {
    remember(code);
    onSelect?.(code);
    // The component can stay mounted while closed, and a row that vanishes under the pointer may
    // send no leave event; without this the old row could still be lit at the next opening.
    setHovered(undefined);
  }

  return (
    <div role="listbox" style={{ ...listStyle, ...style }}>
      {languages.map(({ languageCode, displayText }, index) => (
        <LanguageRow
          key={languageCode ?? displayText}
          name={displayText}
          isHovered={index === hovered}
          onHover={(isOver) => setHovered(isOver ? index : undefined)}
          onClick={() => select(languageCode)}
        />
      ))}
    </div>
  );
}

/** For the next start. With a full storage the choice holds until the program ends. */
function remember(code?: LanguageCode) {
  // An entry without a code clears the stored choice and returns before the marker is requested.
  if (!code) return localStorage.removeItem('currentLanguage');
  try {
    localStorage.setItem('currentLanguage', code);
  } catch (fault) {
    reportFault(fault);
  }
  // Not awaited: markLanguageAsChosen catches its own failures, so no rejection is left unhandled.
  void markLanguageAsChosen();
}

interface LanguageRowProps {
  name: string;
  /**
   * The list keeps the hover as a single index, so at most one row is lit.
   */
  isHovered: boolean;
  onHover: (isOver: boolean) => void;
  onClick: () => void;
}

function LanguageRow({ name, isHovered, onHover, onClick }: LanguageRowProps) {
  const ref = useDivRef();
  useControl(ref, { role: 'option' });
  return (
    <FlexBox
      divRef={ref}
      h={32}
      onClick={onClick}
      onMouseEnter={() => onHover(true)}
      onMouseLeave={() => onHover(false)}
      style={{ ...rowStyle, background: isHovered ? '#F5F5F5' : 'transparent' }}
    >
      <TextLabel type="正文内容" text={name} />
    </FlexBox>
  );
}

/**
 * Placed against the nearest positioned ancestor, 8 px below its lower edge. The owner's style is
 * spread after this one and can override it.
 */
const listStyle: CSSProperties = {
  position: 'absolute',
  top: 'calc(100% + 8px)',
  left: 0,
  display: 'flex',
  flexDirection: 'column',
  width: '138px',
  // In a low window the last languages must stay within reach.
  maxHeight: 'calc(100vh / var(--page-zoom, 1) - 100px)',
  overflowY: 'auto',
  background: '#FFFFFF',
  borderRadius: '8px',
  boxShadow: '0 2px 8px rgba(0, 0, 0, 0.15)',
  zIndex: 1000,
};

/**
 * Without flexShrink 0 the rows could be squeezed once maxHeight applies, instead of making the
 * list scroll.
 */
const rowStyle: CSSProperties = {
  boxSizing: 'border-box',
  flexShrink: 0,
  padding: '8px 16px',
  cursor: 'pointer',
  transition: 'background 0.3s',
};
