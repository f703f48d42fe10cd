import { Hono } from 'hono';
import { setCookie } from 'hono/cookie';

import { createChatControls } from './api/chats.ts';
import { createEventControls } from './api/events.ts';
import { createFeedControls } from './api/feed.ts';
import { createLockControls } from './api/locks.ts';
import { createNotificationControls } from './api/notifications.ts';
import { createBookingControls } from './api/room-bookings.ts';
import { createSupportControls } from './api/support.ts';
import { createVisitorControls } from './api/visitors.ts';
import { type DemoNetwork, resetDemoNetwork } from './network.ts';
import { createPaymentControls } from './payments.ts';
import { openPushChannel } from './push.ts';
import { createSteering } from './steering.ts';

/**
 * Each control takes at most one object and returns data, so that it also works over HTTP:
 * `demo.signIn({ email })` is POST /demo/signIn with {"email": ...}.
 * `reset` replaces `network.world`: read it when the control is called, not when it is created.
 */
export function createControls(network: DemoNetwork) {
  return {
    ...createSteering(network),
    ...createNotificationControls(network),
    ...createChatControls(network),
    ...createBookingControls(network),
    ...createEventControls(network),
    ...createFeedControls(network),
    ...createPaymentControls(network),
    ...createLockControls(network),
    ...createSupportControls(network),
    ...createVisitorControls(network),
    reset: () => resetDemoNetwork(network),
  };
}

export type Controls = ReturnType<typeof createControls>;

const READINGS = ['mails', 'payments', 'requests'] as const;

export function createControlPages(network: DemoNetwork, controls: Controls): Hono {
  const pages = new Hono().basePath('/demo');

  /** To try the app as somebody else, open /demo/open?email=... in the browser. */
  pages.get('/open', (c) => {
    const { name, value } = controls.signIn({ email: c.req.query('email') });
    setCookie(c, name, value, { httpOnly: true, sameSite: 'Lax', path: '/' });
    return c.redirect('/');
  });

  pages.get('/push', (c) => openPushChannel(c, network));

  pages.get('/:name', (c) => {
    const name = READINGS.find((reading) => reading === c.req.param('name'));
    return name === undefined ? c.notFound() : c.json(controls[name]());
  });

  pages.post('/:name', async (c) => {
    const control = findControl(controls, c.req.param('name'));
    if (control === undefined) return c.notFound();
    const result = control(await c.req.json().catch(() => ({})));
    return result === undefined ? c.body(null, 204) : c.json(result);
  });

  pages.onError((error, c) => c.json({ message: error.message }, 400));
  return pages;
}

function findControl(controls: Controls, name: string): ((given: unknown) => unknown) | undefined {
  return Object.hasOwn(controls, name)
    ? (controls[name as keyof Controls] as (given: unknown) => unknown)
    : undefined;
}
