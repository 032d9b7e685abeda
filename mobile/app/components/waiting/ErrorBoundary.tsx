import { Component, type ReactNode } from 'react';
import { logError } from '../../core/logging/log';

/** Renders nothing in place of children that threw an error while rendering. */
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
