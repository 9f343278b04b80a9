import { getStrings } from '../../JSON';
import { LoadingOverlay } from '../../ui_kit';
import { busyWith } from '../frame/busy';
import './page_loading.css';

/** While the whole program is busy its own overlay turns already, so this one keeps still. */
export function PageLoadingFallback() {
  const texts: Record<string, string | undefined> = getStrings();
  return (
    <div className="page-loading">
      {!busyWith() && <LoadingOverlay text={texts['加载中'] ?? '加载中...'} />}
    </div>
  );
}
