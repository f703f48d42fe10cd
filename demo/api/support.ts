import type {
  SupportTicket,
  SupportTicketStatus,
  TicketActivity,
  TicketActivityAttachment,
} from '../../src/rules/records/support.ts';
import { ticketTypes } from '../../src/rules/tickets.ts';
import { type Call, createFamily, type Fields, fieldsOf, queryOf, readBody, textOf } from '../family.ts';
import type { DemoNetwork } from '../network.ts';
import { page } from '../paging.ts';
import { isVisible, requireFeature, permissionError, requireCaller } from '../permissions.ts';
import { sendPush } from '../push.ts';
import { Refusal, requireFound } from '../refusals.ts';
import { announceUpload, uploadedUrl } from '../storage.ts';
import type { Person } from '../world/people.ts';
import {
  makeSupportTicket,
  makeTicketActivity,
  type StoredSupportTicket,
  type StoredTicketActivity,
} from '../world/support.ts';
import type { World } from '../world/world.ts';
import { findLocation } from './organizations.ts';
import { findAnybody, fullName, showUser } from './users.ts';

const ATTACHMENT_SIZE = 25 * 1024 * 1024;

export const support = createFamily();

support.get('/tickets/v1', (c) => {
  requireCaller(c);
  const { id } = requireFeature(c, queryOf(c, 'locationRef'), 'support');
  const tickets = c.env.world.supportTickets.filter(
    (ticket) => ticket.locationRef === id && mayRead(c, ticket),
  );
  return c.json(
    page(c, 'tickets', tickets, {
      by: ({ createDate, id: ticketId }) => `${createDate} ${ticketId}`,
      newestFirst: true,
      size: 10,
      show: (ticket) => showTicket(c, ticket),
    }),
  );
});

/** Needs no access to support: members also request bookings and plans this way. */
support.post('/tickets/v1', async (c) => {
  const { network, world } = c.env;
  const requester = requireCaller(c);
  const sent = await readBody(c, 'ticket');
  const locationRef = findLocation(c, textOf(sent, 'locationRef')).id;
  const ticket = makeSupportTicket({
    id: network.createId('support'),
    number: world.supportTickets.filter((other) => other.locationRef === locationRef).length + 1,
    type: requireFound(
      ticketTypes.find((type) => type === sent.type),
      'The type',
    ),
    description: textOf(sent, 'text'),
    locationRef,
    userRefRequester: requester.user.id,
  });
  world.supportTickets.push(ticket);
  addActivity(network, ticket, requester, { type: 'ticketCreated' }, ticket.description);
  return c.json({ ticket: showTicket(c, ticket) });
});

support.get('/tickets/v1/:id', (c) => {
  const ticket = findTicket(c, c.req.param('id'));
  const activities = c.env.world.ticketActivities.filter(({ ticketRef }) => ticketRef === ticket.id);
  return c.json({
    ticket: showTicket(c, ticket),
    activities: activities.map((activity) => showActivity(c, activity)),
  });
});

support.post('/tickets/v1/comment', async (c) => {
  const author = requireCaller(c);
  const sent = await readBody(c, 'activity');
  const ticket = findTicket(c, textOf(sent, 'ticketRef'));
  const content = readContent(c, sent);
  const activity = addActivity(
    c.env.network,
    ticket,
    author,
    { type: 'comment', ...content },
    content.text ?? content.attachments?.[0]?.name ?? '',
  );
  return c.json({ activity: showActivity(c, activity) });
});

support.delete('/tickets/v1/comment/:id', async (c) => {
  const { world } = c.env;
  const { user } = requireCaller(c);
  const id = textOf(await readBody(c), 'activityId');
  const comment = requireFound(
    world.ticketActivities.find((activity) => activity.id === id && id === c.req.param('id')),
    'The comment',
  );
  if (comment.type !== 'comment' || comment.userRef !== user.id) throw permissionError();
  world.ticketActivities = world.ticketActivities.filter((other) => other !== comment);
  return c.body(null, 204);
});

/** Unlike for other files, the URL isn't beside the key. */
support.post('/v1.0/tickets/attachments/upload_url', async (c) => {
  requireCaller(c);
  const sent = await readBody(c, 'attachment');
  const { height, size, type, width } = sent;
  const { key, uploadUrl, uploadUrlFields } = announceUpload(c.env.network, 'support', {
    type,
    maxSize: ATTACHMENT_SIZE,
  });
  c.env.world.ticketFiles.push({
    key,
    mime: String(type),
    name: textOf(sent, 'name'),
    ...(typeof size === 'number' && { size }),
    ...(typeof height === 'number' && typeof width === 'number' && { height, width }),
  });
  return c.json({ attachment: { key }, upload: { url: uploadUrl, fields: uploadUrlFields } });
});

