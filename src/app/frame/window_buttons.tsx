import { ShellBridge, toggleMaximized } from '../shell/shell_bridge';
import './window_buttons.css';

const buttons = [
  { name: '—', path: 'M6 12h12', act: () => ShellBridge.operateShellWindow('hide') },
  { name: '□', path: 'M6.5 6.5h11v11h-11z', act: toggleMaximized },
  { name: '×', path: 'M7 7l10 10M17 7l-10 10', act: () => ShellBridge.operateShellWindow('exit') },
];

/** A frameless window has these in the page: hide, maximise or restore, close. They work whatever goes on below. */
export function WindowButtons() {
  return (
    <div className="window-buttons" data-above-lock="">
      {buttons.map(({ name, path, act }) => (
        <button key={name} type="button" aria-label={name} onClick={() => void act()}>
          <svg width="24" height="24" viewBox="0 0 24 24" aria-hidden="true">
            <path d={path} fill="none" stroke="currentColor" strokeWidth="1.5" strokeLinecap="round" />
          </svg>
        </button>
      ))}
    </div>
  );
}
