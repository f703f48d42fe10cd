import type * as Sentry from '@sentry/react-native';
import type { ComponentType } from 'react';

import { build } from './build';

type CrashReporter = typeof Sentry;

const sentry = build.sentryDsn ? (require('@sentry/react-native') as CrashReporter) : undefined;

export function startCrashReports() {
  sentry?.init({
    dsn: build.sentryDsn,
    enabled: true,
    environment: 'production',
    enableUserInteractionTracing: true,
    enableAppStartTracking: true,
    enableNativeFramesTracking: true,
    enableStallTracking: true,
    enableAppHangTracking: false,
    normalizeDepth: 10,
    sendDefaultPii: true,
    beforeSend(event, hint) {
      const error = hint.originalException;
      if (typeof error === 'object' && error !== null && 'details' in error && error.details) {
        return { ...event, extra: { ...event.extra, details: error.details } };
      }
      return event;
    },
  });
}

export function withCrashReports(App: ComponentType): ComponentType {
  // Touches are left out: reports would hold the messages and names that were touched.
  const options = { touchEventBoundaryProps: { maxComponentTreeSize: 0 } };
  return sentry ? sentry.wrap(App as ComponentType<Record<string, unknown>>, options) : App;
}

export function reportCrash(error: unknown) {
  if (__DEV__) console.error(error);
  sentry?.captureException(error);
}

export function reportMessage(message: string, extra: Record<string, unknown>) {
  if (__DEV__) console.warn(message, extra);
  sentry?.captureMessage(message, { extra });
}

export function setCrashReportUser(user: { id: string; email?: string } | null) {
  sentry?.setUser(user);
}

export function setCrashReportContext(name: string, context: Record<string, unknown>) {
  sentry?.setContext(name, context);
}
