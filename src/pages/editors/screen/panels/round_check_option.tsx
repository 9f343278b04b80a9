/**
 * Draws a radio button with a ring of its own and reports through onClick, so that a click on the
 * option already chosen is reported again, which a radio's change event would not do.
 */
interface RoundCheckOptionProps {
  /** of the ring */
  color?: string;
  checked: boolean;
  text: string;
  onChange: () => void;
}

export function RoundCheckOption({ color = '#989898', checked, text, onChange }: RoundCheckOptionProps) {
  return (
    <label className="screen-option">
      <input type="radio" checked={checked} onChange={() => {}} onClick={onChange} />
      <span style={{ borderColor: color, background: checked ? color : undefined }} />
      {text}
    </label>
  );
}
