/*
 * Draws line icons from a table of SVG paths, alone or in a button before its text. The accepted
 * names are the keys of that table, so a new icon needs only a new entry, and a misspelt name does
 * not compile.
 */
import './icon_text_button.css';

/**
 * The coordinates are those of the 24 by 24 view box in Icon.
 */
const icons = {
  reset: 'M4.05 11a8 8 0 1 1 .5 4m-.5 5v-5h5',
  clear:
    'M4 7l16 0M10 11l0 6M14 11l0 6M5 7l1 12a2 2 0 0 0 2 2h8a2 2 0 0 0 2 -2l1 -12M9 7v-3a1 1 0 0 1 1 -1h4a1 1 0 0 1 1 1v3',
  save: 'M6 4h10l4 4v10a2 2 0 0 1 -2 2h-12a2 2 0 0 1 -2 -2v-12a2 2 0 0 1 2 -2M10 14a2 2 0 1 0 4 0a2 2 0 1 0 -4 0M14 4l0 4l-6 0l0 -4',
  back: 'M5 12h14M5 12l6 6M5 12l6 -6',
  minus: 'M6 12h12',
  more: 'M5 12h.01M12 12h.01M19 12h.01',
  plus: 'M6 12h12M12 6v12',
  bullet: 'M9 21h6v-9c0 -4 -1.4 -7 -3 -9c-1.6 2 -3 5 -3 9zM9 17h6',
  sync: 'M20 11a8.1 8.1 0 0 0 -15.5 -2m-.5 -4v4h4M4 13a8.1 8.1 0 0 0 15.5 2m.5 4v-4h-4',
};

/**
 * Hidden from screen readers, so a button that holds nothing but an icon needs an aria-label of
 * its own.
 */
export function Icon({ name }: { name: keyof typeof icons }) {
  return (
    <svg className="line-icon" viewBox="0 0 24 24" aria-hidden>
      <path d={icons[name]} />
    </svg>
  );
}

export interface IconTextButtonProps {
  icon: keyof typeof icons;
  text: string;
  /** "urgent" asks to be pressed */
  tone?: 'calm' | 'urgent';
  disabled?: boolean;
  onClick: () => void;
}

/** A pill with an icon before its text. */
export function IconTextButton({ icon, text, tone = 'calm', disabled, onClick }: IconTextButtonProps) {
  return (
    <button type="button" className="icon-text-button" data-tone={tone} disabled={disabled} onClick={onClick}>
      <Icon name={icon} />
      {text}
    </button>
  );
}
