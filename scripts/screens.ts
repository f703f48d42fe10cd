/** A screen that `npm run bench` measures and that the start on the made-up phone checks. */
export type MeasuredScreen = {
  path: string;
  /** The button there that opens it, when the screen has no path of its own. */
  press?: string;
  /** Stands there, and nowhere below, once the screen is drawn. */
  text: string;
  /** For the few that draw much at once: a calendar, a plan, a long conversation. */
  isHeavy?: true;
};

/** A new screen gets its line here. The main member opens them all. */
export const screens: MeasuredScreen[] = [
  { path: '/suite/account', press: 'Profile', text: 'First name*' },
  { path: '/suite/account/assignments', text: 'Entire resource' },
  { path: '/suite/account/bookings', text: 'Schmelzofen' },
  { path: '/suite/account/notifications', text: 'Visit requests' },
  { path: '/suite/account/security', text: 'Other sessions' },
  { path: '/suite/account/security', press: 'Privacy', text: 'Email visibility' },
  { path: '/suite/organizations/berlin/information', text: 'Wi-Fi', isHeavy: true },
  { path: '/suite/organizations/berlin/information', press: 'Schedule', text: 'Sunday' },
  { path: '/suite/organizations/london/information/guide/guide-your-first-day', text: 'Before you sit down' },
  { path: '/suite/organizations/london/desks', text: 'Desk 11' },
  { path: '/suite/organizations/london/desks?floorId=floor-first', text: 'First floor', isHeavy: true },
  { path: '/suite/organizations/london/desks/desk-kitchen-tables', text: 'From 1 hour' },
  { path: '/suite/organizations/london/desks/desk-kitchen-tables', press: 'Information', text: 'Min time' },
  { path: '/suite/organizations/london/equipment', text: 'Folding chairs' },
  { path: '/suite/organizations/london/equipment/equipment-loudspeaker', text: 'From 1 hour' },
  { path: '/suite/organizations/london/offices', text: 'Soundpost' },
  { path: '/suite/organizations/london/offices/office-hammer', text: 'Seat in a shared office' },
  { path: '/suite/organizations/london/parking', text: 'Wharf Road kerb' },
  { path: '/suite/organizations/london/parking/parking-towpath-yard', text: 'Parking by the month' },
  { path: '/suite/organizations/london/feed', text: 'Pinned post' },
  { path: '/suite/organizations/london/kisi', text: 'Roof' },
  { path: '/suite/organizations/london/rooms', text: 'Allegretto', isHeavy: true },
  { path: '/suite/organizations/london/rooms/room-adagio', text: 'Wednesday', isHeavy: true },
];

/**
 * What the way from the tap to the drawn screen may take: in the phone's own engine beside the start of the home, in
 * the browser beside the start of an empty app.
 */
export const limits = {
  usual: { engine: 0.4, browser: 1 },
  heavy: { engine: 1, browser: 2 },
};
