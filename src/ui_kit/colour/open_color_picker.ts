export interface ColorPickerRequest {
  /** what the chooser opens beside; without it, the end of the page */
  div?: HTMLElement | null;
  /** "#RRGGBB" */
  value: string;
  /** receives each colour chosen, as 0xRRGGBB */
  onChange: (colour: number) => void;
  position?: { top?: string; left?: string; right?: string; bottom?: string };
}

let inputOfPage: HTMLInputElement | undefined;

/** Opens the browser's colour chooser. It stays until the user closes it, and tells nobody when he does. */
export function openColorPicker({ div, value, onChange, position }: ColorPickerRequest) {
  const input = document.createElement('input');
  input.type = 'color';
  input.value = value;
  input.tabIndex = -1;
  const hidden = { position: 'absolute', width: '0', height: '0', padding: '0', border: '0', opacity: '0' };
  Object.assign(input.style, hidden, position);
  input.addEventListener('input', () => onChange(Number.parseInt(input.value.slice(1), 16)));

  if (div) {
    div.style.position = 'relative';
    div.replaceChildren(input);
  } else {
    inputOfPage?.remove();
    inputOfPage = input;
    document.body.append(input);
  }
  requestAnimationFrame(() => input.click());
}
