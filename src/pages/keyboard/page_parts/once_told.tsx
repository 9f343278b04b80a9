import type { ReactNode } from 'react';
import { getStrings } from '../../../JSON';
import { appStore } from '../../../store';
import { LoadingOverlay } from '../../../ui_kit';
import './once_told.css';

/** For what shows how switches are set: a keyboard that is new to this program tells it behind the other tabs. */
export function OnceTold({ children }: { children: ReactNode }) {
  if (!appStore.getCurrentDevice().磁轴.isOutline) return children;
  return (
    <div className="once-told">
      <LoadingOverlay text={getStrings().请稍候} />
    </div>
  );
}
