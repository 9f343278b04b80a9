import { appStore } from '../../store';
import { ProgressRing, pageZoom } from '../../ui_kit';
import { screenWriteTo } from './screen_write';
import './work_sign.css';

/** What a long work has behind it waits without a word, so the work can be seen on every page. It is in nobody's way. */
export function WorkSign() {
  const write = screenWriteTo(appStore.getCurrentDevice());
  // That page has a larger one.
  if (!write || appStore.isPageOpen('屏幕设置页')) return null;
  return (
    <div className="work-sign" style={{ zoom: pageZoom() }}>
      <ProgressRing size={22} strokeWidth={4} progress={write.percentage} />
      <b>{write.percentage}%</b>
      <span>{write.text}</span>
    </div>
  );
}
