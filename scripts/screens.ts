export type MeasuredScreen = {
  path: string;
  /** The button that opens the screen, if it has no path of its own. A part of its name is enough. */
  press?: string;
  /** The whole text of one element, visible once the screen is rendered, but not before. */
  text: string;
  isHeavy?: true;
};

/** The main member opens them all. */
export const screens: MeasuredScreen[] = [
  { path: '/suite/account', press: 'Profile', text: 'First name*' },
  { path: '/suite/account/assignments', text: "Office, Tuner's Office" },
  { path: '/suite/account/bookings', text: 'Schmelzofen' },
  { path: '/suite/account/benefit-applications', press: 'Breakfast', text: 'Applicant' },
  { path: '/suite/account/notifications', text: 'Visit requests' },
  { path: '/suite/account/orders', press: 'Canal postcards', text: 'Buyer' },
  { path: '/suite/account/security', text: 'Other sessions' },
  { path: '/suite/account/security', press: 'Privacy', text: 'Email visibility' },
  { path: '/suite/account/tickets', text: 'Flohmarkt im Hinterhaus' },
  { path: '/suite/chats/user-london-7', text: 'How bad can a towpath be?', isHeavy: true },
  { path: '/suite/organizations', press: 'Update request', text: 'Self-introduction' },
  { path: '/suite/organizations', press: 'Visit to Alte Glaserei', text: 'Ingrid Falk' },
  { path: '/suite/organizations/berlin/bookings/booking-proofs', text: 'Proofs' },
  {
    path: '/suite/organizations/berlin/bookings/booking-proofs',
    press: 'Edit',
    text: 'Invitees not selected.',
  },
  { path: '/suite/organizations/berlin/information', text: 'Wi-Fi', isHeavy: true },
  { path: '/suite/organizations/berlin/information', press: 'Schedule', text: 'Sunday' },
  {
    path: '/suite/organizations/berlin/information',
    press: 'Refund policy',
    text: 'Stornierungen sind bis zu der Frist kostenlos, die bei der Buchung steht. Danach berechnen wir den vollen Preis.',
  },
  {
    path: '/suite/organizations/london/information',
    press: 'Search',
    text: 'Whoever leaves last sets the alarm at the panel next to the lift. The code is on the back of your key card.',
  },
  { path: '/suite/organizations/london/information/guide/guide-your-first-day', text: 'Before you sit down' },
  { path: '/suite/organizations/london/benefits', text: 'First month free' },
  { path: '/suite/organizations/london/benefits/benefits-getting-here', text: 'First month free' },
  {
    path: '/suite/organizations/london/benefits/benefit/benefit-swimming-at-lido',
    text: 'The water is not heated',
  },
  {
    path: '/suite/organizations/london/benefits/benefit/benefit-swimming-at-lido',
    press: 'Apply',
    text: 'Submit',
  },
  { path: '/suite/organizations/london/community', text: 'Adeyemi Drummond' },
  { path: '/suite/organizations/london/community/companies/company-tallow-lane', text: '5 members' },
  { path: '/suite/organizations/london/community/users/membership-london-2-london', text: 'Chloe Underhill' },
  { path: '/suite/organizations/london/desks', text: 'Desk 11' },
  { path: '/suite/organizations/london/desks?floorId=floor-first', text: 'First floor', isHeavy: true },
  { path: '/suite/organizations/london/desks/desk-kitchen-tables', text: 'From 1 hour' },
  { path: '/suite/organizations/london/desks/desk-kitchen-tables', press: 'Information', text: 'Min time' },
  { path: '/suite/organizations/london/equipment', text: 'Folding chairs' },
  { path: '/suite/organizations/london/equipment/equipment-loudspeaker', text: 'From 1 hour' },
  {
    path: '/suite/organizations/london/events',
    text: 'Bring food, or an appetite. Phones go into the bread bin.',
  },
  { path: '/suite/organizations/london/events/event-1', text: 'The Sounding Board' },
  { path: '/suite/organizations/london/events/event-1', press: 'View ticket', text: 'Attendee' },
  { path: '/suite/organizations/london/events/event-drawing', press: 'Join', text: 'Promo code' },
  { path: '/suite/organizations/london/events/ticket/ticket-1-host', text: 'Tomasz Zieliński' },
  { path: '/suite/organizations/london/membership', text: 'Otter & Compass' },
  {
    path: '/suite/organizations/london/membership/company/billing',
    press: 'Small office',
    text: 'Assignments',
  },
  { path: '/suite/organizations/london/membership/company/day-passes', text: 'Transactions' },
  { path: '/suite/organizations/london/membership/company/invoices', text: 'OC-0091' },
  { path: '/suite/organizations/london/membership/company/profile', text: 'Pending invitations' },
  {
    path: '/suite/organizations/london/membership/company/profile',
    press: 'Invite user',
    text: 'First name*',
  },
  { path: '/suite/organizations/london/membership/company/profile', press: 'Ingrid', text: 'Email' },
  { path: '/suite/organizations/london/membership/member/billing', text: 'Visa ending in 4242' },
  { path: '/suite/organizations/london/membership/member/credits', press: '25☆', text: 'Promo code' },
  { path: '/suite/organizations/london/membership/member/printers', text: 'Sindoh login' },
  { path: '/suite/organizations/london/membership/invoices/invoice-wr-0311', text: 'Issue date' },
  {
    path: '/suite/organizations/london/membership/invoices/invoice-wr-0311',
    press: 'Framed map',
    text: 'Unit price',
  },
  {
    path: '/suite/organizations/london/membership/member/transactions/credits',
    text: 'For the flooded desk ∙ Tomasz Zieliński',
  },
  { path: '/suite/organizations/london/membership/company/transactions/money', text: 'Invoice OC-0088' },
  {
    path: '/suite/organizations/london/membership/company/transactions/money',
    press: 'OC-0088',
    text: 'Method',
  },
  { path: '/suite/organizations/london/membership/plans/plan-evenings', text: 'Pricing' },
  {
    path: '/suite/organizations/london/membership/plans/plan-evenings',
    press: 'Subscribe',
    text: 'Legal business name',
  },
  { path: '/suite/organizations/london/offices', text: 'Soundpost' },
  { path: '/suite/organizations/london/offices/office-hammer', text: 'Seat in a shared office' },
  { path: '/suite/organizations/london/parking', text: 'Wharf Road kerb' },
  { path: '/suite/organizations/london/parking/parking-towpath-yard', text: 'Parking by the month' },
  { path: '/suite/organizations/london/feed', text: 'Pinned post' },
  { path: '/suite/organizations/london/feed', press: 'Create post', text: 'Post' },
  { path: '/suite/organizations/london/feed/activities/post-london-23', text: 'On my way.' },
  { path: '/suite/organizations/london/feed/hashtag/house', text: 'Pinned post' },
  {
    path: '/suite/organizations/london/feed/posts/post-london-30',
    text: 'Quiet floor, quiet crisps, please.',
  },
  { path: '/suite/organizations/london/feed/posts/post-london-30', press: '3 likes', text: 'Grace Iqbal' },
  { path: '/suite/organizations/london/kisi', text: 'Roof' },
  { path: '/suite/organizations/london/rooms', text: 'Allegretto', isHeavy: true },
  { path: '/suite/organizations/london/rooms/room-adagio', text: 'Wednesday', isHeavy: true },
  { path: '/suite/organizations/london/rooms/room-cadenza', press: 'Book: ', text: 'Invitees not selected.' },
  { path: '/suite/organizations/london/visitors', text: 'Rosalind Achebe' },
  { path: '/suite/organizations/london/visitors', press: 'Register', text: 'Email*' },
  { path: '/suite/organizations/london/visitors/visit-1', text: 'Registration' },
  { path: '/suite/organizations/london/visitors/requests/visit-request-1', text: 'Approve' },
  { path: '/suite/profile/user-london-3', text: 'Adeyemi Drummond' },
  { path: '/suite/organizations/london/shop', text: 'Puncture rescue' },
  { path: '/suite/organizations/london/shop/category-for-desk', text: 'Second screen for a week' },
  { path: '/suite/organizations/london/shop/product/product-locker', text: 'More from this category' },
  { path: '/suite/organizations/london/shop/product/product-locker', press: 'Order', text: 'Promo code' },
  { path: '/suite/organizations/berlin/support', text: 'Create ticket' },
  { path: '/suite/organizations/berlin/support', press: 'Create ticket', text: 'Not selected' },
  { path: '/suite/organizations/london/support/support-london-1', text: 'This is the one that moves.' },
];

/**
 * The longest time to open a screen, compared with the start of the home (in the phone's engine) or of an
 * empty app (in the browser).
 */
export const limits = {
  usual: { engine: 0.4, browser: 1 },
  heavy: { engine: 1, browser: 2 },
};
