import { getStrings } from '../../JSON';
import { appStore } from '../../store';
import { refuseWhileRecording } from './tell';

export function FactoryResetLink() {
  return (
    <button
      type="button"
      className="factory-reset"
      onClick={() => refuseWhileRecording() || appStore.恢复出厂设置()}
    >
      <svg width="18" height="18" viewBox="0 0 24 24" aria-hidden="true">
        <path
          d="M4 12a8 8 0 1 0 2.6 -5.9M4 4v4.5h4.5"
          fill="none"
          stroke="currentColor"
          strokeWidth="2"
          strokeLinecap="round"
          strokeLinejoin="round"
        />
      </svg>
      {getStrings().恢复出厂设置 || '恢复出厂设置'}
    </button>
  );
}
