import { auth } from './api/auth.ts';
import { benefits } from './api/benefits.ts';
import { billing } from './api/billing.ts';
import { chats } from './api/chats.ts';
import { companies } from './api/companies.ts';
import { creditOptions } from './api/credit-options.ts';
import { events } from './api/events.ts';
import { feed } from './api/feed.ts';
import { floors } from './api/floors.ts';
import { guides } from './api/guides.ts';
import { brivo, ironwifi, kisi } from './api/locks.ts';
import { membershipRequests } from './api/membership-requests.ts';
import { memberships } from './api/memberships.ts';
import { mobile } from './api/mobile.ts';
import { networks } from './api/networks.ts';
import { notifications } from './api/notifications.ts';
import { organizations } from './api/organizations.ts';
import { paymentMethods } from './api/payment-methods.ts';
import { plans } from './api/plans.ts';
import { resources } from './api/resources.ts';
import { roomBookings } from './api/room-bookings.ts';
import { shop } from './api/shop.ts';
import { subscriptions } from './api/subscriptions.ts';
import { support } from './api/support.ts';
import { transactions } from './api/transactions.ts';
import { registrations, users } from './api/users.ts';
import { visitors } from './api/visitors.ts';
import { widgets } from './api/widgets.ts';
import { createFamily, readJson } from './family.ts';
import { getCaller } from './permissions.ts';
import { Refusal } from './refusals.ts';
import { recordRequest } from './steering.ts';

export const api = createFamily();

api.use(async (c, next) => {
  const { pathname, search } = new URL(c.req.url);
  recordRequest(c.env.network, {
    method: c.req.method,
    path: `${pathname.slice('/api'.length)}${search}`,
    body: readJson(await c.req.text()),
    userId: getCaller(c)?.user.id,
  });
  if (c.req.header('lunvara-client') !== 'member')
    throw new Refusal(400, undefined, 'The client is unknown.');
  if (c.req.header('lunvara-network-id') !== c.env.world.network.id) {
    throw new Refusal(400, undefined, 'The network is unknown.');
  }
  await next();
  c.header('Cache-Control', 'private, no-cache');
});

api.route('/networks', networks);
api.route('/mobile', mobile);
api.route('/auth', auth);
api.route('/users', users);
api.route('/registrations', registrations);
api.route('/organizations', organizations);
api.route('/memberships', memberships);
api.route('/membership_requests', membershipRequests);
api.route('/companies', companies);
api.route('/notifications', notifications);
api.route('/chats', chats);
api.route('/widgets', widgets);
api.route('/resources', resources);
api.route('/floors', floors);
api.route('/plans', plans);
api.route('/subscriptions', subscriptions);
api.route('/room_bookings', roomBookings);
api.route('/billing', billing);
api.route('/transactions', transactions);
api.route('/events', events);
api.route('/feed', feed);
api.route('/shop', shop);
api.route('/credit_options', creditOptions);
api.route('/benefits', benefits);
api.route('/support', support);
api.route('/visitors', visitors);
api.route('/guides', guides);
api.route('/', paymentMethods);
api.route('/integrations/brivo', brivo);
api.route('/integrations/kisi', kisi);
api.route('/integrations/ironwifi', ironwifi);

api.all('*', (c) => {
  throw new Refusal(404, undefined, `There is no ${c.req.method} ${c.req.path}.`);
});

api.onError((error, c) => {
  if (error instanceof Refusal) {
    const { status, message, details } = error;
    if (status === 400 || status === 404)
      c.env.network.log(`${status} ${c.req.method} ${c.req.path}: ${message}`);
    return c.json({ message, ...(details === undefined ? {} : { details }) }, status);
  }
  console.error(error);
  return c.json({ message: '', details: { exception: 'EXCEPTION_INTERNAL_ERROR' } }, 500);
});
