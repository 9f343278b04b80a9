import { appStore } from '../../store';
import './page_note.css';

const sentence = () =>
  ['cn', 'tw'].includes(appStore.languageCode) ? '此功能尚未完成。' : 'This is not built yet.';

/** Stands in for a page or tab that is still to come. */
export function NotBuiltYet() {
  return (
    <div className="page-note">
      <p>{sentence()}</p>
    </div>
  );
}
