import { formatName, isStringTrimmedEmpty } from '#/rules/names';
import type { Account } from '#/rules/records/users';

export type WelcomeScreenStep =
  | 'STEP_1_WELCOME'
  | 'STEP_2_PRIVACY'
  | 'STEP_3_PROFILE'
  | 'STEP_4_TERMS'
  | 'STEP_5_DONE';

export const STEP_2_PRIVACY = 'STEP_2_PRIVACY';
export const STEP_3_PROFILE = 'STEP_3_PROFILE';
export const STEP_4_TERMS = 'STEP_4_TERMS';
export const STEP_5_DONE = 'STEP_5_DONE';

export function getWelcomeScreenStep(account: Account): WelcomeScreenStep | undefined {
  if (!account.privacyConsentDate) return 'STEP_1_WELCOME';
  if (isStringTrimmedEmpty(formatName(account.user.name, account.user.surname))) return STEP_3_PROFILE;
  if (!account.termsConsentDate) return STEP_4_TERMS;
  return undefined;
}
