import { Component, type ReactNode } from 'react';
import { crashReports } from '@/platform/crashReports';
import { CrashScreen } from './CrashScreen';

type Props = { children: ReactNode };

/** Shows a way out in place of screens that fail to draw. */
export class ErrorBoundary extends Component<Props, { error: unknown }> {
  override state = { error: undefined };

  static getDerivedStateFromError(error: unknown) {
    return { error };
  }

  override componentDidCatch(error: unknown) {
    crashReports.recordError(error, 'error-boundary');
  }

  override render() {
    if (this.state.error === undefined) return this.props.children;
    return <CrashScreen onRetry={() => this.setState({ error: undefined })} />;
  }
}
