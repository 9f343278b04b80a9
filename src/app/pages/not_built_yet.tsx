import { appStore } from '../../store';
import './pages.css';

/** Stands in for every page and pop-up that is still to come. */
export function NotBuiltYet() {
  const isChinese = ['cn', 'tw'].includes(appStore.languageCode);
  return (
    <div className="page-note">
      <p>{isChinese ? '此功能尚未完成。' : 'This page is not built yet.'}</p>
    </div>
  );
}
