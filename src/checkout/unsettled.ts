import { storage } from '#/device/storage';
import { MINUTE } from '#/rules/dates';

const STORAGE_KEY = 'unsettled purchases';
/** Later the same is probably wanted once more. */
const LASTS = 60 * MINUTE;

/**
 * Whether this was sent to the platform without the member seeing the outcome. Stored, since the phone may end the app
 * while its member approves the payment in the bank's.
 */
export const isUnsettled = (purchase: object) => JSON.stringify(purchase) in readAll();

export function setUnsettled(purchase: object, isSo: boolean) {
  const { [JSON.stringify(purchase)]: _, ...others } = readAll();
  const all = isSo ? { ...others, [JSON.stringify(purchase)]: Date.now() } : others;
  try {
    storage.write(STORAGE_KEY, JSON.stringify(all));
  } catch (error) {
    console.warn('A purchase could not be remembered:', error);
  }
}

/** When each was sent. */
function readAll(): Record<string, number> {
  try {
    const all = Object.entries<number>(JSON.parse(storage.read(STORAGE_KEY) ?? '{}'));
    return Object.fromEntries(all.filter(([, date]) => Math.abs(Date.now() - date) < LASTS));
  } catch {
    return {};
  }
}
