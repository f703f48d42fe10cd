import type { VisibilityType } from './roles.ts';

export type UserProfileInBookingsVisibility =
  | 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH_MANAGERS'
  | 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_COMPANY'
  | 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_BRANCH'
  | 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_NETWORK'
  | 'USER_PROFILE_IN_BOOKINGS_VISIBILITY_PUBLIC';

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
