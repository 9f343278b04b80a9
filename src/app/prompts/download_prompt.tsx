/*
 * Shows one row per platform with a download button, and enables only the row of the platform that
 * the store reports, provided the store has an address. Both rows share one `download`, since the
 * address comes from the store and not from the row. The caller supplies the title, the closing
 * and whatever stands below the list.
 */
import { type ReactNode, useId } from 'react';
import { useLanguageStrings } from '../../JSON';
import { tellInfo } from '../../page_parts';
import { appStore } from '../../store';
import { Dialog } from '../../ui_kit';
import './prompts.css';

interface DownloadPromptProps {
  title: string;
  onClose: () => void;
  /** below the downloads */
  children?: ReactNode;
}

const platforms = [
  { platform: 'win', name: 'IOTPrompt_Windows' },
  { platform: 'mac', name: 'IOTPrompt_Mac' },
] as const;

/** Offers the installer of the driver service that this page needs. */
export function DownloadPrompt({ title, onClose, children }: DownloadPromptProps) {
  const titleId = useId();
  const { getString } = useLanguageStrings();
  // Chooses only the paragraph under the title.
  const isTooOld = appStore.iotPromptType === '版本低';
  const url = appStore.iotDownloadUrl;

  function download() {
    // With 'noopener' `open` returns null even when it succeeds, so its result cannot tell whether
    // the page opened.
    window.open(url, '_blank', 'noopener');
    tellInfo('下载开始');
  }

  return (
    <Dialog className="prompt-panel" aria-labelledby={titleId} dim={0.6}>
      <button type="button" className="close-mark" aria-label="×" onClick={onClose}>
        ×
      </button>
      <h2 id={titleId}>{title}</h2>
      <p>{getString(isTooOld ? '当前IOT版本过低' : '下载驱动支持_提示文本')}</p>
      <ul>
        {platforms.map(({ platform, name }) => (
          <li key={platform}>
            <span>{getString(name)}</span>
            <button
              type="button"
              className="prompt-button"
              disabled={appStore.getPlatform() !== platform || !url}
              onClick={download}
            >
              {getString('下载')}
            </button>
          </li>
        ))}
      </ul>
      {children}
    </Dialog>
  );
}
