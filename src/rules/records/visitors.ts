import type { Organization } from './locations.ts';
import type { User } from './users.ts';

/** A guest's visit to a location. */
export type Visit = {
  id: string;
  /** The planned arrival. */
  date: string;
  createDate?: string;
  /** For the guest to check in and out. */
  code: string;
  checkInDate?: string | null;
  checkOutDate?: string | null;
  /** Set when the guest requested the visit. */
  visitRequestRef?: string | null;
  userRefHost?: string | null;
  userHost?: User | null;
  /** Set when the guest has an account. */
  userRefVisitor?: string | null;
  visitor?: Visitor | null;
  locationRef?: string;
  /** `locationRef` in approval responses. */
  organizationRef?: string;
  location?: Partial<Organization> | null;
  /** `location` in the home's cards. */
  organization?: Partial<Organization> | null;
};

export type Visitor = {
  name?: string | null;
  surname?: string | null;
  email?: string | null;
  phoneNumber?: string | null;
};

/** A guest's request to visit. */
export type VisitRequest = {
  id: string;
  organizationRef: string;
  createDate: string;
  visitorName?: string | null;
  visitorSurname?: string | null;
  visitorEmail?: string | null;
  visitorPhoneNumber?: string | null;
  /** Only the host may respond. */
  userRefHost?: string | null;
};
