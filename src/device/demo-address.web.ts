/** In the browser the demo network serves the app itself. */
export const demoAddress = location.origin;
