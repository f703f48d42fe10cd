import type { Organization } from './locations.ts';
import type { User } from './users.ts';

/** A guest's visit to a location. */
export type Visit = {
  id: string;
  /** The planned arrival. */
  date: string;
  createDate?: string;
  /** By which the guest checks in and out. */
  code: string;
  checkInDate?: string | null;
  checkOutDate?: string | null;
  /** Set when the guest had asked for the visit. */
  visitRequestRef?: string | null;
  userRefHost?: string | null;
  userHost?: User | null;
  /** Set when the guest has an account. */
  userRefVisitor?: string | null;
  visitor?: Visitor | null;
  locationRef?: string;
  /** The same in the answer to an approval. */
  organizationRef?: string;
  location?: Partial<Organization> | null;
  /** The same in the cards of the home. */
  organization?: Partial<Organization> | null;
};

export type Visitor = {
  name?: string | null;
  surname?: string | null;
  email?: string | null;
  phoneNumber?: string | null;
};

/** A guest who asks to visit a member. */
export type VisitRequest = {
  id: string;
  organizationRef: string;
  createDate: string;
  visitorName?: string | null;
  visitorSurname?: string | null;
  visitorEmail?: string | null;
  visitorPhoneNumber?: string | null;
  /** Only this member may answer. */
  userRefHost?: string | null;
};
