/**
 * The platform's records that more than one feature reads, with the fields that the app uses. Identifiers are
 * texts, `...Ref` fields hold the identifier of another record, dates are ISO texts. A list without items may be
 * missing or null.
 */

export type RoleType = 'ADMIN_ROLE_TYPE' | 'MEMBER_ROLE_TYPE' | 'MEMBER_NETWORK_ROLE_TYPE';

export type VisibilityType = 'admins' | 'company' | 'members' | 'networkMembers' | 'public';

/** Who sees a member's name on bookings and events. */
export type UserProfileInBookingsVisibility =
  | 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH_MANAGERS'
  | 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_COMPANY'
  | 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH'
  | 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_NETWORK'
  | 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_PUBLIC';

export type ResourceType =
  | 'dedicatedDesk'
  | 'equipment'
  | 'hotDesk'
  | 'office'
  | 'parkingLot'
  | 'room';

export type BookingPeriod =
  | 'BOOKING_PERIOD_ONE_WEEK'
  | 'BOOKING_PERIOD_TWO_WEEKS'
  | 'BOOKING_PERIOD_ONE_MONTH'
  | 'BOOKING_PERIOD_THREE_MONTHS'
  | 'BOOKING_PERIOD_SIX_MONTHS'
  | 'BOOKING_PERIOD_ONE_YEAR';

/** Only "..._CONNECTED" is ever tested; the server has further values. */
export type IntegrationConnectionStatus = 'INTEGRATION_CONNECTION_STATUS_CONNECTED' | (string & {});

/** The operator of this build. */
export type Network = {
  id: string;
  title: string;
  /** Web address of the network's pages, scheme included. */
  domain: string;
  subdomain: string;
  chatsEnabled?: boolean;
  twilioConnectionStatus?: IntegrationConnectionStatus;
  themeBackgroundColorTop?: string | null;
  themeBackgroundColorBottom?: string | null;
  logoUrl?: string | null;
};

export type User = {
  id: string;
  name?: string | null;
  surname?: string | null;
  email?: string | null;
  photoUrl?: string | null;
  photoKey?: string | null;
  phoneNumber?: string | null;
  about?: string | null;
  deleteDate?: string | null;
  /** Unavailable to the signed-in member. */
  restricted?: boolean;
  /** Blocked by the signed-in member. */
  blocked?: boolean;
  company?: { title?: string | null } | null;
  emailVisibilityType?: VisibilityType;
  phoneNumberVisibilityType?: VisibilityType;
  bookingTitleVisibilityType?: VisibilityType;
  profileInBookingsVisibility?: UserProfileInBookingsVisibility;
};

export type Account = {
  privacyConsentDate?: string | null;
  termsConsentDate?: string | null;
  user: User;
};

export type Weekday =
  | 'sunday'
  | 'monday'
  | 'tuesday'
  | 'wednesday'
  | 'thursday'
  | 'friday'
  | 'saturday';

/** Opening hours of some weekdays; times are texts such as "09:00". */
export type ScheduleItem = {
  days: Partial<Record<Weekday, boolean>>;
  hours: { from: string; to: string };
};

export type SchedulePart = {
  items?: ScheduleItem[] | null;
  /** Days closed in every year, as "12-25". */
  closedDays?: string[] | null;
};

export type Schedule = {
  /** On a resource: it has hours of its own. */
  enabled?: boolean;
  default?: SchedulePart;
  public?: SchedulePart & { enabled?: boolean };
};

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

/** A picture or video of a location, post or product. */
export type Media = { key?: string; url: string; mime?: string; width?: number; height?: number };

/** One location of the network. */
export type Organization = {
  id: string;
  title: string;
  description?: string | null;
  descriptionLocale?: string | null;
  media?: Media[] | null;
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
  chargeCardEnabled?: boolean;
  planSelfSignupAvailable?: boolean;
  deskBookingPeriod?: BookingPeriod;
  roomBookingPeriod?: BookingPeriod;
  officeBookingPeriod?: BookingPeriod;
  parkingBookingPeriod?: BookingPeriod;
  equipmentBookingPeriod?: BookingPeriod;
  printersIntegrationType?: string | null;
  /** Who may write in the feed. */
  streamPostPermissionType?: VisibilityType;
  streamCommentPermissionType?: VisibilityType;
} & Partial<Record<FeatureSwitch, boolean>> &
  Partial<Record<`${Feature}VisibilityType`, VisibilityType>> &
  Partial<Record<`${Integration}ConnectionStatus`, IntegrationConnectionStatus>>;

/** What memberships and companies share for billing; the billing screens know the details. */
type BillingFields = {
  subscription?: unknown;
  subscriptionPending?: unknown;
  businessAddress?: unknown;
  billingAddress?: unknown;
  taxId?: string | null;
  legalName?: string | null;
  altCurrency?: string | null;
  billAutoChargeFailed?: boolean;
  billBalanceToPay?: number | null;
  creditsBalance?: number | null;
  creditsBalanceExpiring?: number | null;
  dayPassesBalance?: number | null;
  dayPassesBalanceExpiring?: number | null;
};

export type Membership = BillingFields & {
  id: string;
  /** "member" for a member's membership; nothing else is tested. */
  type?: string;
  organizationRef: string;
  organization?: Partial<Organization>;
  roleType?: RoleType;
  companyRef?: string | null;
  companyPermission?: 'USER_TEAM_ADMIN' | (string & {});
  user?: User | null;
  createDate?: string;
};

/** A request to join a location or a company. */
export type MembershipRequest = {
  id: string;
  organizationRef?: string;
  companyRef?: string | null;
  company?: Partial<Company> | null;
  user?: User | null;
  userCreator?: User | null;
  comment?: string | null;
};

export type Company = BillingFields & {
  id: string;
  title: string;
  type?: string;
  email?: string | null;
  organizationRef?: string;
  organization?: Partial<Organization>;
  membershipRequestsAutoApprove?: boolean;
  invoicePermissions?: unknown;
  creditsPermissions?: unknown;
  dayPassesPermissions?: unknown;
};

/** A long-term rental of a resource, or of some of its places, through a subscription. */
export type ResourceAssignment = {
  entire?: boolean;
  quantity?: number;
  subscription?: { startDate?: string; endDate?: string | null } | null;
  membership?: { id: string } | null;
  company?: { id: string } | null;
};

/** A bookable desk, office, room, parking lot or piece of equipment: what the shared rules read of it. */
export type ResourceCore = {
  id: string;
  type: ResourceType;
  title?: string | null;
  organization?: Partial<Organization>;
  schedule?: Schedule;
  assignments?: ResourceAssignment[] | null;
  visibilityType?: VisibilityType;
  bookingPermission?: VisibilityType;
  refundThreshold?: string;
};
