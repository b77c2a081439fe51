import { Component, type ReactNode } from 'react';
import { startAgain } from '@/platform/links/launchUrl';
import { crashlytics, ErrorLogger } from '@/platform/services/crashReports';
import { OFallback } from './OFallback';

type ErrorBoundaryProps = {
  children: ReactNode;
  fallback?: ReactNode;
  /** Awaited when "Try again" is pressed, before the app starts again. */
  beforeRetry?: () => Promise<void>;
};

/** Shows `fallback`, by default the crash screen, when a child throws while rendering. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { error: unknown }> {
  override state = { error: undefined };

  static getDerivedStateFromError(error: unknown) {
    return { error };
  }

  override componentDidCatch(error: unknown) {
    ErrorLogger.captureException(error);
    crashlytics.recordError(error, 'error-boundary');
  }

  override render() {
    const { error } = this.state;
    const retry = async () => {
      if (this.props.beforeRetry) await this.props.beforeRetry();
      startAgain(() => this.setState({ error: undefined }));
    };
    const { children, fallback = <OFallback resetError={retry} /> } = this.props;
    return error === undefined ? children : fallback;
  }
}
