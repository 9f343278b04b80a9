import { loadStringsTable } from '../../JSON';
import { browserLanguage } from './configure';

/** A browser that is told to let a page store nothing refuses the very look at its storage. */
export function isStorageForbidden(): boolean {
  try {
    return !window.localStorage;
  } catch {
    return true;
  }
}

/** In the place of the program, which would lose whatever its user makes. */
export async function askForStorage(div: HTMLElement): Promise<void> {
  const { 浏览器不允许保存数据: text } = await loadStringsTable(browserLanguage());
  const note = Object.assign(document.createElement('p'), { className: 'start-failed', dir: 'auto' });
  note.role = 'alert';
  note.textContent = text;
  div.replaceChildren(note);
}
