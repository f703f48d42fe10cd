import { registerRootComponent } from 'expo';

import { startCrashReports, withCrashReports } from '#/device/crash-reports';

import { App } from './app';

startCrashReports();
registerRootComponent(withCrashReports(App));
