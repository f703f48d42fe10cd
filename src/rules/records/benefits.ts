import type { Offer } from './offers.ts';
import type { User } from './users.ts';

/** Something that a location offers its members. */
export type Benefit = Offer & {
  subtitle?: string | null;
  application?: BenefitApplicationSettings | null;
};

/** Whether and how members apply for a benefit. */
export type BenefitApplicationSettings = {
  enabled?: boolean;
  buttonLabel?: BenefitApplyButtonType;
  /** Only "once" sets a limit. */
  allowance?: 'once' | (string & {});
  confirmationEmail?: { enabled?: boolean } | null;
};

export type BenefitApplyButtonType = 'apply' | 'buy' | 'contact' | 'get' | 'learnMore';

export type BenefitApplication = {
  number: number | string;
  benefitRef?: string;
  benefit?: Pick<Benefit, 'title' | 'media'> | null;
  comment?: string | null;
  createDate: string;
  /** The applicant. */
  user?: User | null;
};
