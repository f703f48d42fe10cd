import type { Organization } from './locations.ts';
import type { User } from './users.ts';

export type Visit = {
  id: string;
  date: string;
  createDate?: string;
  code: string;
  checkInDate?: string | null;
  checkOutDate?: string | null;
  visitRequestRef?: string | null;
  userRefHost?: string | null;
  userHost?: User | null;
  /** Set when the guest has an account. */
  userRefVisitor?: string | null;
  visitor?: Visitor | null;
  locationRef?: string;
  /** Replaces `locationRef` in approval responses. */
  organizationRef?: string;
  location?: Partial<Organization> | null;
  /** Replaces `location` in the home's cards. */
  organization?: Partial<Organization> | null;
};

export type Visitor = {
  name?: string | null;
  surname?: string | null;
  email?: string | null;
  phoneNumber?: string | null;
};

export type VisitRequest = {
  id: string;
  organizationRef: string;
  createDate: string;
  visitorName?: string | null;
  visitorSurname?: string | null;
  visitorEmail?: string | null;
  visitorPhoneNumber?: string | null;
  userRefHost?: string | null;
};
