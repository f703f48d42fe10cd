import type { User } from './users.ts';

export type SupportTicketStatus = 'new' | 'inProgress' | 'solved' | 'closed';

export type SupportTicketType =
  | 'access'
  | 'accountAndBilling'
  | 'bookings'
  | 'cleaning'
  | 'discriminationAndHarassment'
  | 'internet'
  | 'mailAndPackages'
  | 'noiseAndAcoustics'
  | 'offensiveOrObjectionableContent'
  | 'printing'
  | 'repairAndMaintenance'
  | 'temperatureAndVentilation'
  | 'websiteAndApp'
  | 'other';

export type SupportTicket = {
  id: string;
  number: number | string;
  type?: SupportTicketType;
  status?: SupportTicketStatus;
  description?: string | null;
  createDate: string;
  updateDate?: string;
  locationRef: string;
  userRequester?: User | null;
  userAssignee?: User | null;
  membershipRequester?: TicketMembership | null;
  membershipAssignee?: TicketMembership | null;
};

type TicketMembership = { user?: User | null };

export type TicketActivity = {
  id: string;
  type: 'ticketCreated' | 'comment' | 'statusUpdated' | 'assigneeUpdated' | (string & {});
  createDate: string;
  /** None where the platform did it. */
  user?: User | null;
  membership?: TicketMembership | null;
  data?: {
    text?: string | null;
    attachments?: TicketActivityAttachment[] | null;
    status?: SupportTicketStatus;
    membershipAssignee?: TicketMembership | null;
    previousAttributes?: { membershipAssignee?: TicketMembership | null } | null;
  } | null;
};

export type TicketActivityAttachment = {
  key: string;
  url?: string | null;
  mime?: string | null;
  name?: string | null;
  size?: number | null;
  width?: number | null;
  height?: number | null;
};
