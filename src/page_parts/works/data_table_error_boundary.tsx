/*
 * Catches what its children throw while rendering and draws something else in their place: the
 * fallback if there is one, otherwise an alert. A throw sets the flag through
 * getDerivedStateFromError, so the next render leaves the children out, and componentDidCatch then
 * passes the error to the owner. The retry button clears the flag, and the children are mounted
 * anew.
 */
import { Component, type ErrorInfo, type ReactNode } from 'react';

export interface DataTableErrorBoundaryProps {
  children: ReactNode;
  fallback?: ReactNode;
  onError?: (error: Error, details: ErrorInfo) => void;
  onRetry?: () => void;
}

/** What breaks a table leaves the page around it alone. */
export class DataTableErrorBoundary extends Component<DataTableErrorBoundaryProps, { hasError: boolean }> {
  override state = { hasError: false };

  /**
   * React calls this while it renders, so it has no side effects; telling the owner waits for
   * componentDidCatch.
   */
  static getDerivedStateFromError() {
    return { hasError: true };
  }
  override componentDidCatch(error: Error, details: ErrorInfo) {
    this.props.onError?.(error, details);
  }

  /**
   * If the children throw again after this, the flag is set again and the alert comes back.
   */
  private readonly retry = () => {
    this.setState({ hasError: false });
    this.props.onRetry?.();
  };

  override render() {
    const { children, fallback, onRetry } = this.props;
    if (!this.state.hasError) return children;
    // A fallback replaces the whole alert, button included, so onRetry is not called then.
    if (fallback) return fallback;
    return (
      <div className="works-failure" role="alert">
        <BrokenTable />
        <h2>数据表格加载失败</h2>
        <p>数据源可能存在问题或格式不正确，请检查数据格式是否符合要求</p>
        {onRetry && (
          <button type="button" onClick={this.retry}>
            重新加载数据
          </button>
        )}
      </div>
    );
  }
}

const BrokenTable = () => (
  <svg width="160" height="160" viewBox="0 0 160 160" aria-hidden="true">
    <rect x="20" y="28" width="120" height="104" rx="10" fill="#fe4545" />
    <path d="M20 58H140M20 84H140M20 110H140M60 58V132" stroke="#fff" strokeOpacity="0.5" strokeWidth="3" />
    <path d="M80 62 112 118H48Z" fill="#fff" stroke="#fff" strokeWidth="8" strokeLinejoin="round" />
    <path d="M80 80V98M80 107V109" stroke="#fe4545" strokeWidth="7" strokeLinecap="round" />
  </svg>
);
