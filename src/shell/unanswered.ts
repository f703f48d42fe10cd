import { storage } from '#/device/storage';

const STORAGE_KEY = 'unanswered';

type Attempt = {
  /** Until when it may still go through. 0 for an unpaid purchase, whose response has arrived. */
  until: number;
  /** When it was first sent. Undefined if a retry asks the member instead of a lookup. */
  since?: number;
  /** Hashes of a purchase's `details`, and of the gateway's page of an unpaid one. */
  details?: number;
  page?: number;
};

/** A request without a known outcome. Stored, since the system may end the app before the response. */
export function readUnanswered(what: string): Attempt | undefined {
  return readAll()[getHash(what)];
}

export function writeUnanswered(what: string, attempt: Attempt | undefined) {
  writeAll({ ...readAll(), [getHash(what)]: attempt });
}

/** Once a left payment is accepted, forgets its purchase: the next press buys anew. */
export function forgetPaid(path: string) {
  const isOther = ([, attempt]: [string, Attempt | undefined]) => attempt?.page !== getHash(path);
  writeAll(Object.fromEntries(Object.entries(readAll()).filter(isOther)));
}

function readAll(): Record<string, Attempt | undefined> {
  try {
    return Object(JSON.parse(storage.read(STORAGE_KEY) ?? '{}')) as Record<string, Attempt>;
  } catch (error) {
    console.warn('Unanswered requests could not be read:', error);
    return {};
  }
}

function writeAll(all: Record<string, Attempt | undefined>) {
  try {
    storage.write(STORAGE_KEY, JSON.stringify(all));
  } catch (error) {
    console.warn('Unanswered requests could not be stored:', error);
  }
}

/** What the member typed must not stay in the storage. */
export function getHash(text: string): number {
  let hash = 0;
  for (let index = 0; index < text.length; index += 1)
    hash = (Math.imul(hash, 31) + text.charCodeAt(index)) | 0;
  return hash;
}
