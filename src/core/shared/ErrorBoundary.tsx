import { Component, type ReactNode } from 'react';

import { LogService } from '@/runtime/LogService';

interface ErrorBoundaryProps {
  /** Names the part in the crash report. */
  part: string;
  /** Stands where the part can't be drawn; `retry` draws it afresh. */
  instead: (retry: () => void) => ReactNode;
  children: ReactNode;
}

/** Keeps an error thrown while drawing to one part of the app, and reports it as a crash. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { hasFailed: boolean }> {
  state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  componentDidCatch(error: unknown) {
    LogService.fatal(this.props.part, 'Could not be drawn', error ?? 'Unknown error');
  }

  private retry = () => this.setState({ hasFailed: false });

  render() {
    return this.state.hasFailed ? this.props.instead(this.retry) : this.props.children;
  }
}