/** Without `by`, the platform itself acts. */
export function createSupportControls(network: DemoNetwork) {
  const findStored = (ticketId: string) =>
    requireFound(
      network.world.supportTickets.find(({ id }) => id === ticketId),
      'The ticket',
    );
  const findAuthor = (by?: string) => (by === undefined ? undefined : findAnybody(network.world, by));
  return {
    answerTicket({ by, ticketId, text }: { by: string; ticketId: string; text: string }) {
      return addActivity(network, findStored(ticketId), findAuthor(by), { type: 'comment', text }, text);
    },
    assignTicket({ by, ticketId, to }: { by?: string; ticketId: string; to?: string }) {
      const ticket = findStored(ticketId);
      const userRefAssigneeBefore = ticket.userRefAssignee;
      const userRefAssignee = findAuthor(to)?.user.id;
      ticket.userRefAssignee = userRefAssignee;
      const change = { type: 'assigneeUpdated', userRefAssignee, userRefAssigneeBefore };
      return addActivity(network, ticket, findAuthor(by), change, 'Somebody else looks after it.');
    },
    setTicketStatus({
      by,
      ticketId,
      status,
    }: {
      by?: string;
      ticketId: string;
      status: SupportTicketStatus;
    }) {
      const ticket = findStored(ticketId);
      ticket.status = status;
      return addActivity(network, ticket, findAuthor(by), { type: 'statusUpdated', status }, status);
    },
  };
}

function addActivity(
  network: DemoNetwork,
  ticket: StoredSupportTicket,
  author: Person | undefined,
  fields: Partial<StoredTicketActivity> & Pick<StoredTicketActivity, 'type'>,
  body: string,
): StoredTicketActivity {
  const { world } = network;
  const { id: ticketId, locationRef: organizationId, number, userRefRequester } = ticket;
  const activity = makeTicketActivity({
    ...fields,
    id: network.createId('activity'),
    ticketRef: ticketId,
    userRef: author?.user.id,
  });
  world.ticketActivities.push(activity);
  ticket.updateDate = activity.createDate;

  const staff = world.memberships
    .filter(
      ({ organizationRef, roleType }) => organizationRef === organizationId && roleType === 'ADMIN_ROLE_TYPE',
    )
    .map(({ userRef }) => userRef);
  for (const userRef of author?.user.id === userRefRequester ? staff : [userRefRequester]) {
    if (userRef === author?.user.id) continue;
    world.badges.push({ userRef, type: 'ticket', organizationRef: organizationId, ticketRef: ticketId });
    sendPush(network, userRef, {
      title: `#${number} ${author ? fullName(author) : world.network.title}`,
      body,
      action: { type: 'TICKET_PUSH', organizationId, ticketId },
    });
  }
  return activity;
}

function readContent(c: Call, sent: Fields): { text?: string; attachments?: TicketActivityAttachment[] } {
  if (!Array.isArray(sent.attachments)) {
    const text = textOf(sent, 'text');
    if (text.trim() === '') throw new Refusal(400, undefined, 'The comment is empty.');
    return { text };
  }
  const attachments = sent.attachments.map((attachment) => {
    const key = textOf(fieldsOf(attachment, 'attachment'), 'key');
    const file = requireFound(
      c.env.world.ticketFiles.find((announced) => announced.key === key),
      'The file',
    );
    return { ...file, url: uploadedUrl(c.env.network, key) };
  });
  return { attachments };
}

function findTicket(c: Call, ticketId: string): StoredSupportTicket {
  const ticket = requireFound(
    c.env.world.supportTickets.find(({ id }) => id === ticketId),
    'The ticket',
  );
  if (!mayRead(c, ticket)) throw permissionError();
  return ticket;
}

function mayRead(c: Call, { locationRef, userRefRequester }: StoredSupportTicket): boolean {
  const person = requireCaller(c);
  return userRefRequester === person.user.id || isVisible(c.env.world, person, locationRef, 'admins');
}

function showTicket(
  c: Call,
  { userRefAssignee, userRefRequester, ...ticket }: StoredSupportTicket,
): SupportTicket {
  const { world } = c.env;
  const viewer = requireCaller(c);
  return {
    ...ticket,
    userRequester: showUser(world, viewer, userRefRequester),
    ...(isMember(world, userRefRequester, ticket.locationRef) && {
      membershipRequester: { user: showUser(world, viewer, userRefRequester) },
    }),
    ...(userRefAssignee && {
      userAssignee: showUser(world, viewer, userRefAssignee),
      membershipAssignee: { user: showUser(world, viewer, userRefAssignee) },
    }),
  };
}

function isMember(world: World, userId: string, locationRef: string): boolean {
  return world.memberships.some(
    ({ organizationRef, userRef }) => organizationRef === locationRef && userRef === userId,
  );
}

function showActivity(
  c: Call,
  {
    attachments,
    status,
    text,
    ticketRef: _,
    userRef,
    userRefAssignee,
    userRefAssigneeBefore,
    ...activity
  }: StoredTicketActivity,
): TicketActivity {
  const show = (id: string | undefined) => (id ? showUser(c.env.world, requireCaller(c), id) : undefined);
  const user = show(userRef);
  const assignee = show(userRefAssignee);
  const assigneeBefore = show(userRefAssigneeBefore);
  return {
    ...activity,
    ...(user && { user, membership: { user } }),
    data: {
      attachments,
      status,
      text,
      ...(assignee && { membershipAssignee: { user: assignee } }),
      ...(assigneeBefore && { previousAttributes: { membershipAssignee: { user: assigneeBefore } } }),
    },
  };
}
