import { type Call, createFamily, readBody, textOf } from '../family.ts';
import type { DemoNetwork } from '../network.ts';
import { requireCaller } from '../permissions.ts';
import { type Push, sendPush } from '../push.ts';
import { Refusal } from '../refusals.ts';
import type { Badge } from '../world/badges.ts';
import { findAnybody } from './users.ts';

export const notifications = createFamily();

notifications.get('/badges/v1.0', (c) => {
  const { organizationRef, type } = c.req.query();
  const badges = ownBadges(c).filter(
    (badge) =>
      (organizationRef === undefined || badge.organizationRef === organizationRef) &&
      (type === undefined || badge.type === type),
  );
  return c.json({ badges: badges.map(showBadge) });
});

notifications.post('/badges/v1.0/feed/posts/:id', (c) =>
  see(c, ({ type, activityRef }) => type === 'activity' && activityRef === c.req.param('id')),
);

notifications.post('/badges/v1.0/support/tickets/:id', (c) =>
  see(c, ({ type, ticketRef }) => type === 'ticket' && ticketRef === c.req.param('id')),
);

const BADGES_OF_PAGES: Record<string, Badge['type']> = {
  feed: 'activity',
  products: 'product',
  events: 'event',
  benefits: 'benefit',
};

notifications.post('/badges/v1.0/:page{feed|products|events|benefits}', (c) =>
  see(
    c,
    ({ type, organizationRef }) =>
      type === BADGES_OF_PAGES[c.req.param('page')] && organizationRef === c.req.query('organizationRef'),
  ),
);

notifications.get('/v1.0/preferences', (c) => c.json(requireCaller(c).notificationPreferences));

notifications.patch('/v1.0/preferences', async (c) => {
  const { notificationPreferences } = requireCaller(c);
  for (const [key, value] of Object.entries(await readBody(c))) {
    if (!Object.hasOwn(notificationPreferences, key) || typeof value !== 'boolean') {
      throw new Refusal(400, undefined, `${key} is no preference.`);
    }
    notificationPreferences[key] = value;
  }
  return c.json(notificationPreferences);
});

notifications.put('/v1.0/device_token', async (c) => {
  const { user } = requireCaller(c);
  const deviceToken = textOf(await readBody(c), 'deviceToken');
  const waiting = c.env.network.devices.get(deviceToken)?.waiting ?? [];
  c.env.network.devices.set(deviceToken, { userId: user.id, waiting });
  return c.body(null, 204);
});

export function createNotificationControls(network: DemoNetwork) {
  return {
    push({ to, ...push }: Push & { to: string }): { devices: number } {
      return { devices: sendPush(network, findAnybody(network.world, to).user.id, push) };
    },
    addBadge({ to, ...badge }: Omit<Badge, 'userRef'> & { to: string }): void {
      network.world.badges.push({ ...badge, userRef: findAnybody(network.world, to).user.id });
    },
  };
}

function ownBadges(c: Call): Badge[] {
  const { user } = requireCaller(c);
  return c.env.world.badges.filter(({ userRef }) => userRef === user.id);
}

function see(c: Call, isSeen: (badge: Badge) => boolean): Response {
  const seen = new Set(ownBadges(c).filter(isSeen));
  c.env.world.badges = c.env.world.badges.filter((badge) => !seen.has(badge));
  return c.json({ badges: ownBadges(c).map(showBadge) });
}

function showBadge(badge: Badge) {
  return { ...badge, userRef: undefined };
}
