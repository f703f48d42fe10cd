/** The demo network as a phone reaches it: `npm run android` forwards the phone's port to this machine. */
export const demoAddress = 'http://localhost:4000';
