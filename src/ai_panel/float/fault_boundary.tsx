import { Component, type ReactNode } from 'react';
import { reportFault } from '../../common';

interface Props {
  onFault: () => void;
  children: ReactNode;
}

/** Keeps a fault of the panel from taking the page along. The next opening tries again. */
export class FaultBoundary extends Component<Props, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError() {
    return { hasFailed: true };
  }

  override componentDidCatch(error: unknown) {
    reportFault(error);
    this.props.onFault();
  }

  override render() {
    return this.state.hasFailed ? null : this.props.children;
  }
}
