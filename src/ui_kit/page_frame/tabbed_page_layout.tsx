/*
 * Stacks a row of tabs above a card that holds the page's content, and lays up to two overlays
 * over them. The caller owns the choice of tab: a click only reports its key, and the row changes
 * when a new `currentTab` comes back. The two overlays depend on separate flags, so either can
 * show without the other.
 */
import type { CSSProperties, ReactNode } from 'react';
import { textOf } from '../../JSON';
import { ProgressRing } from '../feedback/progress_ring';
import { useFrameRefresh } from '../hooks/use_frame_refresh';
import { FlexBox } from '../layout/flex_box';
import { MainTab } from '../tabs/main_tab';
import { LoadingOverlay } from '../text/loading_overlay';
import { TextLabel } from '../text/text_label';

export interface TabbedPageLayoutProps<Key extends string | number> {
  tabs: { key: Key; title: string }[];
  /**
   * Left out, it equals no key, and so no tab is marked as current.
   */
  currentTab?: Key;
  onTabChange?: (key: Key) => void;
  children?: ReactNode;
  /**
   * Shows the mask with ring and percentage; without `maskProgress` it stands at 0%.
   */
  showMask?: boolean;
  /** 0 to 1 */
  maskProgress?: number;
  /** locks the window without telling progress */
  showMaskNoProgress?: boolean;
  /**
   * Applies to the card alone; the tab row stays outside what scrolls.
   */
  overflow?: CSSProperties['overflow'];
}

/** A page under a row of tabs, on a white card. */
export function TabbedPageLayout<Key extends string | number>(props: TabbedPageLayoutProps<Key>) {
  const { tabs, currentTab, onTabChange, children, overflow = 'auto' } = props;
  const { showMask = false, maskProgress = 0, showMaskNoProgress = false } = props;
  useFrameRefresh();
  return (
    <FlexBox id="page-layout" type="上下" h="95%" style={outerStyle}>
      <FlexBox type="上下" w="95%" h="full">
        <div role="tablist" style={tabRowStyle}>
          {tabs.map(({ key, title }) => (
            <MainTab
              key={key}
              text={title}
              isCurrent={key === currentTab}
              onClick={() => onTabChange?.(key)}
            />
          ))}
        </div>
        <FlexBox type="上下" w="full" style={{ ...cardStyle, overflow }}>
          {children}
        </FlexBox>
      </FlexBox>
      {showMask ? <ProgressMask percent={wholePercent(maskProgress)} /> : null}
      {showMaskNoProgress ? <LoadingOverlay shouldLockScreen text={textOf('请稍候')} /> : null}
    </FlexBox>
  );
}

/**
 * Expects a whole number from 0 to 100, since the ring and the text take the same figure.
 */
function ProgressMask({ percent }: { percent: number }) {
  return (
    <FlexBox className="progress-mask" type="上下" w="full" h="full" style={maskStyle}>
      <FlexBox type="上下" style={progressStyle}>
        <ProgressRing size={100} progress={percent} />
        <TextLabel type="正文内容_黑底白字" text={textOf('请稍候')} />
        <TextLabel type="正文内容_黑底白字" text={`${percent}%`} />
      </FlexBox>
    </FlexBox>
  );
}

/** Rounded down; 0.29 x 100 is a hair below 29, and shall read 29 all the same. */
function wholePercent(progress: number) {
  // Rounding down keeps 100% for the end: 0.999 gives 99. Nothing is clamped here, so a progress
  // above 1 would read above 100%.
  return Math.floor(progress * 100 + 1e-9);
}

const outerStyle: CSSProperties = { flex: 1, justifyContent: 'center', borderRadius: '12px' };

const tabRowStyle: CSSProperties = { display: 'flex', alignItems: 'center', width: '100%' };

/**
 * The card gets no `h`, and FlexBox would drop a height given here, so the flex basis sets it:
 * 723px, growing or shrinking with the column. With "safe", content taller than the card starts at
 * its top instead of running out above, where scrolling could not reach it.
 */
const cardStyle: CSSProperties = {
  flex: '1 1 723px',
  justifyContent: 'safe center',
  background: '#FFFFFF',
  borderRadius: '0 12px 12px 12px',
  boxShadow: '0 2px 4px rgba(0, 0, 0, 0.1)',
};

/**
 * Out of the flow, so the page does not shift when the mask comes or goes. Its full size comes
 * from `w` and `h`.
 */
const maskStyle: CSSProperties = {
  position: 'absolute',
  top: 0,
  left: 0,
  justifyContent: 'center',
  background: 'rgba(0, 0, 0, 0.2)',
  zIndex: 1000,
};

/** A dark card of its own: white letters would be lost on the dimmed page. */
const progressStyle: CSSProperties = {
  gap: '1vh',
  padding: '24px 40px',
  borderRadius: '12px',
  background: 'rgba(47, 51, 61, 0.92)',
  color: '#FFFFFF',
};
