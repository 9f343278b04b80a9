import { getStrings, readsChinese } from '../../JSON';
import { LoadingOverlay } from '../../ui_kit';
import { busyWith } from '../frame/busy';
import './page_loading.css';

/** While the whole program is busy its own overlay turns already, so this one keeps still. */
export function PageLoadingFallback() {
  return (
    <div className="page-loading">
      {!busyWith() && <LoadingOverlay text={readsChinese() ? '加载中...' : getStrings().请稍候} />}
    </div>
  );
}
