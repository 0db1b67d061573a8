import { Component, type ReactNode } from 'react';

import { LogService } from '@/runtime/LogService';

interface ErrorBoundaryProps {
  /** Name of this part of the app in crash reports. */
  part: string;
  /** Renders a replacement after an error. `retry` renders the children again. */
  instead: (retry: () => void) => ReactNode;
  children: ReactNode;
}

/** Catches rendering errors of its children, so that the rest of the app keeps working, and reports them as crashes. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { hasFailed: boolean }> {
  state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  componentDidCatch(error: unknown) {
    LogService.fatal(this.props.part, 'Could not be rendered', error ?? 'Unknown error');
  }

  private retry = () => this.setState({ hasFailed: false });

  render() {
    return this.state.hasFailed ? this.props.instead(this.retry) : this.props.children;
  }
}
