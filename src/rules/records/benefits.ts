import type { Offer } from './offers.ts';
import type { User } from './users.ts';

export type Benefit = Offer & {
  subtitle?: string | null;
  application?: BenefitApplicationSettings | null;
};

export type BenefitApplicationSettings = {
  enabled?: boolean;
  buttonLabel?: BenefitApplyButtonType;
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
  user?: User | null;
};
