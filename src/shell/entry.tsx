import { registerRootComponent } from 'expo';

import { startCrashReports, withCrashReports } from '#/device/crash-reports';

startCrashReports();
// Loaded after the crash reporter: modules can throw while loading.
const { App } = require('./app') as typeof import('./app');
registerRootComponent(withCrashReports(App));
