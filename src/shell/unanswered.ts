import { storage } from '#/device/storage';

import { getPlatformTime } from './requests';

const STORAGE_KEY = 'unanswered';

/** When a request without a known outcome was first and last sent, and when to forget it. */
type Attempts = { since: number; last: number; end?: number };

/** Stored, since the system may end the app before the response. */
export function readUnanswered(what: string): Attempts | undefined {
  const attempts = readAll()[getId(what)];
  return attempts?.end && attempts.end < getPlatformTime() ? undefined : attempts;
}

export function rememberUnanswered(what: string, since: number) {
  writeAll({ ...readAll(), [getId(what)]: { since, last: getPlatformTime() } });
}

export function forgetUnanswered(what: string, delay = 0) {
  const { [getId(what)]: attempts, ...others } = readAll();
  const end = getPlatformTime() + delay;
  writeAll(delay && attempts ? { ...others, [getId(what)]: { ...attempts, end } } : others);
}

function readAll(): Record<string, Attempts> {
  try {
    return Object(JSON.parse(storage.read(STORAGE_KEY) ?? '{}')) as Record<string, Attempts>;
  } catch (error) {
    console.warn('Unanswered requests could not be read:', error);
    return {};
  }
}

function writeAll(all: Record<string, Attempts>) {
  try {
    storage.write(STORAGE_KEY, JSON.stringify(all));
  } catch (error) {
    console.warn('Unanswered requests could not be stored:', error);
  }
}

/** A hash: what the member typed must not stay in the storage. */
function getId(what: string): number {
  let id = 0;
  for (let index = 0; index < what.length; index += 1) id = (Math.imul(id, 31) + what.charCodeAt(index)) | 0;
  return id;
}
