import { Component, type ReactNode } from 'react';
import { logError } from '../../core/logging/log';

/** Leaves out a part of the screen that failed while being drawn, for good. */
export class ErrorBoundary extends Component<{ children?: ReactNode }, { hasError: boolean }> {
  state = { hasError: false };

  static getDerivedStateFromError = () => ({ hasError: true });

  componentDidCatch(error: Error) {
    logError(error);
  }

  render() {
    return this.state.hasError ? null : this.props.children;
  }
}
