import { enumText } from './enum-text.ts';
import type { Message } from './intl.ts';
import type { SupportTicketStatus, SupportTicketType } from './records/support.ts';

export const TICKET_STATUS_NEW = 'new';
export const TICKET_STATUS_IN_PROGRESS = 'inProgress';
export const TICKET_STATUS_SOLVED = 'solved';
export const TICKET_STATUS_CLOSED = 'closed';

export const TICKET_TYPE_ACCESS = 'access';
export const TICKET_TYPE_ACCOUNT_AND_BILLING = 'accountAndBilling';
export const TICKET_TYPE_BOOKINGS = 'bookings';
export const TICKET_TYPE_CLEANING = 'cleaning';
export const TICKET_TYPE_DISCRIMINATION_AND_HARASSMENT = 'discriminationAndHarassment';
export const TICKET_TYPE_INTERNET = 'internet';
export const TICKET_TYPE_MAIL_AND_PACKAGES = 'mailAndPackages';
export const TICKET_TYPE_NOISE_AND_ACOUSTICS = 'noiseAndAcoustics';
export const TICKET_TYPE_OFFENSIVE_OR_OBJECTIONABLE_CONTENT = 'offensiveOrObjectionableContent';
export const TICKET_TYPE_PRINTING = 'printing';
export const TICKET_TYPE_REPAIR_AND_MAINTENANCE = 'repairAndMaintenance';
export const TICKET_TYPE_TEMPERATURE_AND_VENTILATION = 'temperatureAndVentilation';
export const TICKET_TYPE_WEBSITE_AND_APP = 'websiteAndApp';
export const TICKET_TYPE_OTHER = 'other';

const statusMessages: Record<SupportTicketStatus, Message> = {
  [TICKET_STATUS_NEW]: { id: 'ticket-status-new', defaultMessage: 'New' },
  [TICKET_STATUS_IN_PROGRESS]: { id: 'q1WWIr', defaultMessage: 'In progress' },
  [TICKET_STATUS_SOLVED]: { id: 'oIdbxt', defaultMessage: 'Solved' },
  [TICKET_STATUS_CLOSED]: { id: 'ticket-status-closed', defaultMessage: 'Closed' },
};

export const getTicketStatusTranslated = enumText('getTicketStatusTranslated', statusMessages);

const typeMessages: Record<SupportTicketType, Message> = {
  [TICKET_TYPE_ACCESS]: { id: 'qxg3uo', defaultMessage: 'Access' },
  [TICKET_TYPE_ACCOUNT_AND_BILLING]: { id: 'dA/e6I', defaultMessage: 'Account and billing' },
  [TICKET_TYPE_BOOKINGS]: { id: 'uxvKKF', defaultMessage: 'Bookings' },
  [TICKET_TYPE_CLEANING]: { id: 'LIsL9C', defaultMessage: 'Cleaning' },
  [TICKET_TYPE_DISCRIMINATION_AND_HARASSMENT]: {
    id: 'ZIHJnI',
    defaultMessage: 'Discrimination / harassment',
  },
  [TICKET_TYPE_INTERNET]: { id: 'QKFeMq', defaultMessage: 'Internet' },
  [TICKET_TYPE_MAIL_AND_PACKAGES]: { id: 'wr3yyt', defaultMessage: 'Mail and packages' },
  [TICKET_TYPE_NOISE_AND_ACOUSTICS]: { id: '2PWgqh', defaultMessage: 'Noise and acoustics' },
  [TICKET_TYPE_OFFENSIVE_OR_OBJECTIONABLE_CONTENT]: {
    id: 'dXUgY3',
    defaultMessage: 'Offensive or objectionable content',
  },
  [TICKET_TYPE_PRINTING]: { id: 'R9n6vH', defaultMessage: 'Printing' },
  [TICKET_TYPE_REPAIR_AND_MAINTENANCE]: { id: 'x6EOpy', defaultMessage: 'Repair and maintenance' },
  [TICKET_TYPE_TEMPERATURE_AND_VENTILATION]: { id: 'qPzh0N', defaultMessage: 'Temperature and ventilation' },
  [TICKET_TYPE_WEBSITE_AND_APP]: { id: 'ZeFwK0', defaultMessage: 'Website and app' },
  [TICKET_TYPE_OTHER]: { id: '/VnDMl', defaultMessage: 'Other' },
};

export const getTicketTypeTranslated = enumText('getTicketTypeTranslated', typeMessages);

/** In the order of the form. */
export const ticketTypes = Object.keys(typeMessages) as SupportTicketType[];
