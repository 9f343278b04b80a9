/*
 * Shows the installation guide one page at a time, with a text and a screenshot for each. The
 * caller owns the page number and changes it through the callbacks; buttons and keys lead to the
 * same ones. The last page adds the runtime downloads and turns "next" into the start of the
 * installation. useGuideKeys listens on the window for as long as the guide is mounted.
 */
import { useEffect, useRef } from 'react';
import { useLanguage } from '../../JSON';
import { appStore } from '../../store';
import { Dialog } from '../../ui_kit';
import { useUiScale } from '../window/use_ui_scale';
import { guideScreenshots } from './iot_update_guide_screenshots';
import '../prompts/prompts.css';
import './iot_install_guide.css';

interface IotInstallGuideProps {
  /** from 1 */
  currentPage: number;
  /**
   * The page with this number is treated as the last one, so it has to agree with the number of
   * instructions and screenshots.
   */
  totalPages: number;
  onClose: () => void;
  onNextPage: () => void;
  onPrevPage: () => void;
  onStartInstall: () => void;
  /** without it the service is the only way */
  onTurnOffIot?: () => void;
}

/**
 * In the order of the pages, which count from 1: page 1 takes index 0 and page 7 index 6. There is
 * no text for a page beyond that.
 */
const instructions = [
  '在下载驱动支持弹窗中点击下载对应操作系统的文件',
  '下载完成后可以看到应用程序iot_vXXXexe点击打开文件进行安装',
  '点击Next进行下一步',
  '点击Install进行安装',
  '点击Finish完成安装',
  '完成以后刷新网页即可进入驱动',
  '安装时报错缺失VCRUNTIME140dll',
];

/** Leads through the installation of the driver service, step by step. */
export function IotInstallGuide(props: IotInstallGuideProps) {
  const { currentPage, totalPages, onClose, onNextPage, onPrevPage, onStartInstall, onTurnOffIot } = props;
  const { currentLanguage, getString } = useLanguage();
  // zoom enlarges the size limits as well, so they are divided by the scale first: at 1.5 the
  // limit is 60vw, which is drawn as 90vw.
  const scale = useUiScale();
  // The last page also gives its picture less height, 70% and not 95%, to make room for the
  // runtime downloads below it.
  const isLast = currentPage === totalPages;
  useGuideKeys(props);

  return (
    <Dialog
      className="guide"
      aria-labelledby="guide-title"
      dim={0.6}
      style={{ zoom: scale, maxWidth: `${90 / scale}vw`, maxHeight: `${90 / scale}vh` }}
      onLeave={onClose}
    >
      <button type="button" className="close-mark" aria-label="×" onClick={onClose}>
        ×
      </button>
      <h2 id="guide-title">{getString('未检测到IOT_欢迎页')}</h2>
      <p className="guide-description">{getString('IOT安装说明')}</p>
      <p>{getString(instructions[currentPage - 1]!)}</p>
      <div className="guide-picture">
        <img
          src={guideScreenshots(currentLanguage)[currentPage - 1]}
          alt={`IOT安装指引步骤${currentPage}截图`}
          style={{ maxHeight: isLast ? '70%' : '95%' }}
        />
        {isLast && <RuntimeDownloads />}
      </div>
      <footer>
        <span>
          {currentPage}/{totalPages}
        </span>
        {!isLast && (
          <button type="button" className="guide-skip" onClick={onStartInstall}>
            {getString('跳过教程')}
          </button>
        )}
        <div className="guide-buttons">
          {onTurnOffIot && (
            <button type="button" className="prompt-button quiet" onClick={onTurnOffIot}>
              {getString('关闭iot驱动')}
            </button>
          )}
          {currentPage > 1 && (
            <button type="button" className="prompt-button quiet" onClick={onPrevPage}>
              {getString('上一页')}
            </button>
          )}
          <button type="button" className="prompt-button" onClick={isLast ? onStartInstall : onNextPage}>
            {getString(isLast ? '开始安装IOT' : '下一页')}
          </button>
        </div>
      </footer>
    </Dialog>
  );
}

/**
 * A button stays disabled until the store has an address for it, so window.open is not called with
 * an empty one.
 */
function RuntimeDownloads() {
  const { getString } = useLanguage();
  const downloads = [
    { name: 'VC_redistx86exe32位', url: appStore.vcredistx86DownloadUrl },
    { name: 'VC_redistx64exe64位', url: appStore.vcredistx64DownloadUrl },
  ];
  return (
    <div className="guide-runtimes">
      <span>{getString('下载运行库')}</span>
      {downloads.map(({ name, url }) => (
        <button
          key={name}
          type="button"
          className="prompt-button"
          disabled={!url}
          onClick={() => window.open(url, '_blank', 'noopener')}
        >
          {getString(name)}
        </button>
      ))}
    </div>
  );
}

/**
 * Arrow keys turn the pages within their bounds, and Enter does what the main button does: the
 * next page, or the installation on the last one.
 */
function useGuideKeys(props: IotInstallGuideProps) {
  const latest = useRef(props);
  // Renewed at each render, so the listener, which is registered only once, sees the current page
  // and callbacks. With the props of the first render it would stay at the page where the guide
  // opened.
  latest.current = props;
  useEffect(() => {
    function onKeyDown(event: KeyboardEvent) {
      const { currentPage, totalPages, onNextPage, onPrevPage, onStartInstall } = latest.current;
      const isLast = currentPage === totalPages;
      // closest also finds a control around the target, such as the button around an icon. Only
      // Enter heeds this; the arrow keys turn pages from a focused button too.
      const isOnControl = event.target instanceof Element && event.target.closest('button, [data-control]');
      if (event.key === 'ArrowRight' && !isLast) onNextPage();
      if (event.key === 'ArrowLeft' && currentPage > 1) onPrevPage();
      // A button that has the focus is pressed by Enter itself.
      if (event.key === 'Enter' && !isOnControl) (isLast ? onStartInstall : onNextPage)();
    }
    window.addEventListener('keydown', onKeyDown);
    // Without this, keys would go on calling the callbacks after the guide has closed.
    return () => window.removeEventListener('keydown', onKeyDown);
  }, []);
}
