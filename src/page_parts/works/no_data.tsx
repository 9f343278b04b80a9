/*
 * Fills the place of an empty list with a drawing and a short text. A failure is added below as an
 * alert, with a button to try again if the owner can do so. Each label falls back to its Chinese
 * text where the strings have none.
 */
import { getStrings } from '../../JSON';
import { PlainButton } from '../../ui_kit';
import './no_data.css';

interface NoDataProps {
  /** Why there is nothing. */
  failure?: string | undefined;
  /**
   * Has no effect without a failure, as its button is drawn inside the alert.
   */
  onRetry?: () => void;
}

/** Stands where a list will be. */
export const NoData = ({ failure, onRetry }: NoDataProps) => (
  <div className="no-data">
    <svg width="190" height="189" viewBox="0 0 190 189" aria-hidden="true">
      <path
        d="M30 84 95 54 160 84 95 114Z"
        fill="#ececec"
        stroke="#c9c9c9"
        strokeWidth="4"
        strokeLinejoin="round"
      />
      <path
        d="M30 84V136L95 168V114ZM160 84V136L95 168V114Z"
        fill="#f5f5f5"
        stroke="#c9c9c9"
        strokeWidth="4"
        strokeLinejoin="round"
      />
      <path
        d="M30 84 12 106 77 138 95 114ZM160 84 178 106 113 138 95 114Z"
        fill="#fff"
        stroke="#c9c9c9"
        strokeWidth="4"
        strokeLinejoin="round"
      />
      <path d="M95 18V40M66 26 74 44M124 26 116 44" stroke="#dcdcdc" strokeWidth="5" strokeLinecap="round" />
    </svg>
    <span>{getStrings().暂无数据 || '暂无数据'}</span>
    {failure && (
      <p role="alert">
        {failure}
        {onRetry && <PlainButton text={getStrings().刷新 || '刷新'} onClick={onRetry} />}
      </p>
    )}
  </div>
);
