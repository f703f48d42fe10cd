import type { Media } from './media.ts';
import type { User } from './users.ts';

export type BenefitCategory = { id: string; title: string };

/** Something that a location offers its members. */
export type Benefit = {
  id: string;
  title: string;
  subtitle?: string | null;
  /** Markdown. */
  description?: string | null;
  /** The language of the texts. */
  locale?: string | null;
  media?: Media[] | null;
  categoryRef?: string | null;
  locationRef: string;
  featured?: boolean;
  createDate?: string;
  updateDate?: string;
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
