import { registerRootComponent } from 'expo';

import { startCrashReports, withCrashReports } from '#/device/crash-reports';

startCrashReports();
// Loaded only now: what fails while the app's modules load is reported too.
const { App } = require('./app') as typeof import('./app');
registerRootComponent(withCrashReports(App));
