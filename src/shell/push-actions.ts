import { fillPath } from '#/rules/paths';

import type { Moved } from './families';

export type PushAction = { type?: PushActionType } & Partial<Record<ActionField, string>>;

type ActionField =
  | 'organizationId'
  | 'activityId'
  | 'billId'
  | 'deskBookingId'
  | 'roomBookingId'
  | 'userId'
  | 'transactionId'
  | 'eventId'
  | 'ticketId'
  | 'visitId'
  | 'visitRequestId';

type PushRoute = {
  path: string;
  fields: Record<string, ActionField>;
  query?: Record<string, ActionField>;
  moves: Moved[];
};

const LOCATION = '/suite/organizations/:organizationId';
const organizationId = 'organizationId';

const billing: Moved[] = ['money', 'subscriptions'];

const post: PushRoute = {
  path: `${LOCATION}/feed/posts/:postId`,
  fields: { organizationId, postId: 'activityId' },
  moves: ['feed'],
};
const invoice: PushRoute = {
  path: `${LOCATION}/membership/invoices/:billId`,
  fields: { organizationId, billId: 'billId' },
  moves: billing,
};
const roomBooking: PushRoute = {
  path: `${LOCATION}/bookings/:bookingId`,
  fields: { organizationId, bookingId: 'roomBookingId' },
  moves: ['bookings'],
};
const membership: PushRoute = {
  path: `${LOCATION}/membership`,
  fields: { organizationId },
  moves: billing,
};
const companyBilling: PushRoute = {
  path: `${LOCATION}/membership/company/billing`,
  fields: { organizationId },
  moves: billing,
};
const memberBilling: PushRoute = {
  path: `${LOCATION}/membership/member/billing`,
  fields: { organizationId },
  moves: billing,
};

const pushRoutes = {
  STREAM_POST_COMMENT_PUSH: post,
  STREAM_POST_PUSH: post,
  BILL_AUTO_CHARGE_FAILED_PUSH: invoice,
  BILL_AUTO_CHARGE_REMINDER_PUSH: invoice,
  BILL_AUTO_CHARGE_SUCCEEDED_PUSH: invoice,
  DESK_BOOKING_PUSH: { ...roomBooking, fields: { organizationId, bookingId: 'deskBookingId' } },
  BOOKING_END_PUSH: roomBooking,
  BOOKING_START_PUSH: roomBooking,
  ROOM_BOOKING_PUSH: roomBooking,
  // Nothing to refetch: the socket brings new messages.
  CHAT_MESSAGE_PUSH: { path: '/suite/chats/:userId', fields: { userId: 'userId' }, moves: [] },
  COMPANY_PLAN_ASSIGNED_PUSH: companyBilling,
  COMPANY_PLAN_EXPIRATION_REMINDER_PUSH: companyBilling,
  COMPANY_SUBSCRIPTION_EXPIRED_PUSH: membership,
  COMPANY_SUBSCRIPTION_RENEWED_PUSH: membership,
  CREDITS_COMPANY_PUSH: {
    path: `${LOCATION}/membership/company/credits`,
    fields: { organizationId },
    query: { transactionId: 'transactionId' },
    moves: billing,
  },
  CREDITS_MEMBERSHIP_PUSH: {
    path: `${LOCATION}/membership/member/credits`,
    fields: { organizationId },
    query: { transactionId: 'transactionId' },
    moves: billing,
  },
  EVENT_PUSH: {
    path: `${LOCATION}/events/:eventId`,
    fields: { organizationId, eventId: 'eventId' },
    moves: ['events'],
  },
  INVOICE_FINALIZE_PUSH: invoice,
  INVOICE_PAYMENT_REMINDER_PUSH: invoice,
  INVOICE_VOIDED_PUSH: invoice,
  MEMBERSHIP_PLAN_ASSIGNED_PUSH: memberBilling,
  MEMBERSHIP_PLAN_EXPIRATION_REMINDER_PUSH: memberBilling,
  MEMBERSHIP_SUBSCRIPTION_EXPIRED_PUSH: membership,
  MEMBERSHIP_SUBSCRIPTION_RENEWED_PUSH: membership,
  TICKET_PUSH: {
    path: `${LOCATION}/support/:ticketId`,
    fields: { organizationId, ticketId: 'ticketId' },
    moves: ['support'],
  },
  VISIT_CHECK_IN_PUSH: {
    path: `${LOCATION}/visitors/:visitId`,
    fields: { organizationId, visitId: 'visitId' },
    moves: ['visits'],
  },
  VISIT_REQUEST_PUSH: {
    path: `${LOCATION}/visitors/requests/:visitRequestId`,
    fields: { organizationId, visitRequestId: 'visitRequestId' },
    moves: ['visits'],
  },
} satisfies Record<string, PushRoute>;

export type PushActionType = keyof typeof pushRoutes;

/** No screen has this path: the message only brings the app to the front. */
const NOWHERE = '/suite';

export function getPayloadAction(data: Record<string, unknown> | null | undefined): PushAction | undefined {
  if (!data?.action) return undefined;
  try {
    return JSON.parse(String(data.action)) as PushAction;
  } catch (error) {
    console.warn('FCM data action parsing error:', error);
    return undefined;
  }
}

export function getPushNotificationUrl(action: PushAction): string {
  const route = findRoute(action);
  const params = route && pickFields(action, route.fields);
  if (!params) return NOWHERE;
  return fillPath(route.path, params, pickFields(action, route.query ?? {}) ?? {});
}

export function getMoves(action: PushAction | undefined): Moved[] {
  return ['news', ...((action && findRoute(action)?.moves) ?? [])];
}

function findRoute({ type }: PushAction): PushRoute | undefined {
  return typeof type === 'string' && Object.hasOwn(pushRoutes, type) ? pushRoutes[type] : undefined;
}

function pickFields(
  action: PushAction,
  fields: Record<string, ActionField>,
): Record<string, string> | undefined {
  const values = Object.entries(fields).map(([name, field]) => [name, action[field]]);
  const isComplete = values.every(([, value]) => value);
  return isComplete ? (Object.fromEntries(values) as Record<string, string>) : undefined;
}
