import { Component, type ReactNode } from 'react';
import { reportFault } from '../../common';
import { getStrings } from '../../JSON';
import { PlainButton } from '../../ui_kit';
import './page_note.css';

interface Props {
  /** Prepares the next try, before the children are shown again. */
  onRetry: () => void;
  children: ReactNode;
}

/** Keeps a page that fails from taking the program along. */
export class PageErrorBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown) {
    reportFault(error);
  }

  private readonly retry = () => {
    this.props.onRetry();
    this.setState({ hasFailed: false });
  };

  override render() {
    if (!this.state.hasFailed) return this.props.children;
    const strings = getStrings();
    return (
      <div className="page-note" role="alert">
        <p>{strings.加载失败 ?? '加载失败'}</p>
        <PlainButton text={strings.刷新 ?? '刷新'} onClick={this.retry} />
      </div>
    );
  }
}
