/*
 * Lays a warning over the app while the window is smaller than the least size. The rules are in
 * `checkSize`; this component feeds it the window's size after resizing has settled and keeps its
 * last answer as state. The first warning has a button that records the present size as accepted;
 * the second has none and goes only when the window is large enough again.
 */
import { useEffect, useState } from 'react';
import { useLanguageStrings } from '../../JSON';
import { PlainButton } from '../../ui_kit';
import { checkSize, dismiss, noWarning } from './size_check';
import { useUiScale } from './use_ui_scale';
import './window_size_guard.css';

/**
 * Milliseconds without a further resize event before the size is judged, so dragging an edge does
 * not make the warning flicker.
 */
const quietTime = 300;
/**
 * These are CSS pixels, so zooming the page out enlarges them: a window 1024 wide at 100% counts
 * as 1280 at 80%. That is why the zoom shortcut is among the hints.
 */
const windowSize = () => ({ width: innerWidth, height: innerHeight });

const defaultTexts = {
  当前窗口尺寸过小提示: '当前窗口尺寸过小（最小要求：1280x720）\n\n请使用以下方式调整：',
  窗口尺寸继续缩小提示: '窗口尺寸继续缩小，可能影响使用体验\n\n请调整窗口大小：',
  使用快捷键缩放提示: '按 Ctrl + "-" 缩小页面缩放比例',
  切换到更大屏幕提示: '切换到更大的显示器或调整窗口大小',
  窗口过小警告: '⚠️ 窗口尺寸过小可能导致部分功能无法正常显示，建议调整窗口大小以获得最佳体验',
};

/** Covers a window in which the pages do not fit. */
export function WindowSizeGuard() {
  const [warning, setWarning] = useState(() => checkSize(noWarning, windowSize()));
  const scale = useUiScale();
  const { getString } = useLanguageStrings();

  useEffect(() => {
    let timer: ReturnType<typeof setTimeout>;
    // The listener is registered once, so it must take the warning from the updater's argument;
    // the `warning` of the first render would be out of date after a dismissal.
    const check = () => setWarning((before) => checkSize(before, windowSize()));
    function checkSoon() {
      clearTimeout(timer);
      timer = setTimeout(check, quietTime);
    }
    window.addEventListener('resize', checkSoon);
    // It may have changed since the first drawing.
    check();
    return () => {
      // A check still waiting is dropped as well, or it would set state after unmounting.
      clearTimeout(timer);
      window.removeEventListener('resize', checkSoon);
    };
  }, []);

  // Must stay below the hooks, which have to run in the same order on each render.
  if (warning.shown === 'none') return null;
  const isFirst = warning.shown === 'first';
  const text = (key: keyof typeof defaultTexts) => getString(key, defaultTexts[key]);
  return (
    <div className="size-guard" data-above-lock="">
      <div
        className="size-guard-card"
        role="alertdialog"
        aria-labelledby="size-guard-title"
        style={{ zoom: scale }}
      >
        <svg width="56" height="56" viewBox="0 0 24 24" aria-hidden="true">
          <path
            d="M12 9v4M12 16.5v.01M10.4 3.6 2.3 17.1a1.9 1.9 0 0 0 1.6 2.9h16.2a1.9 1.9 0 0 0 1.6-2.9L13.6 3.6a1.9 1.9 0 0 0-3.2 0z"
            fill="none"
            stroke="#ff5555"
            strokeWidth="1.8"
            strokeLinecap="round"
            strokeLinejoin="round"
          />
        </svg>
        <h2 id="size-guard-title">{getString('窗口尺寸过小')}</h2>
        <p>{text(isFirst ? '当前窗口尺寸过小提示' : '窗口尺寸继续缩小提示')}</p>
        <ul>
          <li>{text('使用快捷键缩放提示')}</li>
          <li>{text('切换到更大屏幕提示')}</li>
        </ul>
        <p className="size-guard-size">
          {getString('当前尺寸')}：
          <span>
            {innerWidth} × {innerHeight} px
          </span>
        </p>
        {isFirst ? (
          <PlainButton text={getString('仍然继续')} onClick={() => setWarning(dismiss(windowSize()))} />
        ) : (
          <p className="size-guard-warning">{text('窗口过小警告')}</p>
        )}
      </div>
    </div>
  );
}
