import type { MediaItem } from './media.ts';
import type { IntegrationConnectionStatus } from './networks.ts';
import type { VisibilityType } from './roles.ts';
import type { Schedule } from './schedules.ts';

export type BookingPeriod =
  | 'BOOKING_PERIOD_ONE_WEEK'
  | 'BOOKING_PERIOD_TWO_WEEKS'
  | 'BOOKING_PERIOD_ONE_MONTH'
  | 'BOOKING_PERIOD_THREE_MONTHS'
  | 'BOOKING_PERIOD_SIX_MONTHS'
  | 'BOOKING_PERIOD_ONE_YEAR';

export type Organization = {
  id: string;
  title: string;
  description?: string | null;
  descriptionLocale?: string | null;
  media?: MediaItem[] | null;
  address?: string | null;
  location?: { latitude?: number | null; longitude?: number | null } | null;
  phoneNumber?: string | null;
  email?: string | null;
  link?: string | null;
  wifiSSID?: string | null;
  wifiPassword?: string | null;
  policyDetails?: string | null;
  schedule?: Schedule;
  timezoneId?: string;
  currencyCode?: string;
  taxEnabled?: boolean;
  taxRate?: number;
  taxIsInclusive?: boolean;
  creditsEnabled?: boolean;
  dayPassesEnabled?: boolean;
  dayPassesUsageLimit?: string;
  /** Whether the location's invoicing is on. */
  chargeCardEnabled?: boolean;
  planSelfSignupAvailable?: boolean;
  deskBookingPeriod?: BookingPeriod;
  roomBookingPeriod?: BookingPeriod;
  officeBookingPeriod?: BookingPeriod;
  parkingBookingPeriod?: BookingPeriod;
  equipmentBookingPeriod?: BookingPeriod;
  printersIntegrationType?: string | null;
  streamPostPermissionType?: VisibilityType;
  streamCommentPermissionType?: VisibilityType;
} & Partial<Record<FeatureSwitch, boolean>> &
  Partial<Record<`${Feature}VisibilityType`, VisibilityType>> &
  Partial<Record<`${Integration}ConnectionStatus`, IntegrationConnectionStatus>>;

type Feature =
  | 'brivoAccess'
  | 'benefits'
  | 'community'
  | 'desks'
  | 'equipment'
  | 'events'
  | 'information'
  | 'kisiAccess'
  | 'membership'
  | 'offices'
  | 'parking'
  | 'rooms'
  | 'services'
  | 'stream'
  | 'streamComments'
  | 'support'
  | 'visitors';

type FeatureSwitch =
  | 'benefitsEnabled'
  | 'deskBookingEnabled'
  | 'equipmentEnabled'
  | 'eventsEnabled'
  | 'officesEnabled'
  | 'parkingEnabled'
  | 'roomBookingEnabled'
  | 'servicesEnabled'
  | 'streamEnabled'
  | 'supportEnabled'
  | 'visitorsEnabled'
  | 'visitorsCheckOutEnabled'
  | 'requestToJoinEnabled';

type Integration =
  | 'brivo'
  | 'kisi'
  | 'iw'
  | 'fondy'
  | 'kakaopay'
  | 'mercadopago'
  | 'paybox'
  | 'paystack'
  | 'plata'
  | 'stripe'
  | 'tap'
  | 'wayforpay';
