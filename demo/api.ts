import { auth } from './auth.ts';
import { benefits } from './benefits.ts';
import { chats } from './chats.ts';
import { companies } from './companies.ts';
import { events } from './events.ts';
import { createFamily, readJson } from './family.ts';
import { guides } from './guides.ts';
import { brivo, ironwifi, kisi } from './locks.ts';
import { membershipRequests } from './membership-requests.ts';
import { memberships } from './memberships.ts';
import { mobile } from './mobile.ts';
import { networks } from './networks.ts';
import { notifications } from './notifications.ts';
import { organizations } from './organizations.ts';
import { visitor } from './permissions.ts';
import { Refusal } from './refusals.ts';
import { resources } from './resources.ts';
import { roomBookings } from './room-bookings.ts';
import { shop } from './shop.ts';
import { recordRequest } from './steering.ts';
import { registrations, users } from './users.ts';
import { widgets } from './widgets.ts';

/** The platform's REST API: each family of requests stands in a file of its own. */
export const api = createFamily();

api.use(async (c, next) => {
  const { pathname, search } = new URL(c.req.url);
  recordRequest(c.env.network, {
    method: c.req.method,
    path: `${pathname.slice('/api'.length)}${search}`,
    body: readJson(await c.req.text()),
    userId: visitor(c)?.user.id,
  });
  if (c.req.header('lunvara-client') !== 'member')
    throw new Refusal(400, undefined, 'The client is unknown.');
  if (c.req.header('lunvara-network-id') !== c.env.world.network.id) {
    throw new Refusal(400, undefined, 'The network is unknown.');
  }
  await next();
  // Answers differ from member to member.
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
api.route('/room_bookings', roomBookings);
api.route('/events', events);
api.route('/shop', shop);
api.route('/benefits', benefits);
api.route('/guides', guides);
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
