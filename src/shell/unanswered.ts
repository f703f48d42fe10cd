import { storage } from '#/device/storage';

import { getPlatformTime } from './requests';

/** After the last attempt. Who begins the same again later wants one more. */
const MEMORY = 5 * 60_000;
const STORAGE_KEY = 'unanswered';

/** When something was begun of which the member does not know yet how it went. The system may end the app meanwhile. */
export function readUnanswered(what: string): number | undefined {
  return readAll()[getId(what)]?.since;
}

export function rememberUnanswered(what: string, since: number) {
  storage.write(
    STORAGE_KEY,
    JSON.stringify({ ...readAll(), [getId(what)]: { since, last: getPlatformTime() } }),
  );
}

export function forgetUnanswered(what: string) {
  const { [getId(what)]: _, ...others } = readAll();
  storage.write(STORAGE_KEY, JSON.stringify(others));
}

type Attempts = { since: number; last: number };

function readAll(): Record<string, Attempts> {
  const all = JSON.parse(storage.read(STORAGE_KEY) ?? '{}') as Record<string, Attempts>;
  return Object.fromEntries(Object.entries(all).filter(([, { last }]) => getPlatformTime() - last < MEMORY));
}

/** What was written must not stay on the device, so only a number made from it does. */
function getId(what: string): number {
  let id = 0;
  for (let index = 0; index < what.length; index += 1) id = (Math.imul(id, 31) + what.charCodeAt(index)) | 0;
  return id;
}
