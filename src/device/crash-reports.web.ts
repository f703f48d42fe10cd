import type * as Phone from './crash-reports';

// Reports nothing; the journeys read these lines in the console.

export const startCrashReports: typeof Phone.startCrashReports = () => {};
export const withCrashReports: typeof Phone.withCrashReports = (App) => App;
export const reportCrash: typeof Phone.reportCrash = (error) => console.error('[crash]', error);
export const reportMessage: typeof Phone.reportMessage = (message, extra) =>
  console.info('[crash message]', message, JSON.stringify(extra));
export const setCrashReportUser: typeof Phone.setCrashReportUser = (user) =>
  console.info('[crash user]', JSON.stringify(user));
export const setCrashReportContext: typeof Phone.setCrashReportContext = () => {};
