import type { Visit, VisitRequest } from '../../src/rules/records/visitors.ts';
import { type Call, createFamily, fieldsOf, queryOf, readBody, textOf } from '../family.ts';
import type { DemoNetwork } from '../network.ts';
import { requireFeature, permissionError, requireCaller } from '../permissions.ts';
import { sendPush } from '../push.ts';
import { requireFound, Refusal } from '../refusals.ts';
import { makeVisit, makeVisitRequest, type StoredVisit } from '../world/visitors.ts';
import { readEmail } from './auth.ts';
import { findLocation } from './organizations.ts';
import { findAnybody, showUser } from './users.ts';

export const visitors = createFamily();

const PAGE = 25;

/** Unlike in other lists, a token leads to the next page. */
visitors.get('/visits/v1', (c) => {
  const { user } = requireCaller(c);
  const { id } = requireFeature(c, queryOf(c, 'locationRef'), 'visitors');
  const start = Number(c.req.query('nextPageToken')?.replace('from=', '') ?? 0);
  const own = c.env.world.visits
    .filter((visit) => visit.locationRef === id && visit.userRefHost === user.id)
    .sort((a, b) => (a.date < b.date ? 1 : -1));
  return c.json({
    visits: own.slice(start, start + PAGE).map((visit) => showVisit(c, visit)),
    ...(start + PAGE < own.length ? { nextPageToken: `from=${start + PAGE}` } : {}),
  });
});

visitors.post('/visits/v1', async (c) => {
  const { user } = requireCaller(c);
  const sent = await readBody(c, 'visit');
  const { id: locationRef } = requireFeature(c, textOf(sent, 'locationRef'), 'visitors');
  const visitor = fieldsOf(sent.visitor, 'visitor');
  const visit = makeVisit({
    id: c.env.network.createId('visit'),
    date: readDate(sent),
    code: createCode(c),
    locationRef,
    userRefHost: user.id,
    visitor: { ...visitor, email: readEmail(visitor) },
  });
  c.env.world.visits.push(visit);
  return c.json({ visit: showVisit(c, visit) });
});

visitors.get('/visits/v1/:id', (c) => c.json({ visit: showVisit(c, findVisit(c)) }));

visitors.put('/visits/v1/:id', async (c) => {
  const visit = findOwnVisit(c);
  const sent = await readBody(c, 'visit');
  // An unchanged date may be long ago.
  if (sent.date !== visit.date) visit.date = readDate(sent);
  return c.json({ visit: showVisit(c, visit) });
});

visitors.delete('/visits/v1/:id', (c) => {
  const { id } = findOwnVisit(c);
  c.env.world.visits = c.env.world.visits.filter((visit) => visit.id !== id);
  return c.body(null, 204);
});

visitors.get('/v1.0/requests', (c) => {
  const { user } = requireCaller(c);
  const { id } = requireFeature(c, queryOf(c, 'organizationRef'), 'visitors');
  return c.json({
    visitRequests: c.env.world.visitRequests.filter(
      ({ organizationRef, userRefHost }) => organizationRef === id && userRefHost === user.id,
    ),
  });
});

visitors.get('/v1.0/requests/:id', (c) => c.json({ visitRequest: findRequest(c) }));

visitors.post('/v1.1/requests/:id/approve', (c) => {
  const { id: visitRequestRef, organizationRef, ...request } = closeRequest(c);
  const id = c.env.network.createId('visit');
  c.env.world.visits.push(
    makeVisit({
      id,
      code: createCode(c),
      locationRef: organizationRef,
      visitRequestRef,
      userRefHost: requireCaller(c).user.id,
      visitor: {
        name: request.visitorName,
        surname: request.visitorSurname,
        email: request.visitorEmail,
        phoneNumber: request.visitorPhoneNumber,
      },
    }),
  );
  return c.json({ visit: { id, organizationRef } });
});

visitors.post('/v1.0/requests/:id/reject', (c) => {
  closeRequest(c);
  return c.body(null, 204);
});

export function createVisitorControls(network: DemoNetwork) {
  return {
    askToVisit({ to }: { to: string }): VisitRequest {
      const { world } = network;
      const { user } = findAnybody(world, to);
      const request = makeVisitRequest({ id: network.createId('visit-request'), userRefHost: user.id });
      const { id: visitRequestId, organizationRef: organizationId } = request;
      world.visitRequests.push(request);
      world.badges.push({
        userRef: user.id,
        type: 'visitRequest',
        organizationRef: organizationId,
        visitRequestRef: visitRequestId,
      });
      sendPush(network, user.id, {
        title: `${request.visitorName} would like to visit you`,
        action: { type: 'VISIT_REQUEST_PUSH', organizationId, visitRequestId },
      });
      return request;
    },
    checkIn({ visitId }: { visitId: string }): void {
      const visit = requireFound(
        network.world.visits.find(({ id }) => id === visitId),
        'The visit',
      );
      visit.checkInDate = new Date().toISOString();
      sendPush(network, visit.userRefHost, {
        title: `${visit.visitor?.name} is here`,
        action: { type: 'VISIT_CHECK_IN_PUSH', organizationId: visit.locationRef, visitId },
      });
    },
  };
}

function showVisit(c: Call, visit: StoredVisit): Visit {
  const { address, id, timezoneId, title } = findLocation(c, visit.locationRef);
  return {
    ...visit,
    location: { address, id, timezoneId, title },
    userHost: showUser(c.env.world, requireCaller(c), visit.userRefHost),
  };
}

const createCode = (c: Call) => String(1000 + c.env.world.visits.length);

function readDate(fields: Record<string, unknown>): string {
  const date = textOf(fields, 'date');
  if (!(Date.parse(date) > Date.now() - 86_400_000)) {
    throw new Refusal(400, 'EXCEPTION_VISIT_DATE_NOT_VALID');
  }
  return date;
}

function findVisit(c: Call): StoredVisit {
  const { user } = requireCaller(c);
  const visit = requireFound(
    c.env.world.visits.find(({ id }) => id === c.req.param('id')),
    'The visit',
  );
  if (visit.userRefHost !== user.id && visit.userRefVisitor !== user.id) throw permissionError();
  return visit;
}

function findOwnVisit(c: Call): StoredVisit {
  const visit = findVisit(c);
  if (visit.userRefHost !== requireCaller(c).user.id) throw permissionError();
  return visit;
}

function findRequest(c: Call): VisitRequest {
  const { user } = requireCaller(c);
  const request = requireFound(
    c.env.world.visitRequests.find(({ id }) => id === c.req.param('id')),
    'The request',
  );
  if (request.userRefHost !== user.id) throw permissionError();
  return request;
}

function closeRequest(c: Call): VisitRequest {
  const request = findRequest(c);
  const { world } = c.env;
  world.visitRequests = world.visitRequests.filter(({ id }) => id !== request.id);
  world.badges = world.badges.filter(({ visitRequestRef }) => visitRequestRef !== request.id);
  return request;
}
